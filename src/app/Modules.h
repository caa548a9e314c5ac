#pragma once

namespace vessa {

// Registers what each folder provides: start-up steps, data sets, window classes and openers. Throws if two
// folders register the same thing.
void RegisterModules();

// Name of the folder in which this program stores the player's data. Defined in devtools/ for the developers'
// program and the tests, and in NoDevtools.cpp for the players' program.
extern const char* const programName;

}  // namespace vessa
