#include "engine/Templates.h"
#include "rewards/AniPropInofComp.h"
#include "rewards/CommonRewardAnimWindow.h"
#include "rewards/GetPictureRewardWindow.h"
#include "rewards/PropReactions.h"
#include "rewards/RewardAniWindow.h"
#include "rewards/RewardItem.h"
#include "rewards/RewardWindow_Common.h"
#include "ui/UIManager.h"

namespace vessa {

void RegisterRewards()
{
  Templates::Register<AniPropInofComp>();
  Templates::Register<RewardItem>();
  UIManager::RegisterWindow<CommonRewardAnimWindow>();
  UIManager::RegisterWindow<GetPictureRewardWindow>();
  UIManager::RegisterWindow<GetRewardWindow>();
  UIManager::RegisterWindow<RewardAniWindow>();
  UIManager::RegisterWindow<RewardWindow_Common>();
  PropReactions::Begin();
}

}  // namespace vessa
