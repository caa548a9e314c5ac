#pragma once

#include <cstdint>
#include <string_view>

#include "engine/base/DateTime.h"
#include "framework/Engine.h"
#include "framework/tools/ZephTools.h"

namespace engine {
class SceneObject;
}

namespace vessa {

// Times and places.
namespace StaticTool {

using ZephTools::ForeachEnum;
using ZephTools::StrToEnum;

// Seconds since 1970 UTC. StaticTools_parse::TimeTickToDt_Local leads back.
std::int64_t DateTimeToTimeStamp(DateTime localTime);
// "2024,3,7,9,5,0" in local time; 0 and a logged error for anything else.
std::int64_t TimeStrConvertToLocalTimestamp(std::string_view text);
TimeSpan SecondTimestampToTimeSpan(std::int64_t seconds);

float Remap(float inMin, float inMax, float outMin, float outMax, float value);  // goes on beyond both ends

// Stretches an object over its parent, with these margins.
void SetParent_Full(SceneObject* object, float top = 0, float bottom = 0, float left = 0, float right = 0);
void FillInCanvas(SceneObject* object);

}  // namespace StaticTool
}  // namespace vessa
