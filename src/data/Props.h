#pragma once

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// Consumable items of the player. The numbers are stored in saves, so they can't change.
enum class PropType : std::int32_t {
  Hint,
  VideoToken,  // a token that replaces watching a video
  Bucket,      // a tool that paints many areas at once
  Pic,         // a picture given as a reward; has no count
  Npk          // nutrients for the garden, shown as water; counted by SeasonProxy, not with the other props
};
REFLECT_ENUM(PropType, Hint, VideoToken, Bucket, Pic, Npk)

// A change in the number of props, such as a reward or a price.
struct AddPropInfo {
  PropType type{};
  int count = 0;  // negative: props are spent
};
REFLECT(AddPropInfo, type, count)

// Options for changing the number of props
struct PropChangeWish {
  bool opensRewardWindow = false;  // opens a window that shows the new props and moves them to their counter
  bool savesAtOnce = false;
};

// Why the number of props has changed. Decides which animation shows new props, and what is reported.
enum class PropChangedReason : std::int32_t {
  Editor,
  Use,
  WatchVideo,
  PopVideo,
  DailyReward = 5,
  FinishWatchVideo,
  UnlockPic,
  Questionnaire = 9,
  LoginSDKReward,
  DeepLinkReward,
  FeatureReward,
  FeatureReward_Story,
  Achievement,
  EasterActivity,
  CheckIn,
  ChristmasCheckIn,
  ValentineCheckIn,
  Activity_Dig,
  DailyMonthProgress,
  Activity_Egg,
  Activity_Roll,
  Activity_SeasonFlip,
  Activity_SeasonDig,
  Season,
  SeasonProgress
};

// Actions that count towards achievements
enum class AchievementRewardType : std::int32_t {
  SwitchColorRoom = 1,
  GatherHint,
  UseHint,
  CollectPicture,
  FinishOnePackFeaturePicture,
  SavePicture,
  ActiveDay,
  FinishPicture,
  FinishDailyPicture,
  SharePicture,
  FinishGalleryPicture,
  Finish365DailyPicture,
  RepeatFinishPicture
};
REFLECT_ENUM(AchievementRewardType, SwitchColorRoom, GatherHint, UseHint, CollectPicture,
             FinishOnePackFeaturePicture, SavePicture, ActiveDay, FinishPicture, FinishDailyPicture,
             SharePicture, FinishGalleryPicture, Finish365DailyPicture, RepeatFinishPicture)

}  // namespace vessa
