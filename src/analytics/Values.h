#pragma once

#include <cstdint>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

// Defines an enum whose members are sent to analytics by name. The first member is 0.
#define STATISTICS_VALUES(Type, ...)              \
  enum class Type : std::int32_t { __VA_ARGS__ }; \
  REFLECT_ENUM(Type, __VA_ARGS__)
