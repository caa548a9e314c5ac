#pragma once

namespace vessa::LaunchReport {

// Sends analytics about the player and the device. Called at each start after all data was loaded.
void Send();

}  // namespace vessa::LaunchReport
