#pragma once

#include <optional>

#include "engine/Application.h"
#include "engine/DateTime.h"

namespace bench {

// The game rests in its gallery, and its first guides are over. Events need a time.
void StartGame(engine::Application& app, std::optional<engine::DateTime> now = {});

}  // namespace bench
