#pragma once

#include <string>

// A small screen for tests. Its buttons use everything that the engine offers, and the screen notes each
// event. Two runs with the same touches must have the same notes.
namespace playground {

void Prepare();  // called at the start of each run; the scene is called "playground"
std::string TakeNotes();

}  // namespace playground
