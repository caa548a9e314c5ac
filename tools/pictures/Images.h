#pragma once

#include <string>

#include "engine/Pixels.h"
#include "pictures/Lines.h"

namespace pictures {

// A PNG with four bits for each pixel: all are black, and only their alpha differs. It takes a
// third of the time to decode that an ordinary one needs.
std::string EncodeLines(const LineMap& lines);

std::string WritePng(const engine::Pixels& pixels);
// Each new pixel is the mean of what it covers.
engine::Pixels Shrink(const engine::Pixels& pixels, int width, int height);

}  // namespace pictures
