#pragma once

namespace vessa {

// Registers what each folder provides: start-up steps, data sets, window classes and openers. Throws if two
// folders register the same thing.
void RegisterModules();

// Name of the folder with this program's files. The developers' program has another name and its own
// RegisterDevtools(), since only that program is linked with devtools/.
extern const char* const programName;

}  // namespace vessa
