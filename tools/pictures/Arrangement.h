#pragma once

#include <vector>

#include "pictures/CatalogueEntry.h"

namespace pictures {

// Spreads the pictures over the days of a cycle, so that whatever day it is, the newest ones differ from one
// another, and one of the first is easy. The pieces of a jigsaw stay together. Each day also gets a square
// picture of its own, and every sixth picture costs a video.
std::vector<CatalogueEntry> ArrangeByDays(std::vector<CatalogueEntry> entries);

}  // namespace pictures
