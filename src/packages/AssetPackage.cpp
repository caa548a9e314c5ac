#include "packages/AssetPackage.h"

#include <algorithm>

#include "engine/app/Device.h"
#include "engine/base/Clock.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "net/NetLoader.h"

namespace vessa {

static constexpr std::int64_t largestManifest = 1'000'000;
// Limit for the total size of running downloads in bytes, to save memory. A larger bundle is downloaded
// alone.
static constexpr std::int64_t mostRunningBytes = 30'000'000;
// Timeout in seconds for requesting the latest version if a complete copy is on the disk. It is short, so
// that the copy is opened soon.
static constexpr float patienceWithCopy = 5;

// Returns a text that makes an address unique, so that neither a cache nor the game's own list of missing
// files answers the request.
static std::string GetStamp()
{
  return std::to_string(std::int64_t(Clock::DeviceTime() * 1000));
}

static NetUrl GetUrl(const AssetPackageConfig& config, const std::string& file)
{
  return NetUrl::OnCdn("/" + config.AssetPath + (file.empty() ? "" : "/") + file);
}

std::string AssetPackageConfig::GetFullUrl() const
{
  return GetUrl(*this, "").GetCurrentUrl();
}

AssetPackage::AssetPackage(AssetPackageConfig config, std::function<void(Outcome)> onDone,
                           std::function<void(float)> onProgress)
    : m_config(std::move(config)), m_onDone(std::move(onDone)), m_onProgress(std::move(onProgress))
{
  Load().Start(this);
}

AssetPackage::~AssetPackage()
{
  for (const auto& bundle : m_bundles)
    Resources::RemoveBundle(bundle);
}

bool AssetPackage::Uses(const std::string& md5) const
{
  return std::ranges::find(m_present.manifest.bundles, md5, &PackageBundle::md5) !=
         m_present.manifest.bundles.end();
}

std::vector<std::string> AssetPackage::ListAssets(const std::string& folder) const
{
  std::vector<std::string> paths;
  for (auto path = m_assets.lower_bound(folder); path != m_assets.end() && path->starts_with(folder); ++path)
    paths.push_back(*path);
  return paths;
}

void AssetPackage::ReleaseUnused() const
{
  Resources::ReleaseUnused(m_bundles);
}

// Runs the work on a background thread. The returned optional is empty until the work is done.
template <class Work>
auto AssetPackage::InBackground(Work work)
{
  using Made = decltype(work());
  const auto made = std::make_shared<std::optional<Made>>();
  Pool::Run(this, std::move(work), [made](Made result) { *made = std::move(result); });
  return made;
}

Routine AssetPackage::Load()
{
  const auto stored = InBackground(
      [config = m_config] { return PackageFiles::ReadStored(config.AssetPackageName, config.AssetPath); });
  co_yield Until{[&] { return stored->has_value(); }};
  const std::optional<StoredPackage> old = **stored;

  // If the download fails, asks for the latest version again, up to two times, because the server may have a
  // new one by now.
  std::string version;
  for (int round = 0; round < 3 && !IsOpen(); ++round) {
    const auto answer = std::make_shared<Bytes>();
    Wanted wanted{"version?" + GetStamp(), 100, &PackageFiles::IsVersion};
    if (old) {
      wanted.longestSilence = patienceWithCopy;
      wanted.attempts = 2;
    }
    const Routine ask = Fetch(wanted, answer);
    co_yield ask;
    if (!*answer || **answer == version)
      break;
    version = **answer;
    if (old && old->version == version)
      m_present = *old;
    const Routine get = GetVersion(version);
    co_yield get;
  }
  if (!IsOpen() && old) {
    m_present = *old;
    const Routine open = OpenFiles();
    co_yield open;
  }
  const Outcome outcome = IsOpen() ? Outcome::Ready : version.empty() ? Outcome::NoServer : Outcome::Failed;
  PostToMain(this, [onDone = m_onDone, outcome] { onDone(outcome); });
}

Routine AssetPackage::GetVersion(std::string version)
{
  if (m_present.version != version) {
    const auto answer = std::make_shared<Bytes>();
    const Wanted wanted{"manifest.json?" + version, largestManifest,
                        [version](const std::string& bytes) { return Md5::Hex(bytes) == version; }};
    const Routine fetch = Fetch(wanted, answer);
    co_yield fetch;
    if (!*answer)
      co_return;
    const auto manifest = InBackground([json = *answer] { return PackageFiles::ReadManifest(*json); });
    co_yield Until{[&] { return manifest->has_value(); }};
    if (!**manifest)
      co_return;
    m_present = {m_config.AssetPath, version, std::move(***manifest)};
    PackageFiles::Announce(m_config.AssetPackageName, m_present);
  }
  m_fetched = m_missing = 0;
  // Bundles that turn out to be damaged are downloaded once more.
  for (int round = 0; round < 2 && !IsOpen() && m_fetched == m_missing; ++round) {
    const Routine get = GetFiles();
    co_yield get;
  }
  if (IsOpen())
    PackageFiles::Store(m_config.AssetPackageName, m_present);
}

Routine AssetPackage::GetFiles()
{
  const auto missing =
      InBackground([manifest = m_present.manifest] { return PackageFiles::FindMissing(manifest); });
  co_yield Until{[&] { return missing->has_value(); }};
  if (!(*missing)->empty()) {
    const Routine fetch = FetchMissing(**missing);
    co_yield fetch;
  }
  if (m_fetched == m_missing) {
    const Routine open = OpenFiles();
    co_yield open;
  }
}

Routine AssetPackage::FetchMissing(std::vector<PackageBundle> missing)
{
  m_fetched = 0;
  m_missing = int(missing.size());
  std::int64_t size = 0;
  for (const PackageBundle& bundle : missing)
    size += bundle.size;
  if (const std::int64_t room = Device::FreeStorage(); room >= 0 && room < size) {
    Log::Warning("The disk has too little space for the package " + m_config.AssetPackageName);
    co_return;
  }
  TellProgress();
  for (const PackageBundle& bundle : missing) {
    co_yield Until{[&] {
      return m_running == 0 || (m_running < AssetPackageConfig::kMaxDownloadAmount &&
                                m_runningBytes + bundle.size <= mostRunningBytes);
    }};
    FetchBundle(bundle).Start(this);
  }
  co_yield Until{[&] { return m_running == 0; }};
}

Routine AssetPackage::FetchBundle(PackageBundle bundle)
{
  ++m_running;
  m_runningBytes += bundle.size;
  const auto bytes = std::make_shared<Bytes>();
  const Wanted wanted{bundle.name + "?" + bundle.md5, bundle.size,
                      [md5 = bundle.md5](const std::string& bytes) { return Md5::Hex(bytes) == md5; }};
  const Routine fetch = Fetch(wanted, bytes);
  co_yield fetch;
  if (*bytes) {
    const auto isStored = std::make_shared<std::optional<bool>>();
    Files::Save(
        this, PackageFiles::GetBundlePath(bundle.md5), [bytes = *bytes] { return *bytes; },
        Files::Previous::Drop, [isStored](bool result) { *isStored = result; });
    co_yield Until{[&] { return isStored->has_value(); }};
    m_fetched += **isStored;
    TellProgress();
  }
  --m_running;
  m_runningBytes -= bundle.size;
}

Routine AssetPackage::Fetch(Wanted wanted, std::shared_ptr<Bytes> arrived)
{
  NetUrl url = GetUrl(m_config, wanted.file);
  for (int attempt = 0; attempt < wanted.attempts && !*arrived; ++attempt) {
    const auto answer = std::make_shared<std::optional<Bytes>>();
    NetLoader::Load({.url = url,
                     .priority = LoadPriority::Immediate,
                     .timeoutInfo = NetLoadTimeoutInfo::FromLastReceiveTime(wanted.longestSilence),
                     .canRetry = false,
                     .canAbort = false,
                     .sizeLimit = wanted.sizeLimit},
                    {.owner = this, .onFinish = [answer](const NetLoadRequest& request, int, int) {
                       *answer = request.error.empty() ? request.bytes : nullptr;
                     }});
    co_yield Until{[&] { return answer->has_value(); }};
    const Bytes bytes = **answer;
    if (bytes) {
      const auto isRight = InBackground([bytes, check = wanted.isRight] { return check(*bytes); });
      co_yield Until{[&] { return isRight->has_value(); }};
      if (**isRight)
        *arrived = bytes;
      else
        Log::Warning("The server's file " + wanted.file + " is damaged or has other content than expected");
    }
    url = GetUrl(m_config, wanted.file + "&" + GetStamp());
    for (int host = 0; host <= attempt; ++host)
      url.ChangeCDN();
  }
}

// Posted as a separate call, because the callback may destroy this package.
void AssetPackage::TellProgress()
{
  PostToMain(this, [onProgress = m_onProgress, share = float(m_fetched) / m_missing] { onProgress(share); });
}

Routine AssetPackage::OpenFiles()
{
  const auto bundles = InBackground([manifest = m_present.manifest] { return PackageFiles::Open(manifest); });
  co_yield Until{[&] { return bundles->has_value(); }};
  m_bundles = std::move(**bundles);
  for (const auto& bundle : m_bundles) {
    for (const std::string& file : bundle->ListFiles())
      m_assets.insert(file.substr(0, file.rfind('.')));
    Resources::AddBundle(bundle);
  }
}

}  // namespace vessa
