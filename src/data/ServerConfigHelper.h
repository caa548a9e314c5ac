#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

// Settings that the server sends, for all players or for a test group. Each function returns a default until
// the settings have arrived or if the value can't be used.
namespace vessa::ServerConfigHelper {

// The name of each value is a key of the server's settings.
enum class DeliberConfigType_New : std::int32_t { u_finish_new };
REFLECT_ENUM(DeliberConfigType_New, u_finish_new)
enum class RecommendABTestType : std::int32_t { A, B, C };
REFLECT_ENUM(RecommendABTestType, A, B, C)
enum class AnimatedPicTestType : std::int32_t { A, B };

bool IsReceivedConfig();
std::optional<std::string> GetConfig(const std::string& key);

std::optional<std::string> GetPicClassConfig();
std::optional<std::string> GetPicClassMap();
std::optional<std::string> GetBonusOrderConfig();
bool GetGalleryRecommendPicSwitch();
bool GetPersonalizedRecommend();
int GetPersonalizedLimitation();  // maximum number of paintings in a request for recommendations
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

bool Has_Return_Btn_Hide_Test();
bool ShouldPaintExitConfirm();
bool GetAllowUseGrayBgInPaint();
bool UseNewPicReset();
bool GetColoring_Experience_Optimize();
AnimatedPicTestType GetPictureAnimationType();
bool OpenBucketTest();
int BucketShotNum();

// Returns the number of hints that a new player starts with.
std::optional<std::string> GetHintCountConfig();
int GetTriggerPopHintConfig();
float GetPopRewardCheckTime();  // seconds without painting until hints are offered for a video
float GetPopRewardDuration();
int GetPopRewardShowCount();
bool GetHint2ABTest();
bool GetHint2FirstVideoABTest();
int GetPopHintLimitTest();
int GetPopHintShowDayCount();

// Returns the number of tokens that a new player starts with.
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

std::optional<std::string> GetCDNTestScheme();  // comma-separated host names

}  // namespace vessa::ServerConfigHelper
