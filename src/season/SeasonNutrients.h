#pragma once

#include "engine/base/Ref.h"
#include "framework/Engine.h"

namespace vessa::SeasonNutrients {

// The ways to earn them, on a sheet: each leads to pictures.
void ShowView(Ref<const Tracked> owner);

}  // namespace vessa::SeasonNutrients
