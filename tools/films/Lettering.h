#pragma once

#include <string>

#include "engine/pictures/Pixels.h"

namespace films {

// Writes a line of text whose middle lies at this place. The size is that of the font.
void Write(engine::Pixels& picture, const std::string& font, const std::string& text, engine::Vec2 middle,
           float size, engine::Color color);

}  // namespace films
