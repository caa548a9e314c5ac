#include "collections/features/CheckToShowNewStoryCtrl.h"

#include <algorithm>

#include "app/PopUITaskMananger.h"
#include "collections/features/Panel_NewStoryTipView.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "framework/events/Common.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Screens.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/ParseHelper.h"
#include "net/NetDataHelper.h"

namespace vessa {

static constexpr char toldKey[] = "_NewStoryTipShowRecord_";

void CheckToShowNewStoryCtrl::OnInit()
{
  using namespace GameResponse;
  NetLoad::onAfterFinishLoadFeatureConfig.Subscribe(this, &CheckToShowNewStoryCtrl::Check);
  Common::onAfterEnterTomorrow.Subscribe(this, &CheckToShowNewStoryCtrl::Check);
  UIBridge::onGalleryShown.Subscribe(this, &CheckToShowNewStoryCtrl::OnGalleryShown);
  Check();  // the list of stories may already be loaded
}

static bool IsPlayersFirstDay(DateTime today)
{
  DateTime first;
  return !GlobalData::TryGetRegisterDateTime(first) || GameUtil::IsSameDay(first, today);
}

static bool IsTold(const std::string& featureId)
{
  const std::string told = GamePrefs::GetString(toldKey);
  return std::ranges::count(ParseHelper::Split(told, '|'), featureId) > 0;
}

static bool IsBegun(const NetFeatureConfig& story)
{
  return std::ranges::any_of(story.picList, &DataHelper::IsPictureHasPainted);
}

// Returns the ID of a story to announce, or an empty text.
static std::string FindNewStory()
{
  const DateTime today = DataHelper::GetDate();
  // Shortly after midnight, the game may not have started its new day yet. The greeting for the day comes
  // first.
  if (DateTime(GlobalData::lastLoginDateTime).Date() < today.Date())
    return "";
  for (const NetFeatureConfig* const feature : NetDataHelper::GetNetFeatureConfigList()) {
    if (feature->type == FeatureThemeType::Books && GameUtil::IsSameDay(feature->unlockDate, today) &&
        !IsPlayersFirstDay(today) && !IsTold(feature->featureId) && !IsBegun(*feature))
      return feature->featureId;
  }
  return "";
}

void CheckToShowNewStoryCtrl::Check()
{
  const auto show = []() -> BaseWindow* {
    const std::string featureId = FindNewStory();
    GamePrefs::SetString(toldKey, GamePrefs::GetString(toldKey) + "|" + featureId);
    return Panel_NewStoryTipView::ShowView(featureId);
  };
  PopUITaskMananger::Instance()->QueueWhenDue({.window = std::string(Panel_NewStoryTipView::className),
                                               .isDue = [] { return !FindNewStory().empty(); },
                                               .show = show,
                                               .kind = PopUpKind::Greeting});
}

}  // namespace vessa
