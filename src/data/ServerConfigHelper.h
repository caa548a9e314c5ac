#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

// What the server switches on and off, for all players or for a test group. Until its answer has arrived, and
// where it says nothing usable, each question has its default.
namespace vessa::ServerConfigHelper {

enum class DeliberConfigType_New : std::int32_t { u_finish_new };  // named as the keys
REFLECT_ENUM(DeliberConfigType_New, u_finish_new)
enum class RecommendABTestType : std::int32_t { A, B, C };
REFLECT_ENUM(RecommendABTestType, A, B, C)
enum class AnimatedPicTestType : std::int32_t { A, B };

bool IsReceivedConfig();
std::optional<std::string> GetConfig(const std::string& key);

// Gallery and picture lists
std::optional<std::string> GetPicClassConfig();
std::optional<std::string> GetPicClassMap();
std::optional<std::string> GetBonusOrderConfig();
bool GetGalleryRecommendPicSwitch();
bool GetPersonalizedRecommend();
int GetPersonalizedLimitation();  // how many works recommendations are made from
RecommendABTestType GetRecommendABTest();
bool GetPreloadABTest();
bool GetMyPaintTotalDataABTest();
bool GetSelectedTestStatus();
bool Get_foru_selection_test();
bool Get_LikeOrder();
bool UseNewEventsWindowUI();
std::optional<std::string> GetEventViewABTest();
std::vector<int> GetFinishPicCountToShowHideColoredGuide();
bool Get_DailyRewardTest();
std::optional<std::string> Get_DailyRewardProp();
std::string GetDeliverConfig_New(DeliberConfigType_New type);

// Painting
bool Has_Return_Btn_Hide_Test();
bool ShouldPaintExitConfirm();
bool GetAllowUseGrayBgInPaint();
bool UseNewPicReset();
bool GetColoring_Experience_Optimize();
AnimatedPicTestType GetPictureAnimationType();
bool OpenBucketTest();
int BucketShotNum();

// Hints and what they cost
std::optional<std::string> GetHintCountConfig();
int GetTriggerPopHintConfig();
float GetPopRewardCheckTime();  // seconds
float GetPopRewardDuration();
int GetPopRewardShowCount();
bool GetHint2ABTest();
bool GetHint2FirstVideoABTest();
int GetPopHintLimitTest();
int GetPopHintShowDayCount();

// Ads
std::optional<std::string> GetFreePicCountConfig();
bool Has_Video_Token_Test();
bool Get_reward_ad_cd_trigger();
bool CanShowADFailedInfo();
float GetBannerUpPixel();
int GetInterAdABTest_BackToMain();
int GetInterAdABTest_EnterPic();
int GetInterAd_ShowDay();
int GetOpenInterAdPicNumber();
bool IsOpenSplashAdTest();
bool GetMaxSDKInitABTest();

// Dialogs, notifications and events
int CommentDisplayCount();
bool IsThisLevelFinishedCountNeedShowFaceBookGate(int finishedCount);
std::optional<std::string> GetNotificationConfig();
int GetFinishPicCountToShowApplyNotifictionTip();
int Get_test_notification_permissions_times();
int Get_test_notification_permissions_days();
bool CanNotificationPopup();
bool Has_FAQ_Swtich();
bool GetSettingUmpStatus();
bool GetPetOpenSwitch();
bool GetHidePetTestTextShow();
bool OpenCheckinTest();
bool OpenChristmasCheckIn();
bool IsOpenEasterActivity();
bool SwitchOpenFlipActivity();

std::optional<std::string> GetCDNTestScheme();  // hosts with commas between

}  // namespace vessa::ServerConfigHelper
