#include "loading/DataCacheManager.h"

#include <algorithm>
#include <cctype>

#include "engine/base/Clock.h"
#include "engine/drawing/Texture.h"
#include "loading/AssetbundleCache.h"

namespace vessa {

static constexpr std::int64_t mostTextureBytes = 256 << 20;

void CacheEntry::Retain()
{
  ++m_referenceCount;
  m_unusedSince.reset();
}

void CacheEntry::Release()
{
  if (m_referenceCount > 0)
    --m_referenceCount;
  if (m_referenceCount == 0 && !m_unusedSince)
    m_unusedSince = Clock::GameTime();
}

void CacheEntry::SetProtectedTime(float seconds)
{
  m_protectedUntil = Clock::GameTime() + seconds;
}

bool CacheEntry::IsOver(bool force) const
{
  const double now = Clock::GameTime();
  return m_unusedSince && (force || (now >= m_protectedUntil && now - *m_unusedSince > m_releaseDelay));
}

static float GetReleaseDelay(PicTextureType type)
{
  switch (type) {
    case PicTextureType::NoPaint_Middle:
      return 1;
    case PicTextureType::NoPaint_High:
    case PicTextureType::Paint_High:
      return 0.5f;
    default:
      return 1.5f;
  }
}

TextureCache::TextureCache(TextureKey key, std::shared_ptr<Texture> texture)
    : CacheEntry(GetReleaseDelay(key.type)), key(std::move(key)), texture(std::move(texture))
{
}

void DataCacheManager::OnInit()
{
  Subscribe(Application::onLowMemory, &DataCacheManager::ReleaseAllUnusedTextures);
  Run(DropUnused(this));
}

Routine DataCacheManager::DropUnused(DataCacheManager* self)
{
  const auto isOver = [](const auto& entry) { return entry.second->IsOver(false); };
  for (;;) {
    co_yield Seconds{0.5};
    std::erase_if(self->m_textures, isOver);
    std::erase_if(self->m_imageDatas, isOver);
    std::erase_if(self->m_bundles, isOver);
  }
}

template <class Map, class Key>
static typename Map::mapped_type FindIn(const Map& entries, const Key& key)
{
  const auto found = entries.find(key);
  return found == entries.end() ? nullptr : found->second;
}

std::shared_ptr<TextureCache> DataCacheManager::GetTextureCache(const TextureKey& key) const
{
  return FindIn(m_textures, key);
}

std::shared_ptr<TextureCache> DataCacheManager::CacheTexture(const TextureKey& key,
                                                             std::shared_ptr<Texture> texture,
                                                             bool replaceIfExist)
{
  if (key.picNameID.empty() || !texture)
    return nullptr;
  const auto known = GetTextureCache(key);
  if (known && (!replaceIfExist || known->texture == texture))
    return known;
  const auto entry = std::make_shared<TextureCache>(key, std::move(texture));
  m_textures[key] = entry;
  if (CountTextureBytes() > mostTextureBytes)
    ReleaseAllUnusedTextures();
  return entry;
}

std::int64_t DataCacheManager::CountTextureBytes() const
{
  std::int64_t bytes = 0;
  for (const auto& [key, entry] : m_textures) {
    const Texture& texture = *entry->texture;
    bytes += std::int64_t(texture.GetWidth()) * texture.GetHeight() * BytesPerPixel(texture.GetFormat());
  }
  return bytes;
}

void DataCacheManager::RemoveTextureCache(const std::string& picNameID)
{
  std::erase_if(m_textures, [&](const auto& entry) { return entry.first.picNameID == picNameID; });
}

void DataCacheManager::ReleaseAllUnusedTextures()
{
  std::erase_if(m_textures, [](const auto& entry) { return entry.second->IsOver(true); });
}

std::shared_ptr<ImageDataCache> DataCacheManager::GetImageDataCache(const std::string& picNameID) const
{
  return FindIn(m_imageDatas, picNameID);
}

std::shared_ptr<ImageDataCache> DataCacheManager::CacheImageData(const std::string& picNameID,
                                                                 std::shared_ptr<const ImageData> imageData,
                                                                 bool replaceIfExist)
{
  if (picNameID.empty() || !imageData)
    return nullptr;
  const auto known = GetImageDataCache(picNameID);
  if (known && (!replaceIfExist || known->imageData == imageData))
    return known;
  return m_imageDatas[picNameID] = std::make_shared<ImageDataCache>(picNameID, std::move(imageData));
}

static std::string ToLower(std::string name)
{
  std::ranges::transform(name, name.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
  return name;
}

std::shared_ptr<AssetbundleCache> DataCacheManager::GetBundleCache(const std::string& fileName) const
{
  return FindIn(m_bundles, ToLower(fileName));
}

std::shared_ptr<AssetbundleCache> DataCacheManager::CacheBundle(const std::string& fileName,
                                                                std::shared_ptr<const Bundle> bundle,
                                                                bool replaceIfExist)
{
  if (fileName.empty() || !bundle)
    return nullptr;
  const auto known = GetBundleCache(fileName);
  if (known && (!replaceIfExist || known->bundle == bundle))
    return known;
  return m_bundles[ToLower(fileName)] = std::make_shared<AssetbundleCache>(fileName, std::move(bundle));
}

}  // namespace vessa
