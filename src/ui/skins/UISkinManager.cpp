#include "ui/skins/UISkinManager.h"

#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "engine/drawing/Styles.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Templates.h"
#include "framework/GameSystem.h"
#include "framework/events/Common.h"
#include "ui/skins/UISkinAgent.h"

namespace vessa {

static constexpr float checkInterval = 60;
static constexpr float blendTime = 0.15f;

static UISkinType GetWantedSkin()
{
  return DataHelper::IsDarkMode() ? UISkinType::DarkMode : UISkinType::Normal;
}

void UISkinManager::OnInit()
{
  m_skinType = GetWantedSkin();
  Styles::SetDarkness(float(m_skinType));
  if (const Camera* const camera = Camera::Main())
    Templates::Make("ui/CameraSkinAgent", camera->GetObject());
  Subscribe(GameSystem::onApplicationPauseCallback, &UISkinManager::OnPause);
}

void UISkinManager::OnPause(bool pause)
{
  if (!pause)
    CheckSkinSetting();
}

void UISkinManager::OnFrame()
{
  m_checkSettingTimer += Clock::FrameTime();
  if (m_checkSettingTimer > checkInterval)
    CheckSkinSetting();
}

void UISkinManager::CheckSkinSetting()
{
  m_checkSettingTimer = 0;
  TryChangeSkin(GetWantedSkin());
}

void UISkinManager::TryChangeSkin(UISkinType skinType)
{
  if (skinType == m_skinType)
    return;
  const UISkinType oldType = std::exchange(m_skinType, skinType);
  m_blend.Kill();
  m_blend = Tween(Styles::GetDarkness(), float(skinType), blendTime, &Styles::SetDarkness)
                .SetEase(Ease::Linear)
                .SetRealTime();
  for (const Ref<BaseSkinAgent>& agent : std::vector(m_skinAgentList)) {
    if (agent)
      agent->ChangeSkin(skinType);
  }
  GameResponse::Common::onUISkinChanged.Raise({.oldSkinType = oldType, .newSkinType = skinType});
}

void UISkinManager::AddAgent(BaseSkinAgent* agent)
{
  if (agent)
    m_skinAgentList.push_back(agent);
}

void UISkinManager::RemoveAgent(BaseSkinAgent* agent)
{
  std::erase(m_skinAgentList, Ref<BaseSkinAgent>(agent));
}

}  // namespace vessa
