#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Routine.h"
#include "packages/PackageFiles.h"

namespace vessa {

// Name of a downloadable package, and its folder on the CDN.
struct AssetPackageConfig {
  std::string AssetPackageName;
  std::string AssetPath;  // path of the package's folder on the CDN

  static constexpr int kMaxDownloadAmount = 20;  // maximum number of simultaneous downloads
  static constexpr int kFaildTryAgain = 5;       // maximum number of attempts for each file

  std::string GetFullUrl() const;
};

// Downloads a package and opens its files. Downloaded bundles stay on the disk, so the next attempt fetches
// only missing ones. If the latest version can't be downloaded, opens the copy from an earlier run.
class AssetPackage : public Tracked {
public:
  enum class Outcome { Ready, Failed, NoServer };

  // onProgress gets the share of downloaded files. It isn't called if there is nothing to download.
  AssetPackage(AssetPackageConfig config, std::function<void(Outcome)> onDone,
               std::function<void(float)> onProgress);
  ~AssetPackage() override;

  const AssetPackageConfig& GetConfig() const { return m_config; }
  bool Uses(const std::string& md5) const;
  bool IsOpen() const { return !m_bundles.empty(); }
  // Paths have no file extension. Until the package is open, it has no assets.
  bool HasAsset(const std::string& path) const { return m_assets.contains(path); }
  std::vector<std::string> ListAssets(const std::string& folder) const;
  // Frees assets of this package that aren't used now.
  void ReleaseUnused() const;

private:
  using Bytes = std::shared_ptr<const std::string>;
  struct Wanted {
    std::string file;  // name with a query, so that no cache returns an older version
    std::int64_t sizeLimit = 0;
    std::function<bool(const std::string& bytes)> isRight;  // checks the content, on a background thread
    float longestSilence = 60;  // seconds without new data before the download fails
    int attempts = AssetPackageConfig::kFaildTryAgain;
  };

  Routine Load();
  Routine GetVersion(std::string version);
  Routine GetFiles();
  Routine FetchMissing(std::vector<PackageBundle> missing);
  Routine FetchBundle(PackageBundle bundle);
  // Downloads a file into *arrived, which stays null if all attempts fail or return wrong content.
  Routine Fetch(Wanted wanted, std::shared_ptr<Bytes> arrived);
  Routine OpenFiles();
  template <class Work>
  auto InBackground(Work work);
  void TellProgress();

  const AssetPackageConfig m_config;
  const std::function<void(Outcome)> m_onDone;
  const std::function<void(float)> m_onProgress;
  StoredPackage m_present;  // the version that is open or being loaded
  std::vector<std::shared_ptr<const Bundle>> m_bundles;
  std::set<std::string> m_assets;  // paths of all files, without file extension

  int m_running = 0;  // number of running downloads
  std::int64_t m_runningBytes = 0;
  int m_fetched = 0, m_missing = 0;  // number of downloaded bundles, and of all that must be downloaded
};

}  // namespace vessa
