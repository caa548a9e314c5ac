/*
 * Takes a snapshot of how many engine objects exist, mostly from counters kept by their classes,
 * and lists what changed between two snapshots. Separately, a replaced operator new counts the
 * allocations of each thread.
 */
#include "engine/kit/Counts.h"

#include <cstdlib>
#include <new>

#include "engine/drawing/RenderTarget.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Sequence.h"
#include "engine/sound/Speaker.h"

namespace engine {

Counts Counts::Now()
{
  // Comes before the texture figures are read, so that temporaries freed here are not counted as
  // living.
  RenderTarget::FreeTemporaries();
  const Texture::Figures& textures = Texture::GetFigures();
  return {.objects = Counted<SceneObject>::CountLiving(),
          .components = Counted<Component>::CountLiving(),
          .subscriptions = ListenerList::CountAll(),
          .routines = Counted<Routine>::CountLiving(),
          .sequences = Counted<Sequence>::CountLiving(),
          .textures = textures.living,
          .textureBytes = textures.livingBytes,
          .requests = HttpClient::CountRunning(),
          .voices = int(Speaker::WhatPlays().size())};
}

std::string Counts::Differences(const Counts& later) const
{
  std::string text;
  // Adds an entry only if the number changed, with a comma before all but the first, as in
  // "objects 5 -> 6, voices 0 -> 1".
  const auto compare = [&](const char* name, std::int64_t before, std::int64_t after) {
    if (before != after)
      text += (text.empty() ? "" : ", ") + std::string(name) + " " + std::to_string(before) + " -> " +
              std::to_string(after);
  };
  compare("objects", objects, later.objects);
  compare("components", components, later.components);
  compare("subscriptions", subscriptions, later.subscriptions);
  compare("routines", routines, later.routines);
  compare("sequences", sequences, later.sequences);
  compare("textures", textures, later.textures);
  compare("bytes of textures", textureBytes, later.textureBytes);
  compare("requests", requests, later.requests);
  compare("voices", voices, later.voices);
  return text;
}

// Each thread has its own counter, so counting needs no lock, but two readings can be compared
// only if the same thread took them.
static thread_local std::int64_t allocations = 0;

std::int64_t Counts::Allocations()
{
  return allocations;
}

}  // namespace engine

// Replaces operator new to count allocations in programs that use Counts. Sanitizers need an operator new of
// their own.
#if !defined(__SANITIZE_ADDRESS__) && !defined(__SANITIZE_THREAD__)
void* operator new(std::size_t size)
{
  // Array new is counted too, since its default version calls this operator.
  ++engine::allocations;
  if (void* const memory = std::malloc(size))
    return memory;
  throw std::bad_alloc();
}
#endif
