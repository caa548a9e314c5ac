#pragma once

namespace vessa {

// Lets every folder bring what it has: steps of the start, data sets, classes of windows, openers. Throws
// when two bring the same.
void RegisterModules();

// Its files lie in a folder of this name. Only the developers' program is linked with devtools/, which calls
// it otherwise and brings its own RegisterDevtools.
extern const char* const programName;

}  // namespace vessa
