#pragma once

#include <string>
#include <vector>

#include "pictures/Division.h"
#include "pictures/MetaData.h"

namespace pictures {

// What would annoy a player, each fault with its place.
std::vector<std::string> FindFaults(const Layout& layout, const Description& description,
                                    const std::vector<LostShape>& lost);

// Throws BadArt if there are any.
void RefuseFaults(const Layout& layout, const Description& description, const std::vector<LostShape>& lost);

}  // namespace pictures
