#include "ui/guides/SettingTipComp.h"

#include "engine/scene/SceneObject.h"

namespace vessa {

void SettingTipComp::Init()
{
  Subscribe(m_BgBtn->onClick, &SettingTipComp::HideTip);
  SetFrameSize();
}

void SettingTipComp::SetFrameSize()
{
  constexpr float margins = 40;
  m_frame->SetHeight(m_tip->GetPreferredSize(m_tip->GetObject().GetRect().width).y + margins);
}

// Shows the bubble, which stays centred horizontally. Only its tip points at the position.
void SettingTipComp::ShowTip(Vec3 position)
{
  m_tipPos->SetWorldPosition(position);
  m_frame->SetPosition({-m_tipPos->GetLocalPosition().x, m_frame->GetPosition().y});
  GetObject().SetActive(true);
  constexpr float seconds = 3;
  StopAutoHide();
  m_autoHide = Tween().AppendInterval(seconds).OnComplete([this] { HideTip(); });
}

void SettingTipComp::HideTip()
{
  StopAutoHide();
  GetObject().SetActive(false);
}

}  // namespace vessa
