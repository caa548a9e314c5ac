#include "devtools/WindowSamples.h"
#include "rewards/GetPictureRewardWindow.h"
#include "rewards/GetRewardWindow.h"

namespace vessa {

void AddRewardWindows()
{
  WindowSamples::Add({
      {.window = "GetPictureRewardWindow",
       .open = [] { GetPictureRewardWindow::ShowView({.occasion = "ValentinSign", .pictureId = "cat"}); },
       .ignoresBack = true},
      {.window = "GetRewardWindow",
       .open =
           [] {
             GetRewardWindow::ShowView({.gift = "GiftSeven",
                                        .rewards = {{.ItemType = PropType::Hint, .ItemNum = 3},
                                                    {.ItemType = PropType::VideoToken, .ItemNum = 2}}});
           }},
  });
}

}  // namespace vessa
