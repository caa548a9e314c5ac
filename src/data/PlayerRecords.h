#pragma once

#include <string>

#include "framework/Engine.h"

// Decides which files must never be lost: without them, the player's progress or that of an event would start
// from zero. Single paintings and files that the server can send again aren't included.
namespace vessa::PlayerRecords {

bool Holds(const std::string& path);
// Returns a folder of the game's data to which the program can't write, or an empty text if there is none.
std::string FindClosedFolder();
// Reads all files that must never be lost, before the game writes anything. If one of them can't be read,
// calls Files::TellUnreadable(), which ends the game.
void Check();

}  // namespace vessa::PlayerRecords
