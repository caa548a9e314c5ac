#pragma once

// Keys of preferences that several folders use. Some texts differ from their constant, but they can't be
// corrected because players have stored values under them.
namespace vessa::GamePrefsKey {

inline constexpr char IsAutoSwitchColorBlock[] = "Switched";
inline constexpr char ShakeSwitchStatus[] = "ShakeSwitchStatus";
inline constexpr char HideColoredStatus[] = "Filled";
inline constexpr char FillAnimationStatus[] = "FillAnimationStatus";
inline constexpr char PlaySoundStatus[] = "PlaySoundStatus";
inline constexpr char PlayBgmStatus[] = "PlayGgmStatus";
inline constexpr char DarkModeSettingStatus[] = "DarkModeSettingStatus";
inline constexpr char DarkIsFollowSystemStatus[] = "DarkIsFollowSystemStatus";
inline constexpr char ActivityFilpBGMStatus[] = "ActivityFilpBGMStatus";
inline constexpr char ShowPetAnimSwitchRecordKey[] = "ShowPetAnimSwitchKey";
inline constexpr char ShowPetBubbleSwitchRecordKey[] = "ShowPetBubbleSwitchKey";
inline constexpr char IsShowMiniMap[] = "IsShowMiniMap";
// Same key as IsHideWatchAdRemoveMark on purpose: the explanation about removing watermarks is shown only
// once.
inline constexpr char IsHideRemoveWaterMarkTip[] = "IsHideWatchAdRemoveMark";
inline constexpr char IsHideWatchAdRemoveMark[] = "IsHideWatchAdRemoveMark";
inline constexpr char CommentStarCount[] = "CommentStarCount";
inline constexpr char IsShownCommentWindow[] = "IsShownCommentWindow";
inline constexpr char DayWhenShownCommentWindow[] = "DayWhenShownCommentWindow";
inline constexpr char FinishPicCountWhenLastCheckShownCommentWindow[] =
    "FinishPicCountWhenLastCheckShownCommentWindow";
inline constexpr char IsActivatePopReward[] = "IsActivatePopReward";
inline constexpr char IsShownApplyNotificationTip[] = "IsShownApplyNotificationTip";
inline constexpr char IsShownApplyNotificationTip_times[] = "IsShownApplyNotificationTip_times";
inline constexpr char IsShownApplyNotificationTip_days[] = "IsShownApplyNotificationTip_days";
inline constexpr char HasGetLoginSDKAward[] = "HasGetLoginSDKAward";
inline constexpr char HasTipHintToolSpecialAni[] = "HasTipHintToolSpecialAni";
inline constexpr char LiquidityStatusticsRecordKey[] = "LiquidityStatusticsRecordKey";
inline constexpr char CheckApplyStoragePermissionCount[] = "CheckApplyStoragePermissionCount";
inline constexpr char lastLoginEnterPicName[] = "lastLoginEnterPicName";
inline constexpr char IsShownRecommendGuide[] = "IsShownRecommendGuide";
inline constexpr char IsNeedShowNewUserGuide[] = "IsNeedShowNewUserGuide";
inline constexpr char ForUTagSelectPopViewShown[] = "ForUTagSelectPopViewShown";
inline constexpr char ForUTListRefreshCountAndTime[] = "ForUTListRefreshCountAndTime";
inline constexpr char isHideEventByConfig[] = "isHideEventByConfig";
inline constexpr char IsShowFacebookTipWindow[] = "IsShowFacebookTipWindow";
inline constexpr char hasAgreePrivacyPolicy[] = "hasAgreePrivacyPolicy";
inline constexpr char HasUsedLongPress[] = "HasUsedLongPress";
inline constexpr char IsShownLongPressGuideToast[] = "IsShownLongPressGuideToast";
inline constexpr char HasShownFirstUseVideoTokenTip[] = "HasShownFirstUseVideoTokenTip";
inline constexpr char HasShownSamplingSurveyView[] = "HasShownSamplingSurveyView";
inline constexpr char IsShownUnlikeToast[] = "IsShownUnlikeToast";
inline constexpr char ClickClothingGuideRecordKey[] = "HaveShowClickClothingGuide";
inline constexpr char ClickPaintClothingGuideRecordKey[] = "HaveShowPaintClickClothingGuide";

}  // namespace vessa::GamePrefsKey
