#pragma once

#include <string>

#include "engine/pictures/Pixels.h"

namespace pictures {

// A PNG as small as it gets, and quick to decode: with a palette where there are few colours, without alpha
// where everything is opaque.
std::string PackPng(const engine::Pixels& pixels);

// Steps of 17 in each channel, so that drawings in one ink have few colours.
engine::Pixels Coarsen(engine::Pixels pixels);

}  // namespace pictures
