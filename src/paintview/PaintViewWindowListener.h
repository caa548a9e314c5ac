#pragma once

#include <vector>

#include "ui/WindowListener.h"

namespace vessa {

struct PreFinishAllPaintArgs;

// Tells the banner ad when it may show: while the player paints and nothing important lies over the window.
class PaintViewWindowListener : public WindowListener {
public:
  void OnWindowInit() override;
  void OnWindowBeforeShow(UIWindowContextData* showData) override;
  void OnWindowAfterShow(UIWindowContextData*) override { SetPaintViewShown(true); }
  void OnWindowBeforeHide(UIWindowContextData*) override { SetPaintViewShown(false); }

private:
  void SetPaintViewShown(bool isShown);
  void OnAnyWindowShow(BaseWindow* const& window);
  void OnAnyWindowHide(BaseWindow* const& window);
  void OnPreFinishAllPaint(const PreFinishAllPaintArgs& args);
  void Report() const;

  bool IsPaintViewShown = false;
  std::vector<Ref<BaseWindow>> hasShownWindow;  // of those that keep the banner away

  REFLECT_FIELDS(PaintViewWindowListener)
};

}  // namespace vessa
