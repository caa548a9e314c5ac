#pragma once

#include "engine/files/Bundle.h"
#include "loading/DataCacheManager.h"

namespace vessa {

// Cache entry for the bundle of an animated picture, named after its file. Animation frames are read directly
// from the bundle. Only bundles with a scene are registered with Resources::AddBundle.
class AssetbundleCache : public CacheEntry {
public:
  AssetbundleCache(std::string fileName, std::shared_ptr<const Bundle> bundle)
      : CacheEntry(2), fileName(std::move(fileName)), bundle(std::move(bundle))
  {
  }

  const std::string fileName;
  const std::shared_ptr<const Bundle> bundle;
};

}  // namespace vessa
