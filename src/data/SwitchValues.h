#pragma once

#include <string_view>

#include "data/ServerConfigHelper.h"
#include "framework/tools/ParseHelper.h"

// How the server's switches are read: as numbers, or as the letter of a test group.
namespace vessa::SwitchValues {

inline bool Is(const char* key, std::string_view value)
{
  return ServerConfigHelper::GetConfig(key) == value;
}
inline bool IsB(const char* key)
{
  return Is(key, "B");
}
inline int GetInt(const char* key, int defaultValue)
{
  return ParseHelper::TryParseInt(ServerConfigHelper::GetConfig(key).value_or(""), defaultValue);
}
inline float GetFloat(const char* key, float defaultValue)
{
  return ParseHelper::TryParseFloat(ServerConfigHelper::GetConfig(key).value_or(""), defaultValue);
}

}  // namespace vessa::SwitchValues
