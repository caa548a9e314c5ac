#pragma once

#include <string>
#include <vector>

#include "engine/pictures/Pixels.h"
#include "pictures/Division.h"
#include "pictures/MetaData.h"

namespace pictures {

// Returns everything that would annoy a player, such as shapes that are too small to be painted. Each text
// begins with the position.
std::vector<std::string> FindFaults(const Layout& layout, const Description& description,
                                    const std::vector<LostShape>& lost, const Wishes& wishes,
                                    const engine::Pixels& paint);

// Throws BadArt with all faults that FindFaults() returns, if there are any.
void RefuseFaults(const Layout& layout, const Description& description, const std::vector<LostShape>& lost,
                  const Wishes& wishes, const engine::Pixels& paint);

// Throws BadArt if the painted picture differs visibly from the original drawing.
void RefuseLosses(const Layout& layout, const engine::Pixels& drawn, const engine::Pixels& painted);

}  // namespace pictures
