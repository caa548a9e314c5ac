#include "analytics/PictureEvents.h"
#include "app/InnerLinkHelper.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/UIBridge.h"
#include "ui/BaseWindow.h"

namespace vessa {

static StatisticsHelper::Sences_FeatureFunner ToScene(InnerLinkSourceType source)
{
  using enum StatisticsHelper::Sences_FeatureFunner;
  switch (source) {
    case InnerLinkSourceType::bulletin:
      return popup_window;
    case InnerLinkSourceType::deeplink:
      return deeplink;
    case InnerLinkSourceType::notification:
      return notification;
    default:
      return banner;
  }
}

// Collections, stories and sets open in windows of their own, as soon as there are some.
static void Fill(BannerInnerGotoType type, ScreenOpeners::ShowCollection& opener)
{
  InnerLinkHelper::Fill(
      type, {[&opener](const std::string& id) { return !id.empty() && opener.IsFilled(); },
             [&opener](const std::string& id, InnerLinkSourceType source) {
               return dynamic_cast<BaseWindow*>(opener(
                   {.id = id, .source = ToScene(source), .playAnimation = true, .autoGetReward = true}));
             }});
}

void FillCollectionLinks();
void FillCollectionLinks()
{
  Fill(BannerInnerGotoType::page_feature, ScreenOpeners::ShowFeatureTheme);
  Fill(BannerInnerGotoType::page_story, ScreenOpeners::ShowFeatureStory);
  Fill(BannerInnerGotoType::page_Set, ScreenOpeners::ShowLastPictureSet);
}

}  // namespace vessa
