#pragma once

#include <cstdint>

#include "framework/Engine.h"

namespace vessa {

// Saves contain these numbers, so they can't change.
enum class PetModuleState_Main : std::int32_t { Close, Open };
// only used while the main state is Open
enum class PetModuleState_Sub : std::int32_t { InOpenCd, WaitForClick, Hide, Show };
enum class PetClothingType : std::int32_t { Hat = 1, Coat, Decorate };
enum class PetClothUnlockState : std::int32_t { Locked, NeedPainted, Unlocked };

}  // namespace vessa
