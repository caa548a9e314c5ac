#pragma once

#include "engine/widgets/Button.h"
#include "framework/Engine.h"

namespace vessa {

// Controls the back button in the corner. If the server allows it, the button is hidden while the player
// touches a picture that is zoomed in, and reappears after a pause. This component is on a parent of the
// button, because it must also run while the button is inactive.
class PaintViewCloseBtnComp : public Component {
public:
  void OnPaintViewShow();
  void OnPaintViewReadyExit();  // hides the button until the painting screen is opened again

  void OnFrame() override;

private:
  void SetZoomIn(bool isZoomIn);
  void WaitWithoutButton();
  void ShowBtn();

  Ref<Button> m_btn;
  bool m_canHide = false;
  bool m_isZoomIn = false;
  bool m_isNeedCheckShowBtn = false;  // the button is hidden until the player pauses
  float m_lastTouchTime = 0;          // seconds since the last touch

  REFLECT_FIELDS(PaintViewCloseBtnComp, m_btn)
};

}  // namespace vessa
