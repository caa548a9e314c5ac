#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "framework/SceneSingleton.h"
#include "packages/AssetPackage.h"
#include "packages/AssetPackageResponse.h"
#include "packages/PackageAssets.h"

namespace vessa {

// The packages that the game knows, by their keys, and the way to have them. What a package brings is then
// found like shipped files: sprites, templates, sounds and tables by their names, windows by their classes.
class GamePackageLoader : public SceneSingleton<GamePackageLoader> {
public:
  // Makes a package ready. Each call is answered once, in a later frame, unless its owner is gone by then.
  // While the server can't be reached, and the package was never here, the answer waits. After a failure the
  // next attempt does, ever longer, so whoever needs the package may ask again at once.
  void InitLoader(Ref<const Tracked> owner, const std::string& key, std::function<void(bool)> onFinish,
                  std::function<void(float)> onProgress = nullptr);
  static std::string GetRootFolder();  // of this platform's packages on the CDN
  // Where the package lies on the CDN; a new one is registered. A package that is ready stays as it is until
  // it has been released. False: a text is empty, or no path.
  bool UpdateConfig(const std::string& packageName, const std::string& assetUrl);

  // An asset of a package that is ready, by its type and name; see PackageAssets.h. Whoever holds it keeps
  // it; most use Game::ResourceManager, which does. Null: the package isn't ready, or has no such asset.
  template <class T>
  std::shared_ptr<T> LoadPackageAssetSync(const std::string& key, const std::string& assetName) const;
  // Unpacks beside the main thread. The answer comes once, in a later frame, unless the owner is gone by
  // then.
  template <class T>
  void LoadPackageAssetAsync(Ref<const Tracked> owner, const std::string& key, const std::string& assetName,
                             std::function<void(std::shared_ptr<T>)> onFinish);

  // What was loaded from it and nobody uses now is given back; it stays ready.
  void ReleaseAssetsWithPack(const std::string& key);
  // Its windows close, its files are no longer found, and nobody waits for it any more.
  void ReleasePack(const std::string& key, bool removeConifg = false);

  const AssetPackage* GetPackage(const std::string& key) const;  // null: it isn't ready
  // The package that has brought a file, by its path without an ending. Empty: it has shipped.
  std::string FindOwner(const std::string& path) const;

private:
  struct Caller {
    Ref<const Tracked> owner;
    std::function<void(bool)> onFinish;
    std::function<void(float)> onProgress;
  };

  void OnInit() override;
  void OnFrame() override;

  void StartLoading(const AssetPackageConfig& config);
  void StartRested();
  void OnLoaded(const std::string& name, AssetPackage::Outcome outcome);
  void OnProgress(const std::string& name, float progress);
  void Answer(const std::string& name, std::vector<Caller> callers);
  void Destroy(const std::string& name);
  void DeleteUnneeded();

  std::map<std::string, AssetPackageConfig> mPackageConfigDict;
  std::map<std::string, std::unique_ptr<AssetPackage>> m_packages;  // on their way or ready
  std::map<std::string, std::vector<Caller>> m_callers;
  std::vector<std::string> m_retryList;  // whose server could not be reached
  double m_lastCheckTime = 0;
  struct Rest {
    double seconds = 0, until = 0;  // of the game clock
  };
  std::map<std::string, Rest> m_rests;  // of packages that have failed

  REFLECT_FIELDS(GamePackageLoader)
};

template <class T>
std::shared_ptr<T> GamePackageLoader::LoadPackageAssetSync(const std::string& key,
                                                           const std::string& assetName) const
{
  const AssetPackage* const package = GetPackage(key);
  return package && !assetName.empty() ? PackageAssets::Make<T>(assetName, package) : nullptr;
}

template <class T>
void GamePackageLoader::LoadPackageAssetAsync(Ref<const Tracked> owner, const std::string& key,
                                              const std::string& assetName,
                                              std::function<void(std::shared_ptr<T>)> onFinish)
{
  const auto pictures =
      GetPackage(key) ? PackageAssets::GetPictures<T>(assetName) : std::vector<std::string>();
  Resources::Preload(pictures, std::move(owner), [this, key, assetName, onFinish = std::move(onFinish)] {
    onFinish(LoadPackageAssetSync<T>(key, assetName));
  });
}

}  // namespace vessa
