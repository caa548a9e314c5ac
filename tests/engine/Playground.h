#pragma once

#include <string>

// A small screen for tests. Its buttons start things that end later, such as saves, requests and animations,
// and the screen notes each event. Two runs with the same random seed and the same touches must have the same
// notes.
namespace playground {

void Prepare();  // called at the start of each run; the scene is called "playground"
std::string TakeNotes();

}  // namespace playground
