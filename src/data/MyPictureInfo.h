#pragma once

#include <string>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

enum class FeatureRewardStatus : std::int32_t { UnFinish, NoGet, Got };
enum class RecentPicDataType : std::int32_t { recentShow, recentClick, recentEnter, recentFinish };

// A picture that the player has painted, at least in part.
struct MyPictureInfo {
  std::string picNameID;
  std::string picClassName;
  float paintProgress = 0;
  bool isFinished = false;
  float totalPaintTime = 0;  // painting time in seconds, as of the last save
  int totalUsedHintCount = 0;
  int totalUsedBucketCount = 0;
  int specialEventType = 0;
  bool isRemoveWatermark = false;
  // Time at which the player last painted the picture, in seconds since 1970. The player's paintings are
  // sorted by it, newest first.
  std::string timestamp;
};
REFLECT(MyPictureInfo, picNameID, picClassName, paintProgress, isFinished, totalPaintTime, totalUsedHintCount,
        totalUsedBucketCount, specialEventType, isRemoveWatermark, timestamp)

}  // namespace vessa
