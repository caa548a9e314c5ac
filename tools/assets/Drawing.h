#pragma once

#include <pugixml.hpp>
#include <vector>

#include "engine/pictures/AtlasFile.h"

// A sprite as drawn from its SVG, premultiplied.
struct Drawing {
  std::string name;
  engine::Vec2 size;
  std::array<float, 4> border{};
  engine::Pixels pixels;
};

// The drawings of an SVG file. A root with "data-sheet" is a sheet: each of its children is a drawing,
// named by its id, of that size or without a number of its own. Throws std::runtime_error if something can't
// be drawn.
std::vector<Drawing> DrawFile(const std::string& path, int pixelsPerUnit = 2);
