#include "config/Texts.h"
#include "data/DataHelper.h"
#include "devtools/WindowSamples.h"
#include "engine/base/Format.h"
#include "rewards/GetPictureRewardWindow.h"
#include "rewards/GetRewardWindow.h"
#include "rewards/PlayerRewards.h"
#include "rewards/RewardPreviewWindow.h"
#include "rewards/RewardWindow_Common.h"
#include "rewards/ShowRewardsAfterPaintingWindow.h"

namespace vessa {

void AddRewardWindows()
{
  const std::vector<AddPropInfo> props = {
      {PropType::Hint, 2}, {PropType::VideoToken, 1}, {PropType::Bucket, 3}};
  WindowSamples::Add({
      {.window = "CommonRewardAnimWindow",
       .open = [=] { DataHelper::AddMultiPropCount(props, PropChangedReason::DeepLinkReward); }},
      {.window = "GetPictureRewardWindow",
       .open =
           [] {
             PromisedRewards rewards;
             rewards.AddPictures("cat");
             GetPictureRewardWindow::ShowView(
                 {.occasion = "ValentinPicture", .prizes = rewards.ForPlayer().GetPictures()});
           },
       .ignoresBack = true},
      {.window = "GetRewardWindow",
       .open =
           [] {
             GetRewardWindow::ShowView({.gift = "GiftSeven",
                                        .rewards = {{.ItemType = PropType::Hint, .ItemNum = 3},
                                                    {.ItemType = PropType::VideoToken, .ItemNum = 2}}});
           }},
      {.window = "RewardAniWindow",
       .open = [=] { DataHelper::AddMultiPropCount(props, PropChangedReason::CheckIn); }},
      {.window = "RewardPreviewWindow",
       .open =
           [] {
             RewardPreviewWindow::ShowView(
                 {.title = Format(DataHelper::GetLocalizationText("Once you have {0} eggs"), 8),
                  .rewards = {{.ItemType = PropType::Hint, .ItemNum = 3},
                              {.ItemType = PropType::Pic, .ItemNum = 1}}});
           }},
      {.window = "RewardWindow_Common",
       .open = [] { RewardWindow_Common::ShowView({.hint = 3, .token = 1}); }},
      {.window = "ShowRewardsAfterPaintingWindow",
       .open =
           [] {
             using enum ShowRewardItem::RewardItemType;
             ShowRewardsAfterPaintingWindow::ShowView({{Hammer, 2},
                                                       {EggToken, 1},
                                                       {SeasonRoll, 1},
                                                       {SeasonDig, 3},
                                                       {SeasonFlip, 1},
                                                       {SeasonNPK, 10}});
           }},
  });
}

}  // namespace vessa
