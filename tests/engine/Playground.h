#pragma once

#include <string>

// A small screen whose buttons use whatever the engine offers, and which writes down all that it hears. Two
// runs that get the same touches have to write the same.
namespace playground {

void Prepare();  // for each run; the scene is called "playground"
std::string TakeNotes();

}  // namespace playground
