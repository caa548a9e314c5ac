#pragma once

#include <optional>
#include <string>

#include "engine/app/Application.h"
#include "engine/base/DateTime.h"

namespace bench {

// Starts the game and waits until the gallery is shown and nothing moves any more. Benchmarks of events pass
// the date and time to play at; by default the clock stays as it is.
void StartGame(engine::Application& app, std::optional<engine::DateTime> now = {});

// Whether the window is shown and its opening animation has ended.
bool IsThere(const char* window);
// Opens a picture and paints it to the end.
void PaintPicture(engine::Application& app, const std::string& name);

}  // namespace bench
