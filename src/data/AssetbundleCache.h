#pragma once

#include "data/DataCacheManager.h"
#include "engine/files/Bundle.h"

namespace vessa {

// The bundle of an animated picture, under the name of its file. Its frames are read straight from it; only a
// scene becomes known to everybody, by Resources::AddBundle.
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
