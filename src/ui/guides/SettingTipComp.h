#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// Bubble that explains a row of the settings. It disappears after three seconds or with the next touch.
class SettingTipComp : public Component {
public:
  void Init();
  void SetFrameSize();          // fits the bubble's height to its text
  void ShowTip(Vec3 position);  // position in world space
  void HideTip();
  void StopAutoHide() { m_autoHide.Kill(); }

private:
  Ref<Button> m_BgBtn;  // invisible button that covers the whole screen
  Ref<SceneObject> m_tipPos;
  Ref<Text> m_tip;
  Ref<SceneObject> m_frame;  // object of the bubble, a child of m_tipPos
  Sequence m_autoHide;

  REFLECT_FIELDS(SettingTipComp, m_BgBtn, m_tipPos, m_tip, m_frame)
};

}  // namespace vessa
