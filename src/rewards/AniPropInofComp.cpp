#include "rewards/AniPropInofComp.h"

#include <algorithm>

#include "engine/scene/Templates.h"
#include "engine/widgets/Image.h"
#include "ui/screen/GameSoundHelp.h"

namespace vessa {

void AniPropInofComp::Appear(const std::string& count)
{
  SetCountText(count);
  GetObject().SetActive(true);
  GetObject().Get<StatePlayer>()->Play("CommonRewardTargetInit");
}

void AniPropInofComp::Hit()
{
  GetObject().Get<StatePlayer>()->Play("CommonRewardTargetHit");
  GameSoundHelp::PlaySound2D("UI_Booster_Hint_Receive_01");
}

SceneObject& AniPropInofComp::PopCoinIcon(SceneObject& parent)
{
  const auto idle = std::ranges::find_if(m_icons, [](auto& icon) { return icon && !icon->IsActive(); });
  if (idle != m_icons.end()) {
    (*idle)->SetActive(true);
    return **idle;
  }
  SceneObject& icon = *m_icons.emplace_back(Templates::Make("ui/BaseRewardItem", parent));
  icon.Find("icon")->Get<Image>()->SetSprite(m_icon->Get<Image>()->GetSprite());
  return icon;
}

}  // namespace vessa
