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

// Helpers for times and for the position of objects
namespace StaticTool {

using ZephTools::ForeachEnum;
using ZephTools::StrToEnum;

// Returns seconds since 1970 UTC. The reverse is StaticTools_parse::TimeTickToDt_Local.
std::int64_t DateTimeToTimeStamp(DateTime localTime);
// Reads a local time such as "2024,3,7,9,5,0" and returns Unix seconds. If the text has another form, logs an
// error and returns 0.
std::int64_t TimeStrConvertToLocalTimestamp(std::string_view text);
TimeSpan SecondTimestampToTimeSpan(std::int64_t seconds);

// Maps a value from one range to another. Values outside the input range are not clamped.
float Remap(float inMin, float inMax, float outMin, float outMax, float value);

// Stretches an object over its parent, with these margins in canvas units.
void SetParent_Full(SceneObject* object, float top = 0, float bottom = 0, float left = 0, float right = 0);
void FillInCanvas(SceneObject* object);

}  // namespace StaticTool
}  // namespace vessa
