#pragma once

#include <pugixml.hpp>
#include <vector>

#include "engine/pictures/AtlasFile.h"

// A sprite drawn from its SVG file. Its colours are premultiplied with alpha.
struct Drawing {
  std::string name;
  engine::Vec2 size;
  std::array<float, 4> border{};
  engine::Pixels pixels;
};

// Draws an SVG file. If the root element has the attribute "data-sheet", each of its children becomes a
// drawing, named by its id. The attribute's value is the width and height of all children; if it is empty,
// each child has its own. Throws std::runtime_error if an element can't be drawn.
std::vector<Drawing> DrawFile(const std::string& path, int pixelsPerUnit = 2);
