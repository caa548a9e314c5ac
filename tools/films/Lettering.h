#pragma once

#include <string>

#include "engine/pictures/Pixels.h"

namespace films {

// Writes a line of text, centred at `middle`. The size is the font size in pixels.
void Write(engine::Pixels& picture, const std::string& font, const std::string& text, engine::Vec2 middle,
           float size, engine::Color color);

}  // namespace films
