#include "packages/ResourceManager.h"

namespace vessa::Game {

void ResourceManager::Release_Ab_Asset(const std::string& path, const std::string& gamePackage)
{
  const ResourceVertifyInfo info{path, gamePackage};
  std::erase_if(m_assetsDataCacheDic, [&](const auto& entry) { return entry.first.first == info; });
  GamePackageLoader* const loader = GamePackageLoader::Instance();
  if (const AssetPackage* const package = loader ? loader->GetPackage(gamePackage) : nullptr)
    package->ReleaseUnused();
}

void ResourceManager::Release_Ab_Package(const std::string& packageName, bool destroyPackage,
                                         bool removeConfig)
{
  GamePackageLoader* const loader = GamePackageLoader::Instance();
  if (packageName.empty() || !loader)
    return;
  std::erase_if(m_assetsDataCacheDic,
                [&](const auto& entry) { return entry.first.first.gamePackage == packageName; });
  loader->ReleaseAssetsWithPack(packageName);
  if (destroyPackage)
    loader->ReleasePack(packageName, removeConfig);
}

}  // namespace vessa::Game
