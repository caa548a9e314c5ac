#include "engine/scene/Templates.h"
#include "framework/ScreenOpeners.h"
#include "rewards/AniPropInofComp.h"
#include "rewards/CommonRewardAnimWindow.h"
#include "rewards/FacebookEventDataProxy.h"
#include "rewards/GetPictureRewardWindow.h"
#include "rewards/PropReactions.h"
#include "rewards/RewardAniWindow.h"
#include "rewards/RewardItem.h"
#include "rewards/RewardPreviewWindow.h"
#include "rewards/RewardWindow_Common.h"
#include "rewards/ShowRewardsAfterPaintingMgr.h"
#include "rewards/ShowRewardsAfterPaintingWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void RegisterRewards()
{
  DataSets<LocalData>::Fill<FacebookEventDataProxy>(LocalData::FacebookEvent);
  Templates::Register<AniPropInofComp>();
  Templates::Register<RewardItem>();
  Templates::Register<ShowRewardItem>();
  UIManager::RegisterWindow<CommonRewardAnimWindow>();
  UIManager::RegisterWindow<GetPictureRewardWindow>();
  UIManager::RegisterWindow<GetRewardWindow>();
  UIManager::RegisterWindow<RewardAniWindow>();
  UIManager::RegisterWindow<RewardPreviewWindow>();
  UIManager::RegisterWindow<RewardWindow_Common>();
  UIManager::RegisterWindow<ShowRewardsAfterPaintingWindow>();
  ScreenOpeners::CheckRewardsAfterPainting.Fill(
      [] { ShowRewardsAfterPaintingMgr::Instance()->Check2Show(); });
  PropReactions::Begin();
}

}  // namespace vessa
