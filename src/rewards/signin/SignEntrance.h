#pragma once

// The ways into the check-in and its dated sisters: an entrance on the gallery, and once in a run the window
// opens by itself.
namespace vessa::SignEntrance {

void Begin();  // with each run

}  // namespace vessa::SignEntrance
