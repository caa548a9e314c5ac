#pragma once

#include <functional>
#include <memory>

#include "engine/base/Ref.h"
#include "engine/drawing/Texture.h"
#include "framework/Engine.h"

namespace vessa {

// Calls "show" for a new texture and uploads it to the graphics card. As uploads take time, only two are done
// per frame, and the others wait in a queue. A texture that is uploaded already is shown at once. If "show"
// returns false, the texture isn't needed any more, and the next one follows. If the texture has to wait and
// the owner is null or destroyed meanwhile, "show" isn't called.
void ShowNewTexture(Ref<const Tracked> owner, std::shared_ptr<Texture> texture, std::function<bool()> show);

}  // namespace vessa
