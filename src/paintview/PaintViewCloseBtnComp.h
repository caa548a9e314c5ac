#pragma once

#include "engine/widgets/Button.h"
#include "framework/Engine.h"

namespace vessa {

// The way back in the corner. Where it may hide, it does so while the player works closely on the picture,
// and comes back once they have paused. It stands above its button, which is switched off meanwhile.
class PaintViewCloseBtnComp : public Component {
public:
  void OnPaintViewShow();
  void OnPaintViewReadyExit();  // for good, until the next showing

  void OnFrame() override;

private:
  void SetZoomIn(bool isZoomIn);
  void WaitWithoutButton();
  void ShowBtn();

  Ref<Button> m_btn;
  bool m_canHide = false;
  bool m_isZoomIn = false;
  bool m_isNeedCheckShowBtn = false;  // it is hidden and waits for a pause
  float m_lastTouchTime = 0;          // seconds since then

  REFLECT_FIELDS(PaintViewCloseBtnComp, m_btn)
};

}  // namespace vessa
