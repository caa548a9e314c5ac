#pragma once

#include <string>
#include <vector>

#include "engine/pictures/Pixels.h"
#include "pictures/Division.h"
#include "pictures/MetaData.h"

namespace pictures {

// What would annoy a player, each fault with its place.
std::vector<std::string> FindFaults(const Layout& layout, const Description& description,
                                    const std::vector<LostShape>& lost, const Wishes& wishes,
                                    const engine::Pixels& paint);

// Throws BadArt if there are any.
void RefuseFaults(const Layout& layout, const Description& description, const std::vector<LostShape>& lost,
                  const Wishes& wishes, const engine::Pixels& paint);

// Throws BadArt where the painted picture no longer looks as it was drawn.
void RefuseLosses(const Layout& layout, const engine::Pixels& drawn, const engine::Pixels& painted);

}  // namespace pictures
