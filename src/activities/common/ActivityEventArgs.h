#pragma once

#include "activities/common/CommonActivityType.h"

// What events of the Activity channel carry.
namespace vessa::ActivityEventArgs {

struct Data_CommonActivitySwitchChanged_ {
  CommonActivityType type{};
  bool isOpen = false;
};

}  // namespace vessa::ActivityEventArgs
