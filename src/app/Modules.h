#pragma once

namespace vessa {

// Registers what each folder provides: start-up steps, data sets, window classes and openers. Throws if two
// folders register the same thing.
void RegisterModules();

// Name of the folder in which this program stores the player's data. The developers' program has another name
// and its own RegisterDevtools(), since only that program is linked with devtools/.
extern const char* const programName;

}  // namespace vessa
