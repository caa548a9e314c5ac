#pragma once

#include <string>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// Progress of one event picture towards "click paint", a power-up with which any touch paints a room,
// whatever colour is selected. Updated by ClickPaintLogic.
struct ClickPaintRecord {
  std::string picName;
  int RemainClickPaintCount = 0;  // number of rooms that the active power-up can still paint
  bool ClickPaintIsOpen = false;
  int CollectEnergyCount = 0;  // rooms painted towards the next power-up
};
REFLECT(ClickPaintRecord, picName, RemainClickPaintCount, ClickPaintIsOpen, CollectEnergyCount)

}  // namespace vessa
