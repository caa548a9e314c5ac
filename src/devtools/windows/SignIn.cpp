#include "devtools/WindowSamples.h"
#include "rewards/PlayerRewards.h"
#include "rewards/signin/Panel_ActivityReward_New.h"
#include "rewards/signin/SignSelectPictureRewardWindow.h"

namespace vessa {

void AddSignInWindows()
{
  WindowSamples::Add({
      {.window = "Panel_ActivityReward_New", .open = [] { Panel_ActivityReward_New::ShowView("thanks"); }},
      {.window = "SignSelectPictureRewardWindow",
       .open =
           [] {
             PromisedRewards rewards;
             rewards.AddPictures("cat,owl");
             SignSelectPictureRewardWindow::ShowView(14, rewards.ForPlayer().GetPictures());
           }},
  });
}

}  // namespace vessa
