#pragma once

#include "Drawing.h"

// Packs the drawings into one atlas. Throws std::runtime_error if they don't fit.
engine::AtlasFile Pack(std::vector<Drawing> drawings, engine::PixelFormat format);
