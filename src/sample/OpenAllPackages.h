#pragma once

namespace vessa {

// Opens all packages that the build has made, as if the game had loaded them. Used by tests that check every
// template, text or window, and by the developers' program to open any window.
void OpenAllPackages();

}  // namespace vessa
