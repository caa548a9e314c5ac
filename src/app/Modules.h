#pragma once

namespace vessa {

// Lets every folder bring what it has: steps of the start, data sets, classes of windows, openers. Throws
// when two bring the same.
void RegisterModules();

}  // namespace vessa
