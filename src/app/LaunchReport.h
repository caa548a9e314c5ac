#pragma once

namespace vessa::LaunchReport {

// Tells what player and device are like, once all data is there.
void Send();

}  // namespace vessa::LaunchReport
