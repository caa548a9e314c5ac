#include "engine/drawing/LooseTextures.h"

#include <algorithm>
#include <mutex>
#include <utility>
#include <vector>

#include "engine/base/PerRun.h"
#include "engine/base/Thread.h"
#include "engine/drawing/Renderer.h"

namespace engine {

namespace {

struct LooseTextures {
  ~LooseTextures();
  void DeleteUnneeded();

  struct Spare {
    Vec2Int size;
    TextureFilter filter;
    std::future<unsigned> making;
  };
  std::vector<Spare> spares;  // created in advance, the oldest first
  std::vector<unsigned> unneeded;
  std::vector<std::future<unsigned>> abandoned;  // unneeded, but perhaps still being created
};
PerRun<LooseTextures> loose;
std::mutex looseMutex;

void LooseTextures::DeleteUnneeded()
{
  std::erase_if(abandoned, [this](auto& making) {
    const bool isDone = IsDone(making);
    if (isDone)
      unneeded.push_back(making.get());
    return isDone;
  });
  for (const unsigned texture : std::exchange(unneeded, {})) {
    if (Renderer* const renderer = Renderer::Get())
      renderer->DeleteTexture(texture);
  }
}

LooseTextures::~LooseTextures()
{
  for (Spare& spare : spares)
    abandoned.push_back(std::move(spare.making));
  DeleteUnneeded();
}

}  // namespace

void loosetextures::MakeSoon(Vec2Int size, TextureFilter filter)
{
  constexpr std::size_t mostSpares = 2;
  const std::lock_guard lock(looseMutex);
  auto& spares = loose->spares;
  const auto isEqual = [&](const auto& spare) { return spare.size == size && spare.filter == filter; };
  if (!Renderer::Get() || std::ranges::any_of(spares, isEqual))
    return;
  auto making = Renderer::Get()->MakeTextureSoon(size, PixelFormat::Rgba8, 1, filter);
  if (making.valid())
    spares.push_back({size, filter, std::move(making)});
  if (spares.size() > mostSpares) {
    loose->abandoned.push_back(std::move(spares.front().making));
    spares.erase(spares.begin());
  }
}

unsigned loosetextures::Take(Vec2Int size, TextureFilter filter)
{
  const std::lock_guard lock(looseMutex);
  auto& spares = loose->spares;
  const auto found = std::ranges::find_if(spares, [&](const auto& spare) {
    return spare.size == size && spare.filter == filter && IsDone(spare.making);
  });
  if (found == spares.end())
    return 0;
  const unsigned texture = found->making.get();
  spares.erase(found);
  return texture;
}

// After the end of a run the list doesn't exist, and nothing must be deleted any more.
void loosetextures::DeleteSoon(unsigned texture)
{
  const std::lock_guard lock(looseMutex);
  if (loose.Exists())
    loose->unneeded.push_back(texture);
}

void loosetextures::DeleteSoon(std::future<unsigned> making)
{
  const std::lock_guard lock(looseMutex);
  if (loose.Exists())
    loose->abandoned.push_back(std::move(making));
}

void loosetextures::DeleteUnneeded()
{
  const std::lock_guard lock(looseMutex);
  loose->DeleteUnneeded();
}

}  // namespace engine
