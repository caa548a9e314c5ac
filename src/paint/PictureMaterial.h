#pragma once

#include "engine/drawing/Material.h"
#include "paint/PaintProcessor.h"
#include "paint/PaintTextureData.h"

namespace vessa {

// Sets the picture's textures, line colours and grey in a material with the shader "picture". Used by the
// painting screen, which sets further inputs, and by replays.
void SetPicture(Material& material, const PaintTextureData& data, const PaintProcessor& processor);

}  // namespace vessa
