#pragma once

#include <optional>
#include <string>

#include "engine/app/Application.h"
#include "engine/base/DateTime.h"

namespace bench {

// The game rests in its gallery, and its first guides are over. Events need a time.
void StartGame(engine::Application& app, std::optional<engine::DateTime> now = {});

// It has come, and rests.
bool IsThere(const char* window);
// Opens a picture and paints it to the end.
void PaintPicture(engine::Application& app, const std::string& name);

}  // namespace bench
