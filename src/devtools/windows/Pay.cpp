#include "ads/InnerVideoDataProxy.h"
#include "ads/Panel_NoAdTipView.h"
#include "ads/Panel_PlayVideoView.h"
#include "ads/Panel_WatchAdUnlockPicTip_New.h"
#include "app/pay/Panel_RemoveWaterMarkTip.h"
#include "app/pay/Panel_UseVideoTokenTip.h"
#include "app/pay/Panel_UseVideoTokenTip_First.h"
#include "app/pay/Panel_UseVideoTokenTip_New.h"
#include "devtools/WindowSamples.h"

namespace vessa {

static void PlayFilm()
{
  InnerVideoDataProxy* const films = InnerVideoDataProxy::Get();
  if (const std::optional<InnerVideo> film = films->Take()) {
    films->PutBack(film->name);
    Panel_PlayVideoView::ShowView(*film, {.thing = "reward/hint"}, {});
  }
}

void AddPayWindows()
{
  static const TokenOrVideo::Offer picture{.label = "cat", .picName = "cat"};
  WindowSamples::Add({
      {.window = "Panel_NoAdTipView", .open = [] { Panel_NoAdTipView::ShowView({}); }},
      {.window = "Panel_PlayVideoView", .open = &PlayFilm, .ignoresBack = true},
      {.window = "Panel_RemoveWaterMarkTip", .open = [] { Panel_RemoveWaterMarkTip::ShowView(picture, {}); }},
      {.window = "Panel_UseVideoTokenTip",
       .open = [] { Panel_UseVideoTokenTip::ShowView(5, 4); },
       .ignoresBack = true},
      {.window = "Panel_UseVideoTokenTip_First",
       .open = [] { Panel_UseVideoTokenTip_First::ShowView(picture, {}); }},
      {.window = "Panel_UseVideoTokenTip_New",
       .open = [] { Panel_UseVideoTokenTip_New::ShowView(picture, {}); }},
      {.window = "Panel_WatchAdUnlockPicTip_New",
       .open = [] { Panel_WatchAdUnlockPicTip_New::ShowView(picture, {}); }},
  });
}

}  // namespace vessa
