#include "engine/drawing/Texture.h"

#include <algorithm>
#include <climits>
#include <iterator>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/base/Frame.h"
#include "engine/base/PerRun.h"
#include "engine/base/Thread.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/LateTexture.h"
#include "engine/drawing/LooseTextures.h"
#include "engine/drawing/Renderer.h"
#include "engine/files/LoadTrace.h"
#include "engine/pictures/MipLevels.h"

namespace engine {

// Changed pixels are uploaded in blocks of 64 x 64. In the smallest mip level a block is one pixel, so all
// levels of a block can be made from its own pixels.
static constexpr int blockSize = 1 << (mostMipLevels - 1);

// The OpenGL texture of a Texture, and what must still be uploaded.
struct Texture::Upload {
  bool IsMade() const;  // returns false while another thread is creating the OpenGL texture
  bool HasPlace(const Texture& owner);
  void TakePlace(const Texture& owner);

  unsigned texture = 0;
  std::future<unsigned> making;  // OpenGL texture that another thread is creating; not valid if there is none
  int blocksAcross = 0;
  std::vector<std::uint8_t> changed;  // for each block, whether it must be uploaded
  int changedBlocks = 0;
  bool isWaiting = false;  // whether the texture is in the UploadQueue
  // Smaller mip levels that were made in advance; dropped after their upload, or when the pixels change.
  std::vector<Pixels> levels;
  std::vector<std::shared_ptr<void>> whenSent;
  std::optional<LatePixels> late;  // pixels that another thread is reading; empty after their upload
  bool isMissed = false;           // whether a frame was drawn without this texture
};

static Texture::Figures figures;
static constexpr int usualUploadLimit = 3 << 20;  // default limit for uploads, in bytes per frame

// Textures that are uploaded over several frames.
struct UploadQueue {
  ~UploadQueue();
  static std::shared_ptr<Texture> MakeLate(Vec2Int size, PixelFormat format, const TextureOptions& options,
                                           LatePixels pixels);
  // Returns false while another thread is reading the pixels. When they have been read, hands them to the
  // texture.
  static bool HasCome(Texture& texture);
  static void Await(Texture& texture);
  // Uploads textures up to the limit. Adds what the callers of UploadSoon() passed for them to "sent".
  void Send(std::vector<std::shared_ptr<void>>& sent);

  std::vector<Texture*> textures;
  int bytesPerFrame = usualUploadLimit;
};
static PerRun<UploadQueue> queue;

// Guards the queue and the figures. Textures belong to the main thread, but a worker that saves a picture can
// release the last reference to one.
static std::mutex ending;
static std::thread::id uploadThread;

Texture::Texture(Vec2Int size, PixelFormat format, const TextureOptions& options,
                 std::shared_ptr<Pixels> pixels)
    : m_width(size.x),
      m_height(size.y),
      m_format(format),
      m_options(options),
      m_pixels(std::move(pixels)),
      m_upload(std::make_unique<Upload>())
{
  const std::lock_guard lock(ending);
  uploadThread = std::this_thread::get_id();
  ++figures.living;
  figures.livingBytes += CountBytes();
  m_upload->blocksAcross = (m_width + blockSize - 1) / blockSize;
  m_upload->changed.resize(std::size_t(m_upload->blocksAcross) * ((m_height + blockSize - 1) / blockSize));
  if (m_pixels)
    MarkChanged();
}

Texture::Texture(Pixels pixels, const TextureOptions& options)
    : Texture({pixels.width, pixels.height}, pixels.format, options,
              std::make_shared<Pixels>(std::move(pixels)))
{
}

Texture::Texture(Pixels pixels, std::vector<Pixels> levels, const TextureOptions& options)
    : Texture(std::move(pixels), options)
{
  m_upload->levels = std::move(levels);
}

Texture::Texture(int width, int height, PixelFormat format, const TextureOptions& options)
    : Texture(Pixels(width, height, format), options)
{
}

Texture::~Texture()
{
  const std::lock_guard lock(ending);
  --figures.living;
  figures.livingBytes -= CountBytes();
  if (m_upload->isWaiting)
    std::erase(queue->textures, this);
  if (m_upload->making.valid())
    loosetextures::DeleteSoon(std::move(m_upload->making));
  Renderer* const renderer = Renderer::Get();
  if (!renderer || m_upload->texture == 0)
    return;
  if (std::this_thread::get_id() == uploadThread)
    renderer->DeleteTexture(m_upload->texture);
  else
    loosetextures::DeleteSoon(m_upload->texture);
}

std::int64_t Texture::CountBytes() const
{
  return std::int64_t(m_width) * m_height * BytesPerPixel(m_format);
}

int Texture::CountLevels() const
{
  return m_options.mipLevels ? CountMipLevels(m_width, m_height) : 1;
}

void Texture::SetFilter(TextureFilter filter)
{
  if (m_options.filter == filter)
    return;
  m_options.filter = filter;
  if (Renderer* const renderer = Renderer::Get(); renderer && m_upload->texture != 0)
    renderer->SetFilter(m_upload->texture, CountLevels(), filter);
  DrawList::NoteChange();
}

void Texture::MarkChanged(const RectInt& box)
{
  const RectInt inside = box.Intersection({0, 0, m_width, m_height});
  if (inside.IsEmpty())
    return;
  m_upload->levels.clear();
  for (int y = inside.y / blockSize; y <= (inside.y + inside.height - 1) / blockSize; ++y) {
    for (int x = inside.x / blockSize; x <= (inside.x + inside.width - 1) / blockSize; ++x) {
      auto& changed = m_upload->changed[std::size_t(y) * m_upload->blocksAcross + x];
      m_upload->changedBlocks += !changed;
      changed = true;
    }
  }
  DrawList::NoteChange();
}

void Texture::UploadSoon(std::shared_ptr<void> whenSent)
{
  if (m_upload->changedBlocks == 0)
    return;
  const std::lock_guard lock(ending);
  if (!std::exchange(m_upload->isWaiting, true))
    queue->textures.push_back(this);
  m_upload->whenSent.push_back(std::move(whenSent));
}

bool Texture::IsUploaded() const
{
  return m_upload->changedBlocks == 0;
}

const Texture::Figures& Texture::GetFigures()
{
  return figures;
}

// Limits the uploads of UploadSoon(). 0 restores the default.
void Texture::SetUploadLimit(int bytesPerFrame)
{
  queue->bytesPerFrame = bytesPerFrame > 0 ? bytesPerFrame : usualUploadLimit;
}

int Texture::GetLongestSide()
{
  const Renderer* const renderer = Renderer::Get();
  return renderer ? renderer->GetLongestSide() : 8192;
}

UploadQueue::~UploadQueue()
{
  for (Texture* const texture : textures)
    texture->m_upload->isWaiting = false;
}

std::shared_ptr<Texture> UploadQueue::MakeLate(Vec2Int size, PixelFormat format,
                                               const TextureOptions& options, LatePixels pixels)
{
  const std::shared_ptr<Texture> texture(new Texture(size, format, options, nullptr));
  texture->m_upload->late = std::move(pixels);
  texture->MarkChanged();
  texture->UploadSoon();
  return texture;
}

bool UploadQueue::HasCome(Texture& texture)
{
  auto& late = texture.m_upload->late;
  if (!late || !late->levels.valid())
    return true;
  if (!IsDone(late->levels))
    return false;
  std::vector<Pixels> levels = late->levels.get();
  if (!levels.empty()) {
    texture.m_pixels = std::make_shared<Pixels>(std::move(levels.front()));
    levels.erase(levels.begin());
    texture.m_upload->levels = std::move(levels);
  }
  return true;
}

void UploadQueue::Await(Texture& texture)
{
  const auto& late = texture.m_upload->late;
  if (late && late->levels.valid() && !IsDone(late->levels)) {
    TellFrameWait(late->name);
    late->levels.wait();
  }
  HasCome(texture);
  int budget = INT_MAX;
  texture.Send(budget);
}

std::shared_ptr<Texture> MakeLateTexture(Vec2Int size, PixelFormat format, const TextureOptions& options,
                                         LatePixels pixels)
{
  return UploadQueue::MakeLate(size, format, options, std::move(pixels));
}

void AwaitTexture(Texture& texture)
{
  UploadQueue::Await(texture);
}

void UploadQueue::Send(std::vector<std::shared_ptr<void>>& sent)
{
  int budget = Renderer::Get() ? bytesPerFrame : INT_MAX;
  for (std::size_t i = 0; budget > 0 && i < textures.size();) {
    Texture* const texture = textures[i];
    if (!HasCome(*texture) || !texture->m_upload->HasPlace(*texture)) {
      ++i;
    } else if (texture->Send(budget)) {
      texture->m_upload->isWaiting = false;
      textures.erase(textures.begin() + i);
      std::ranges::move(std::exchange(texture->m_upload->whenSent, {}), std::back_inserter(sent));
    }
  }
}

void frame::UploadTextures()
{
  loosetextures::DeleteUnneeded();
  // Released after unlocking: this notifies the callers of UploadSoon(), which can destroy textures.
  std::vector<std::shared_ptr<void>> sent;
  const std::lock_guard lock(ending);
  if (queue.Exists())
    queue->Send(sent);
}

unsigned Texture::Prepare()
{
  if (m_upload->late || !m_upload->IsMade()) {
    m_upload->isMissed = true;
    return Renderer::Get()->GetNothing();
  }
  int budget = INT_MAX;
  Send(budget);
  return m_upload->texture;
}

bool Texture::Upload::IsMade() const
{
  return !making.valid() || IsDone(making);
}

// Returns whether the pixels can be uploaded now. A large texture is first created on the graphics thread.
bool Texture::Upload::HasPlace(const Texture& owner)
{
  // Size in bytes; smaller textures are created faster than another thread could answer.
  constexpr int smallSize = 64 << 10;
  Renderer* const renderer = Renderer::Get();
  if (renderer && texture == 0 && !making.valid() && owner.CountBytes() > smallSize)
    making = renderer->MakeTextureSoon({owner.m_width, owner.m_height}, owner.m_format, owner.CountLevels(),
                                       owner.m_options.filter);
  return IsMade();
}

void Texture::Upload::TakePlace(const Texture& owner)
{
  Renderer* const renderer = Renderer::Get();
  const int count = owner.CountLevels();
  const TextureFilter filter = owner.m_options.filter;
  const bool isDrawnInto = owner.m_options.keepPixels && !owner.m_pixels;
  texture = making.valid()              ? making.get()
            : isDrawnInto && count == 1 ? loosetextures::Take({owner.m_width, owner.m_height}, filter)
                                        : 0;
  if (texture != 0)
    renderer->SetFilter(texture, count, filter);  // the filter may have changed since the texture was created
  else  // no texture was created in advance, or the graphics thread has failed
    texture = renderer->MakeTexture({owner.m_width, owner.m_height}, owner.m_format, count, filter);
}

// Uploads changed blocks, joining neighbours in a row. Returns false if the budget in bytes is used up before
// all blocks are uploaded.
bool Texture::Send(int& budget)
{
  Renderer* const renderer = Renderer::Get();
  if (renderer && m_upload->texture == 0) {
    if (!m_upload->making.valid())
      budget -= int(CountBytes());  // the driver clears the memory of a new texture, which also takes time
    m_upload->TakePlace(*this);
  }
  // Making the mip levels takes as long per pixel as uploading four bytes, in all formats.
  const bool makesLevels = CountLevels() > 1 && m_upload->levels.empty();
  const int pixelCost = BytesPerPixel(m_format) + (makesLevels ? 4 : 0);
  const int across = m_upload->blocksAcross;
  for (std::size_t first = 0; m_upload->changedBlocks > 0; ++first) {
    if (!m_upload->changed[first])
      continue;
    if (budget <= 0)
      return false;
    const int x = int(first) % across, y = int(first) / across;
    int end = x;
    for (; end < across && m_upload->changed[std::size_t(y) * across + end]; ++end) {
      m_upload->changed[std::size_t(y) * across + end] = false;
      --m_upload->changedBlocks;
    }
    const RectInt blocks{x * blockSize, y * blockSize, (end - x) * blockSize, blockSize};
    const RectInt box = blocks.Intersection({0, 0, m_width, m_height});
    SendBox(box);
    budget -= box.width * box.height * pixelCost;
  }
  m_upload->late = std::nullopt;
  if (std::exchange(m_upload->isMissed, false))
    DrawList::NoteChange();  // the next frame must be drawn anew, to show the texture
  m_upload->levels.clear();
  if (!m_options.keepPixels)
    m_pixels = nullptr;
  return true;
}

void Texture::SendBox(const RectInt& box)
{
  Renderer* const renderer = Renderer::Get();
  if (!m_pixels || !renderer)
    return;
  renderer->SendPixels(m_upload->texture, m_format, 0, box, m_pixels->At(box.x, box.y), m_width);
  figures.uploadedBytes += std::int64_t(box.width) * box.height * BytesPerPixel(m_format);
  SendLevels(box);
}

void Texture::SendLevels(const RectInt& box)
{
  static std::vector<std::uint8_t> buffers[2];
  PixelBox above{m_pixels->At(box.x, box.y), m_width, {box.width, box.height}};
  for (int level = 1; level < CountLevels(); ++level) {
    const RectInt whole{0, 0, std::max(1, m_width >> level), std::max(1, m_height >> level)};
    const int roundUp = (1 << level) - 1;
    const RectInt below = RectInt{box.x >> level, box.y >> level, (box.width + roundUp) >> level,
                                  (box.height + roundUp) >> level}
                              .Intersection(whole);
    if (below.IsEmpty())
      return;
    if (!m_upload->levels.empty()) {
      const Pixels& made = m_upload->levels[level - 1];
      Renderer::Get()->SendPixels(m_upload->texture, m_format, level, below, made.At(below.x, below.y),
                                  made.width);
      figures.uploadedBytes += std::int64_t(below.width) * below.height * BytesPerPixel(m_format);
      continue;
    }
    std::vector<std::uint8_t>& halved = buffers[level % 2];
    halved.resize(std::size_t(below.width) * below.height * BytesPerPixel(m_format));
    HalvePixels(m_format, above, halved.data(), {below.width, below.height});
    Renderer::Get()->SendPixels(m_upload->texture, m_format, level, below, halved.data(), below.width);
    figures.copiedBytes += std::int64_t(halved.size());
    figures.uploadedBytes += std::int64_t(halved.size());
    above = {halved.data(), below.width, {below.width, below.height}};
  }
}

}  // namespace engine
