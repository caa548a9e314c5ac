#pragma once

#include "engine/drawing/Material.h"
#include "paint/PaintProcessor.h"
#include "paint/PaintTextureData.h"

namespace vessa {

// Sets all inputs of the shader "picture" for this picture. Used by the painting screen and by replays.
void SetPicture(Material& material, const PaintTextureData& data, const PaintProcessor& processor);

}  // namespace vessa
