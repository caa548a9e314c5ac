#pragma once

#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// A room, and the pixel at which it was painted.
struct StepInfo {
  int roomID = 0;
  int x = 0, y = 0;
};
REFLECT(StepInfo, roomID, x, y)

struct RecordInfo {
  std::vector<StepInfo> steps;  // in painting order
};
REFLECT(RecordInfo, steps)

// What the player has painted of a picture.
struct PictureSaveData {
  std::string appVersion;
  int dataVersion = 0;
  std::string picNameID;
  std::string timestamp;
  RecordInfo record;
};
REFLECT(PictureSaveData, appVersion, dataVersion, picNameID, timestamp, record)

}  // namespace vessa
