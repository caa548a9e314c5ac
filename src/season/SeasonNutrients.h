#pragma once

#include "engine/base/Ref.h"
#include "framework/Engine.h"

namespace vessa::SeasonNutrients {

// Shows a sheet with all ways to earn nutrients. Each of them leads to pictures to paint.
void ShowView(Ref<const Tracked> owner);

}  // namespace vessa::SeasonNutrients
