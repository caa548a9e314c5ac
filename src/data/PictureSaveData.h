#pragma once

#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// A painted area (room) of the picture, with the pixel that the player has touched. An area that was painted
// without a touch of its own has its centre instead.
struct StepInfo {
  int roomID = 0;
  int x = 0, y = 0;
};
REFLECT(StepInfo, roomID, x, y)

struct RecordInfo {
  std::vector<StepInfo> steps;  // in the order in which the areas were painted
};
REFLECT(RecordInfo, steps)

// The player's painting of one picture, as stored on disk
struct PictureSaveData {
  std::string appVersion;
  int dataVersion = 0;
  std::string picNameID;
  std::string timestamp;
  RecordInfo record;
};
REFLECT(PictureSaveData, appVersion, dataVersion, picNameID, timestamp, record)

}  // namespace vessa
