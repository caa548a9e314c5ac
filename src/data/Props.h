#pragma once

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// What the player owns and uses up. The numbers are stored, and sent by the server.
enum class PropType : std::int32_t {
  Hint,
  VideoToken,  // opens what a video would open
  Bucket,      // paints many rooms
  Pic,         // a picture as a reward; never a count
  Npk          // the season's nutrients, which the season counts
};
REFLECT_ENUM(PropType, Hint, VideoToken, Bucket, Pic, Npk)

struct AddPropInfo {
  PropType type{};
  int count = 0;  // negative to spend
};
REFLECT(AddPropInfo, type, count)

// What a change of counts brings with it.
struct PropChangeWish {
  bool opensRewardWindow = false;  // which flies what was won to its counter
  bool savesAtOnce = false;
};

// Why counts have changed. The numbers are reported.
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

// What the player is rewarded for.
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
