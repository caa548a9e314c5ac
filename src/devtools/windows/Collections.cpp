#include <algorithm>

#include "collections/features/Panel_NewStoryTipView.h"
#include "collections/features/Panel_StoryFullView.h"
#include "collections/features/RewardWindow_Feature.h"
#include "data/DailyReward.h"
#include "devtools/WindowSamples.h"
#include "framework/ScreenOpeners.h"
#include "net/NetDataHelper.h"
#include "net/NetFeatureConfig.h"

namespace vessa {

// Returns the ID of a loaded collection of this type, or an empty text. Which collections are loaded depends
// on the time of the year.
static std::string FindNewest(FeatureThemeType type)
{
  const auto features = NetDataHelper::GetNetFeatureConfigList();
  const auto found = std::ranges::find(features, type, &NetFeatureConfig::type);
  return found == features.end() ? "" : (*found)->featureId;
}

void AddCollectionWindows()
{
  WindowSamples::Add({
      {.window = "Panel_DailyRewardTipView",
       .open = [] { ScreenOpeners::ShowDailyRewardTip(DailyRewardTipViewType::click); }},
      {.window = "Panel_FeatureThemeDetailView_New",
       .open = [] { ScreenOpeners::ShowFeatureTheme({.id = "deep-sea", .playAnimation = true}); }},
      {.window = "Panel_FeatureThemeDetailView_Story",
       .open = [] { ScreenOpeners::ShowFeatureStory({.id = "night-flight", .playAnimation = true}); }},
      {.window = "Panel_NewStoryTipView",
       .open = [] { Panel_NewStoryTipView::ShowView(FindNewest(FeatureThemeType::Books)); }},
      {.window = "Panel_StoryFullView",
       .open = [] { Panel_StoryFullView::ShowView("owl-wide-awake", nullptr); }},
      {.window = "PictureSetDetailWindow",
       .open = [] { ScreenOpeners::ShowLastPictureSet({.id = "glass", .playAnimation = true}); }},
      {.window = "RewardWindow_Feature",
       .open = [] { RewardWindow_Feature::ShowView(FindNewest(FeatureThemeType::Picture)); }},
  });
}

}  // namespace vessa
