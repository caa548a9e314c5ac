#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <typeindex>

#include "framework/SceneSingleton.h"
#include "packages/GamePackageLoader.h"

namespace vessa {

// Identifies an asset by its path and package.
struct ResourceVertifyInfo {
  std::string path;
  std::string gamePackage;

  auto operator<=>(const ResourceVertifyInfo&) const = default;
};

namespace Game {

// Loads assets of packages and shipped files by type and name (see PackageAssets.h):
//
//   manager.LoadSync<Sprite>("zephyr/cloud", "ZephTest");
//   manager.LoadAsync<Template>(this, "ZephTestWindow", "ZephTest", [](const auto& loaded) { ... });
//
// Assets of packages stay in memory until they are released. Assets that are on the screen at that time are
// kept until they disappear.
class ResourceManager : public SceneSingleton<ResourceManager> {
public:
  static constexpr char DefaultPackage[] = "DefaultPackage";  // package name that stands for shipped files

  // Returns null if the package isn't loaded or has no such asset.
  template <class T>
  std::shared_ptr<T> LoadSync(const std::string& path, const std::string& gamePackage);
  // Like LoadSync(), but decodes pictures on a background thread first, so that the first copy of a template
  // doesn't delay a frame. onFinish is called once, in a later frame, unless the owner is null or destroyed.
  template <class T>
  void LoadAsync(Ref<const Tracked> owner, const std::string& path, const std::string& gamePackage,
                 std::function<void(std::shared_ptr<T>)> onFinish);
  template <class T>
  std::shared_ptr<T> LoadSync_Res(const std::string& path)
  {
    return path.empty() ? nullptr : PackageAssets::Make<T>(path, nullptr);
  }

  void Release_Ab_Asset(const std::string& path, const std::string& gamePackage);
  // Releases all assets of a package. destroyPackage: also unloads the package itself.
  void Release_Ab_Package(const std::string& packageName, bool destroyPackage = false,
                          bool removeConfig = false);

private:
  using Key = std::pair<ResourceVertifyInfo, std::type_index>;

  void OnInit() override {}

  std::map<Key, std::shared_ptr<const void>> m_assetsDataCacheDic;

  REFLECT_FIELDS(ResourceManager)
};

template <class T>
std::shared_ptr<T> ResourceManager::LoadSync(const std::string& path, const std::string& gamePackage)
{
  if (gamePackage == DefaultPackage)
    return LoadSync_Res<T>(path);
  const Key key{{path, gamePackage}, typeid(T)};
  if (const auto held = m_assetsDataCacheDic.find(key); held != m_assetsDataCacheDic.end())
    return std::static_pointer_cast<T>(std::const_pointer_cast<void>(held->second));
  GamePackageLoader* const loader = GamePackageLoader::Instance();
  const auto asset = loader ? loader->LoadPackageAssetSync<T>(gamePackage, path) : nullptr;
  if (asset)
    m_assetsDataCacheDic[key] = asset;
  return asset;
}

template <class T>
void ResourceManager::LoadAsync(Ref<const Tracked> owner, const std::string& path,
                                const std::string& gamePackage,
                                std::function<void(std::shared_ptr<T>)> onFinish)
{
  GamePackageLoader* const loader = GamePackageLoader::Instance();
  const bool isThere = gamePackage == DefaultPackage || (loader && loader->GetPackage(gamePackage));
  Resources::Preload(isThere ? PackageAssets::GetPictures<T>(path) : std::vector<std::string>(),
                     std::move(owner), [this, path, gamePackage, onFinish = std::move(onFinish)] {
                       onFinish(LoadSync<T>(path, gamePackage));
                     });
}

}  // namespace Game

}  // namespace vessa
