#include "devtools/WindowSamples.h"
#include "engine/base/Clock.h"
#include "paintview/Panel_BlackPictureTipView.h"
#include "paintview/Panel_PaintExitConfirm.h"

namespace vessa {

void AddPaintViewWindows()
{
  WindowSamples::Add({
      {.window = "Panel_BlackPictureTipView",
       .open = [] { Panel_BlackPictureTipView::TryShowView(std::to_string(Clock::RealTime())); },
       .isOverPicture = true},
      {.window = "Panel_Guide_Bucket", .isOverPicture = true, .ignoresBack = true},
      {.window = "Panel_Guide_Hint", .isOverPicture = true},
      {.window = "Panel_NewUserGuide", .comesOnly = "over a new player's first picture"},
      {.window = "Panel_PaintExitConfirm",
       .open = [] { Panel_PaintExitConfirm::ShowView([](bool) {}); },
       .isOverPicture = true},
      {.window = "Panel_PaintView", .comesOnly = "with a picture"},
      {.window = "Panel_Test", .comesOnly = "over a picture, after OpenOrClosePaintAll"},
      {.window = "Panel_PaintViewTransition", .comesOnly = "while a picture flies home"},
  });
}

}  // namespace vessa
