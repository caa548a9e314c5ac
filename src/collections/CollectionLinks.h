#pragma once

namespace vessa {

// Links lead to collections, stories and sets.
void FillCollectionLinks();

}  // namespace vessa
