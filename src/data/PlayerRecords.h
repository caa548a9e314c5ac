#pragma once

#include <string>

#include "framework/Engine.h"

// The files without which the player would be a new one, or an event begin anew. A single painting isn't
// among them, nor what the server can send again.
namespace vessa::PlayerRecords {

bool Holds(const std::string& path);
// One of their folders in which nothing could be saved; empty: there is none.
std::string FindClosedFolder();
// Before the game writes anything: where one can't be read, the program ends as Files::TellUnreadable says.
void Check();

}  // namespace vessa::PlayerRecords
