#pragma once

#include "Drawing.h"

// Throws std::runtime_error if they don't fit into one atlas.
engine::AtlasFile Pack(std::vector<Drawing> drawings, engine::PixelFormat format);
