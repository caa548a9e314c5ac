#pragma once

#include <compare>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "data/PicData.h"
#include "framework/SceneSingleton.h"

namespace engine {
class Bundle;
class Texture;
}  // namespace engine

namespace vessa {

struct ImageData;
class AssetbundleCache;

// Base class of cached objects. An entry is kept for a short time after its last use, because lists often
// request the same things again. An entry that was never used is kept.
class CacheEntry {
public:
  void Retain();
  void Release();
  int GetReferenceCount() const { return m_referenceCount; }
  void SetProtectedTime(float seconds);  // Keeps the entry at least for this time, unless memory runs low.

protected:
  explicit CacheEntry(float releaseDelay) : m_releaseDelay(releaseDelay) {}

private:
  friend class DataCacheManager;
  bool IsOver(bool force) const;

  const float m_releaseDelay;
  int m_referenceCount = 0;
  std::optional<double> m_unusedSince;
  double m_protectedUntil = 0;
};

// Key of a TextureCache. A picture can have several textures.
struct TextureKey {
  std::string picNameID;
  PicTextureType type = PicTextureType::NoPaint_Low;
  PicAspectType aspect = PicAspectType::Normal;

  auto operator<=>(const TextureKey&) const = default;
};

// Cache entry for a texture of a picture
class TextureCache : public CacheEntry {
public:
  TextureCache(TextureKey key, std::shared_ptr<Texture> texture);

  const TextureKey key;
  const std::shared_ptr<Texture> texture;
};

// Cache entry for a parsed picture file
class ImageDataCache : public CacheEntry {
public:
  ImageDataCache(std::string picNameID, std::shared_ptr<const ImageData> imageData)
      : CacheEntry(2), picNameID(std::move(picNameID)), imageData(std::move(imageData))
  {
  }

  const std::string picNameID;
  const std::shared_ptr<const ImageData> imageData;
};

// Shared pointers that keep a cache entry in use as long as any copy exists
using HeldTexture = std::shared_ptr<const TextureCache>;
using HeldImageData = std::shared_ptr<const ImageDataCache>;
using HeldAssetbundle = std::shared_ptr<const AssetbundleCache>;

template <class Entry>
std::shared_ptr<const Entry> Hold(std::shared_ptr<Entry> entry)
{
  if (!entry)
    return nullptr;
  entry->Retain();
  return {entry.get(), [entry](const Entry*) { entry->Release(); }};
}

// Cache of textures, picture files and bundles that are in use or were used a moment ago.
class DataCacheManager : public SceneSingleton<DataCacheManager> {
public:
  std::shared_ptr<TextureCache> GetTextureCache(const TextureKey& key) const;
  // Adds a texture and returns its entry. If the key already has an entry, returns that one, unless
  // replaceIfExist is true. Users of a replaced entry keep their texture. Returns null if "texture" is null.
  std::shared_ptr<TextureCache> CacheTexture(const TextureKey& key, std::shared_ptr<Texture> texture,
                                             bool replaceIfExist);
  void RemoveTextureCache(const TextureKey& key) { m_textures.erase(key); }
  void RemoveTextureCache(const std::string& picNameID);
  void ReleaseAllUnusedTextures();  // Removes unused textures at once, without the usual delay.

  std::shared_ptr<ImageDataCache> GetImageDataCache(const std::string& picNameID) const;
  std::shared_ptr<ImageDataCache> CacheImageData(const std::string& picNameID,
                                                 std::shared_ptr<const ImageData> imageData,
                                                 bool replaceIfExist);
  void RemoveImageDataCache(const std::string& picNameID) { m_imageDatas.erase(picNameID); }

  // Bundles are found by file name; upper and lower case don't matter. GetBundleCache() returns null if the
  // bundle isn't in the cache.
  std::shared_ptr<AssetbundleCache> GetBundleCache(const std::string& fileName) const;
  std::shared_ptr<AssetbundleCache> CacheBundle(const std::string& fileName,
                                                std::shared_ptr<const Bundle> bundle, bool replaceIfExist);

protected:
  void OnInit() override;

private:
  static Routine DropUnused(DataCacheManager* self);
  std::int64_t CountTextureBytes() const;

  std::map<TextureKey, std::shared_ptr<TextureCache>> m_textures;
  std::map<std::string, std::shared_ptr<ImageDataCache>> m_imageDatas;
  std::map<std::string, std::shared_ptr<AssetbundleCache>> m_bundles;
};

}  // namespace vessa
