#pragma once

namespace vessa {

// Opens all packages that the build has made, as if the game had loaded them. Tests that go through all
// templates, texts or windows cover them so.
void OpenAllPackages();

}  // namespace vessa
