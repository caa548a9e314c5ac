#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Routine.h"
#include "packages/PackageFiles.h"

namespace vessa {

struct AssetPackageConfig {
  std::string AssetPackageName;
  std::string AssetPath;  // of its folder on the CDN

  static constexpr int kMaxDownloadAmount = 20;  // files at the same time
  static constexpr int kFaildTryAgain = 5;       // attempts for each

  std::string GetFullUrl() const;
};

// A package on its way here, and then with its files open. Bundles that have arrived stay on the disk, so the
// next try fetches only what is missing. Where the server has nothing whole to give, the complete copy of an
// earlier run opens.
class AssetPackage : public Tracked {
public:
  enum class Outcome { Ready, Failed, NoServer };

  // The progress counts files, and is told only where there are any to fetch.
  AssetPackage(AssetPackageConfig config, std::function<void(Outcome)> onDone,
               std::function<void(float)> onProgress);
  ~AssetPackage() override;

  const AssetPackageConfig& GetConfig() const { return m_config; }
  bool Uses(const std::string& md5) const;
  bool IsOpen() const { return !m_bundles.empty(); }
  // Paths without endings, once it is open.
  bool HasAsset(const std::string& path) const { return m_assets.contains(path); }
  std::vector<std::string> ListAssets(const std::string& folder) const;
  // Lets go of what was made from its files and nobody uses now.
  void ReleaseUnused() const;

private:
  using Bytes = std::shared_ptr<const std::string>;
  struct Wanted {
    std::string file;  // with a query that no cache on the way knows from an older version
    std::int64_t sizeLimit = 0;
    std::function<bool(const std::string& bytes)> isRight;  // asked beside the main thread
    float longestSilence = 60;                              // seconds
    int attempts = AssetPackageConfig::kFaildTryAgain;
  };

  Routine Load();
  Routine GetVersion(std::string version);
  Routine GetFiles();
  Routine FetchMissing(std::vector<PackageBundle> missing);
  Routine FetchBundle(PackageBundle bundle);
  // What arrives stays null when each attempt has failed or brought something else.
  Routine Fetch(Wanted wanted, std::shared_ptr<Bytes> arrived);
  Routine OpenFiles();
  template <class Work>
  auto InBackground(Work work);
  void TellProgress();

  const AssetPackageConfig m_config;
  const std::function<void(Outcome)> m_onDone;
  const std::function<void(float)> m_onProgress;
  StoredPackage m_present;  // what it is or becomes
  std::vector<std::shared_ptr<const Bundle>> m_bundles;
  std::set<std::string> m_assets;  // their files without endings

  int m_running = 0;  // downloads
  std::int64_t m_runningBytes = 0;
  int m_fetched = 0, m_missing = 0;  // bundles
};

}  // namespace vessa
