#pragma once

#include "ui/windows/WindowListener.h"

namespace vessa {

struct PreFinishAllPaintArgs;

// Allows the banner ad only while the player is painting and no video or tutorial covers the screen.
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
