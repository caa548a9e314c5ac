#pragma once

namespace vessa {

// Opens all packages that the build has made, as if the game had loaded them. For tests and developers.
void OpenAllPackages();

}  // namespace vessa
