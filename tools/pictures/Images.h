#pragma once

#include <string>

#include "engine/pictures/Pixels.h"

namespace pictures {

// Encodes a PNG that is small and quick to decode: with a palette if there are few colours, and without alpha
// if all pixels are opaque.
std::string PackPng(const engine::Pixels& pixels);

// Rounds each channel to multiples of 17, so that line drawings have few colours and compress well.
engine::Pixels Coarsen(engine::Pixels pixels);

}  // namespace pictures
