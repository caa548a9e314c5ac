#pragma once

#include "engine/drawing/Material.h"
#include "paint/PaintProcessor.h"
#include "paint/PaintTextureData.h"

namespace vessa {

// Tells the shader "picture" all that it needs to draw this one: on the screen, or as a replay.
void SetPicture(Material& material, const PaintTextureData& data, const PaintProcessor& processor);

}  // namespace vessa
