#pragma once

#include <string>

#include "framework/ScreenOpeners.h"

namespace vessa {

// Returns the function that opens this collection. Stories have a window of their own.
const ScreenOpeners::ShowCollection& GetCollectionOpener(const std::string& id);

// Registers links to collections, stories and sets with InnerLinkHelper.
void FillCollectionLinks();

}  // namespace vessa
