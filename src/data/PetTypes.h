#pragma once

#include <cstdint>

#include "framework/Engine.h"

namespace vessa {

// The numbers are stored.
enum class PetModuleState_Main : std::int32_t { Close, Open };
enum class PetModuleState_Sub : std::int32_t { InOpenCd, WaitForClick, Hide, Show };  // while it is open
enum class PetClothingType : std::int32_t { Hat = 1, Coat, Decorate };
enum class PetClothUnlockState : std::int32_t { Locked, NeedPainted, Unlocked };

}  // namespace vessa
