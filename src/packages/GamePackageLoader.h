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

// Loads packages of assets from the server, by their keys. The assets of a loaded package are then found like
// shipped files: sprites, templates, sounds and tables by name, windows by class name.
class GamePackageLoader : public SceneSingleton<GamePackageLoader> {
public:
  // Loads a package, then calls onFinish once, in a later frame, unless the owner is null or destroyed. If
  // the server can't be reached and no complete copy is on the disk, that happens only when the server is
  // back. After a failure, the next attempt starts after a pause, which gets longer each time. So callers may
  // request the package again at once.
  void InitLoader(Ref<const Tracked> owner, const std::string& key, std::function<void(bool)> onFinish,
                  std::function<void(float)> onProgress = nullptr);
  static std::string GetRootFolder();  // folder of this platform's packages on the CDN
  // Sets where the package is on the CDN, or registers a new package. A loaded package stays unchanged until
  // it is released. Returns false if a text is empty or isn't a valid path.
  bool UpdateConfig(const std::string& packageName, const std::string& assetUrl);

  // Returns an asset of a loaded package by type and name; see PackageAssets.h. The asset may be freed when
  // no caller holds it, so most callers use Game::ResourceManager, which keeps it. Returns null if the
  // package isn't loaded or has no such asset.
  template <class T>
  std::shared_ptr<T> LoadPackageAssetSync(const std::string& key, const std::string& assetName) const;
  // Like LoadPackageAssetSync(), but decodes pictures on a background thread first. onFinish is called once,
  // in a later frame, unless the owner is null or destroyed.
  template <class T>
  void LoadPackageAssetAsync(Ref<const Tracked> owner, const std::string& key, const std::string& assetName,
                             std::function<void(std::shared_ptr<T>)> onFinish);

  // Frees assets of the package that aren't used now. The package stays loaded.
  void ReleaseAssetsWithPack(const std::string& key);
  // Closes the package's windows and unloads its files. Pending calls of InitLoader() fail.
  void ReleasePack(const std::string& key, bool removeConifg = false);

  const AssetPackage* GetPackage(const std::string& key) const;  // null if the package isn't loaded
  // Returns the name of the loaded package that contains a file, or "" if none does, as for shipped files.
  // "path" has no file extension.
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
  std::map<std::string, std::unique_ptr<AssetPackage>> m_packages;  // packages that are loading or loaded
  std::map<std::string, std::vector<Caller>> m_callers;
  std::vector<std::string> m_retryList;  // packages whose server couldn't be reached
  double m_lastCheckTime = 0;
  struct Rest {
    double seconds = 0, until = 0;  // length of the pause in seconds, and game time at which it ends
  };
  std::map<std::string, Rest> m_rests;  // pauses after failed downloads, by package name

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
