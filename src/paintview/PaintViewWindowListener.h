#pragma once

#include "ui/windows/WindowListener.h"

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
  void OnPreFinishAllPaint(const PreFinishAllPaintArgs& args);
  void Report();

  bool IsPaintViewShown = false;

  REFLECT_FIELDS(PaintViewWindowListener)
};

}  // namespace vessa
