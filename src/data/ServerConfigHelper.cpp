#include "data/ServerConfigHelper.h"

#include <algorithm>

#include "data/GlobalData.h"
#include "data/ServerConfig.h"
#include "data/SwitchValues.h"
#include "engine/files/Settings.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/ZephTools.h"
#include "net/NetAdStrategyDataProxy.h"
#include "sdk/GameVersion.h"

namespace vessa {

using std::optional;
using std::string;

using namespace SwitchValues;

// Returns whether the player has been active on more days than the switch says. False if the switch is
// missing or negative.
static bool IsDayReached(const char* key)
{
  const int days = GetInt(key, -1);
  return days >= 0 && days < GlobalData::activeDayCount;
}

// Returns the comma-separated numbers of a switch.
static std::vector<int> GetNumbers(const char* key)
{
  return ParseHelper::ParseNumbers(ServerConfigHelper::GetConfig(key).value_or(""), ',');
}

// Returns a limit for the offer of hints for a video: the ad strategy's number if it has one, otherwise 999
// (practically unlimited) in the hint test, otherwise the switch.
static int GetHintCount(int ofStrategy, const char* key, int defaultValue)
{
  if (ofStrategy != NetDataHelper::notSet)
    return ofStrategy;
  return ServerConfigHelper::GetHint2ABTest() ? 999 : GetInt(key, defaultValue);
}

bool ServerConfigHelper::IsReceivedConfig()
{
  const ServerConfig* const config = ServerConfig::Instance();
  return config && config->isReceivedConfig();
}

optional<string> ServerConfigHelper::GetConfig(const string& key)
{
  const ServerConfig* const config = ServerConfig::Instance();
  return config ? config->GetConfig(key) : std::nullopt;
}

optional<string> ServerConfigHelper::GetPicClassConfig()
{
  return GetConfig("classification");
}

optional<string> ServerConfigHelper::GetPicClassMap()
{
  return GetConfig("tagid");
}

optional<string> ServerConfigHelper::GetBonusOrderConfig()
{
  return GetConfig("bonus_order");
}

bool ServerConfigHelper::GetGalleryRecommendPicSwitch()
{
  return Is("test_pic_recommend", "on");
}

bool ServerConfigHelper::GetPersonalizedRecommend()
{
  return IsB("personalized_test");
}

int ServerConfigHelper::GetPersonalizedLimitation()
{
  return std::max(1, GetInt("personalized_limitation_test", 3000));
}

ServerConfigHelper::RecommendABTestType ServerConfigHelper::GetRecommendABTest()
{
  return Is("recommend_test", "C") ? RecommendABTestType::C
         : IsB("recommend_test")   ? RecommendABTestType::B
                                   : RecommendABTestType::A;
}

bool ServerConfigHelper::GetPreloadABTest()
{
  return IsB("pre_load");
}

bool ServerConfigHelper::GetMyPaintTotalDataABTest()
{
  return IsB("mypaint_total_data");
}

bool ServerConfigHelper::GetSelectedTestStatus()
{
  return IsB("selected_test");
}

bool ServerConfigHelper::Get_foru_selection_test()
{
  return IsB("foru_selection_test");
}

bool ServerConfigHelper::Get_LikeOrder()
{
  return true;
}

bool ServerConfigHelper::UseNewEventsWindowUI()
{
  return !GetEventViewABTest().value_or("").empty();
}

optional<string> ServerConfigHelper::GetEventViewABTest()
{
  return GetConfig("event_test");
}

std::vector<int> ServerConfigHelper::GetFinishPicCountToShowHideColoredGuide()
{
  std::vector<int> counts = GetNumbers("hide_colored_lead_picnum");
  std::erase_if(counts, [](int count) { return count <= 0; });
  return counts.empty() ? std::vector{30} : counts;
}

bool ServerConfigHelper::Get_DailyRewardTest()
{
  return IsB("daily_reward_test");
}

optional<string> ServerConfigHelper::Get_DailyRewardProp()
{
  return GetConfig("daily_reward");
}

string ServerConfigHelper::GetDeliverConfig_New(DeliberConfigType_New type)
{
  const string value = GetConfig(ZephTools::GetEnumName(type)).value_or("");
  return value.empty() ? "24,3|48,5|48,9" : value;
}

bool ServerConfigHelper::Has_Return_Btn_Hide_Test()
{
  return IsB("return_btn_hide_test");
}

bool ServerConfigHelper::ShouldPaintExitConfirm()
{
  return IsB("quit_tips_test");
}

bool ServerConfigHelper::GetAllowUseGrayBgInPaint()
{
  return !IsB("grey_pic_test");
}

bool ServerConfigHelper::UseNewPicReset()
{
  return IsB("test_pic_reset");
}

bool ServerConfigHelper::GetColoring_Experience_Optimize()
{
  return true;
}

ServerConfigHelper::AnimatedPicTestType ServerConfigHelper::GetPictureAnimationType()
{
  return AnimatedPicTestType::A;
}

bool ServerConfigHelper::OpenBucketTest()
{
  return IsDayReached("paint_buket_test");
}

int ServerConfigHelper::BucketShotNum()
{
  const string value = GetConfig("paint_buket_numt").value_or("");
  return value.empty() ? 15 : ParseHelper::TryParseInt(value, 0);
}

optional<string> ServerConfigHelper::GetHintCountConfig()
{
  return GetConfig("starter_hint");
}

int ServerConfigHelper::GetTriggerPopHintConfig()
{
  return GetInt("hint_show_after", 3);
}

float ServerConfigHelper::GetPopRewardCheckTime()
{
  const int ofStrategy = NetDataHelper::GetAdStrategy_RewardHint_CheckTime();
  return ofStrategy == NetDataHelper::notSet ? GetFloat("show_hint_after", 15) : float(ofStrategy);
}

float ServerConfigHelper::GetPopRewardDuration()
{
  return GetFloat("show_hint_duration", 10);
}

int ServerConfigHelper::GetPopRewardShowCount()
{
  return GetHintCount(NetDataHelper::GetAdStrategy_RewardHint_ShowCount(), "show_hint_times", 3);
}

bool ServerConfigHelper::GetHint2ABTest()
{
  const int days = GetInt("show_+2hint_time", -1);
  return days > 0 && days < GlobalData::activeDayCount;
}

bool ServerConfigHelper::GetHint2FirstVideoABTest()
{
  const int ofStrategy = NetDataHelper::GetAdStrategy_RewardHint_AfterVideo();
  if (ofStrategy != NetDataHelper::notSet)
    return ofStrategy == 1;
  return GetHint2ABTest() || IsB("show_hint_after_video");
}

int ServerConfigHelper::GetPopHintLimitTest()
{
  return GetHintCount(NetDataHelper::GetAdStrategy_RewardHint_Limit(), "show_hint_limit", 5);
}

int ServerConfigHelper::GetPopHintShowDayCount()
{
  return GetInt("hintpop_open_day", -1);
}

optional<string> ServerConfigHelper::GetFreePicCountConfig()
{
  return GetConfig("ads_free_qty");
}

bool ServerConfigHelper::Has_Video_Token_Test()
{
  return IsB("video_token_test");
}

bool ServerConfigHelper::Get_reward_ad_cd_trigger()
{
  return !IsB("reward_ad_cd_test");
}

bool ServerConfigHelper::CanShowADFailedInfo()
{
  return Is("set_aderror_events_trans", "on");
}

float ServerConfigHelper::GetBannerUpPixel()
{
  return GetFloat("banner_up_pixel", 0);
}

int ServerConfigHelper::GetInterAdABTest_BackToMain()
{
  return GetInt("quit_unfinish_inter_test", -1);
}

int ServerConfigHelper::GetInterAdABTest_EnterPic()
{
  return GetInt("inter_cd_start_test", -1);
}

int ServerConfigHelper::GetInterAd_ShowDay()
{
  return GetInt("inter_color_day", 2);
}

int ServerConfigHelper::GetOpenInterAdPicNumber()
{
  return GetInt("inter_test", 3);
}

bool ServerConfigHelper::IsOpenSplashAdTest()
{
  return IsB("open_inter_test");
}

bool ServerConfigHelper::GetMaxSDKInitABTest()
{
  return false;
}

int ServerConfigHelper::CommentDisplayCount()
{
  return GetInt("rate_us_guide", 5);
}

bool ServerConfigHelper::IsThisLevelFinishedCountNeedShowFaceBookGate(int finishedCount)
{
  return std::ranges::any_of(GetNumbers("Login_guide"), [&](int gate) {
    return gate > GlobalData::FaceBookGateLastOpenCount && gate <= finishedCount;
  });
}

optional<string> ServerConfigHelper::GetNotificationConfig()
{
  return GetConfig("notify");
}

int ServerConfigHelper::GetFinishPicCountToShowApplyNotifictionTip()
{
  return GetInt("notification_after", 3);
}

int ServerConfigHelper::Get_test_notification_permissions_times()
{
  return GetInt("test_notification_permissions_times", 0);
}

int ServerConfigHelper::Get_test_notification_permissions_days()
{
  return GetInt("Test_notification_permissions_days", 0);
}

bool ServerConfigHelper::CanNotificationPopup()
{
  const VersionCompareResult result =
      GameVersion::CompareVersion(GetConfig("notification_popup_switch").value_or(""));
  return result == VersionCompareResult::Bigger || result == VersionCompareResult::Equal;
}

bool ServerConfigHelper::Has_FAQ_Swtich()
{
  return IsB("FAQ_swtich");
}

bool ServerConfigHelper::GetSettingUmpStatus()
{
  return IsB("func_btn_consent_reset");
}

bool ServerConfigHelper::GetPetOpenSwitch()
{
  return IsB("pet_open_switch");
}

bool ServerConfigHelper::GetHidePetTestTextShow()
{
  return IsB("pet_test_text_show");
}

bool ServerConfigHelper::OpenCheckinTest()
{
  return IsDayReached("checkin_test");
}

bool ServerConfigHelper::OpenChristmasCheckIn()
{
  return !IsB("christmas_checkin");
}

bool ServerConfigHelper::IsOpenEasterActivity()
{
  return !IsB("activity_open_test");
}

bool ServerConfigHelper::SwitchOpenFlipActivity()
{
  return IsB("flip_activity") || Is("flip_activity", "b");
}

optional<string> ServerConfigHelper::GetCDNTestScheme()
{
  return GetConfig("cdn_hosts");
}

}  // namespace vessa
