#include "gallery/lists/NewTextures.h"

#include <deque>

#include "engine/base/PerRun.h"
#include "engine/base/Routine.h"

namespace vessa {

static constexpr int mostInAFrame = 2;

namespace {

// A call of ShowNewTexture() that waits for its turn.
struct Waiting {
  Ref<const Tracked> owner;
  std::shared_ptr<Texture> texture;
  std::function<bool()> show;
};

// Textures that wait for their upload.
struct Queue : Tracked {
  std::deque<Waiting> waiting;
  Routine steps;
};
PerRun<Queue> queue;

Routine LetThrough(Queue* self)
{
  while (!self->waiting.empty()) {
    for (int shown = 0; shown < mostInAFrame && !self->waiting.empty();) {
      const Waiting next = std::move(self->waiting.front());
      self->waiting.pop_front();
      if (!next.owner || !next.show())
        continue;
      next.texture->UploadSoon();
      ++shown;
    }
    co_yield Frames{1};
  }
}

}  // namespace

void ShowNewTexture(Ref<const Tracked> owner, std::shared_ptr<Texture> texture, std::function<bool()> show)
{
  if (texture->IsUploaded()) {
    show();
    return;
  }
  queue->waiting.push_back({std::move(owner), std::move(texture), std::move(show)});
  if (queue->steps.IsDone())
    queue->steps = LetThrough(&*queue).Start(&*queue);
}

}  // namespace vessa
