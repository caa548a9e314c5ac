#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// A bubble that explains a row of settings. It goes after a few seconds, or with the next touch.
class SettingTipComp : public Component {
public:
  void Init();
  void SetFrameSize();          // to its text
  void ShowTip(Vec3 position);  // in the world
  void HideTip();
  void StopAutoHide() { m_autoHide.Kill(); }

private:
  Ref<Button> m_BgBtn;  // as large as the screen
  Ref<SceneObject> m_tipPos;
  Ref<Text> m_tip;
  Ref<SceneObject> m_frame;  // the bubble, below tipPos
  Sequence m_autoHide;

  REFLECT_FIELDS(SettingTipComp, m_BgBtn, m_tipPos, m_tip, m_frame)
};

}  // namespace vessa
