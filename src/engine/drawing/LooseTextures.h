#pragma once

#include <future>

#include "engine/drawing/Texture.h"

// OpenGL textures that belong to no Texture: those created in advance, and those that must still be deleted.
namespace engine::loosetextures {

// Creates a texture for a RenderTarget on the graphics thread, see RenderTarget::MakeSoon().
void MakeSoon(Vec2Int size, TextureFilter filter);
// Returns a texture that was created in advance, or 0 if none of this size and filter is ready.
unsigned Take(Vec2Int size, TextureFilter filter);

// These two functions can be called on any thread. The main thread deletes the texture in its next frame, or
// when the graphics thread has created it.
void DeleteSoon(unsigned texture);
void DeleteSoon(std::future<unsigned> making);
void DeleteUnneeded();  // Called once per frame.

}  // namespace engine::loosetextures
