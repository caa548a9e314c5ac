#pragma once

#include <functional>
#include <memory>

#include "engine/base/Ref.h"
#include "engine/drawing/Texture.h"
#include "framework/Engine.h"

namespace vessa {

// Sending a new texture to the graphics side takes a moment. Lists let theirs through here, two a frame; one
// that is there already goes through at once. What is no longer wanted returns false, and the next takes its
// turn.
void ShowNewTexture(Ref<const Tracked> owner, std::shared_ptr<Texture> texture, std::function<bool()> show);

}  // namespace vessa
