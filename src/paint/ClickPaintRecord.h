#pragma once

#include <string>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// How far a picture is on its way to rooms that can be painted by any touch.
struct ClickPaintRecord {
  std::string picName;
  int RemainClickPaintCount = 0;  // such rooms that are left
  bool ClickPaintIsOpen = false;
  int CollectEnergyCount = 0;  // rooms painted since the last time
};
REFLECT(ClickPaintRecord, picName, RemainClickPaintCount, ClickPaintIsOpen, CollectEnergyCount)

}  // namespace vessa
