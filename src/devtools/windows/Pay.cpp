#include "app/pay/Panel_RemoveWaterMarkTip.h"
#include "app/pay/Panel_UseVideoTokenTip.h"
#include "app/pay/Panel_UseVideoTokenTip_First.h"
#include "app/pay/Panel_UseVideoTokenTip_New.h"
#include "devtools/WindowSamples.h"

namespace vessa {

void AddPayWindows()
{
  static const TokenOrVideo::Offer picture{.label = "cat", .picName = "cat"};
  WindowSamples::Add({
      {.window = "Panel_PlayVideoView", .ignoresBack = true},
      {.window = "Panel_RemoveWaterMarkTip", .open = [] { Panel_RemoveWaterMarkTip::ShowView(picture, {}); }},
      {.window = "Panel_UseVideoTokenTip",
       .open = [] { Panel_UseVideoTokenTip::ShowView(5, 4); },
       .ignoresBack = true},
      {.window = "Panel_UseVideoTokenTip_First",
       .open = [] { Panel_UseVideoTokenTip_First::ShowView(picture, {}); }},
      {.window = "Panel_UseVideoTokenTip_New",
       .open = [] { Panel_UseVideoTokenTip_New::ShowView(picture, {}); }},
  });
}

}  // namespace vessa
