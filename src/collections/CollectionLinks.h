#pragma once

#include <string>

#include "framework/ScreenOpeners.h"

namespace vessa {

// Stories have a window of their own.
const ScreenOpeners::ShowCollection& GetCollectionOpener(const std::string& id);

// Links lead to collections, stories and sets.
void FillCollectionLinks();

}  // namespace vessa
