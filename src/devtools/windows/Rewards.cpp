#include "devtools/WindowSamples.h"
#include "rewards/GetPictureRewardWindow.h"
#include "rewards/GetRewardWindow.h"
#include "rewards/ShowRewardsAfterPaintingWindow.h"

namespace vessa {

void AddRewardWindows()
{
  WindowSamples::Add({
      {.window = "GetPictureRewardWindow",
       .open = [] { GetPictureRewardWindow::ShowView({.occasion = "ValentinPicture", .pictureId = "cat"}); },
       .ignoresBack = true},
      {.window = "GetRewardWindow",
       .open =
           [] {
             GetRewardWindow::ShowView({.gift = "GiftSeven",
                                        .rewards = {{.ItemType = PropType::Hint, .ItemNum = 3},
                                                    {.ItemType = PropType::VideoToken, .ItemNum = 2}}});
           }},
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
