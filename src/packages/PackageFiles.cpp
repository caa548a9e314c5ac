#include "packages/PackageFiles.h"

#include <algorithm>
#include <set>

#include "engine/base/Json.h"
#include "engine/files/Files.h"

namespace vessa {

static constexpr std::int64_t largestBundle = 50'000'000;
static const std::string storedFolder = "Packages", announcedFolder = "PackagesToCome";
static const std::string storedEnding = ".json";
static const std::string bundleFolder = "PackageBundles", bundleEnding = ".aba";

static std::string GetPath(const std::string& folder, const std::string& name)
{
  return folder + "/" + SafeName(name) + storedEnding;
}

std::optional<StoredPackage> PackageFiles::ReadStored(const std::string& name, const std::string& path)
{
  StoredPackage package;
  const bool isThere = FromJson(Files::Read(GetPath(storedFolder, name)), package);
  return isThere && package.path == path ? std::optional(std::move(package)) : std::nullopt;
}

void PackageFiles::Store(const std::string& name, const StoredPackage& package)
{
  Files::Save(GetPath(storedFolder, name), ToJson(package));
  Files::Delete(GetPath(announcedFolder, name));
}

void PackageFiles::Announce(const std::string& name, const StoredPackage& package)
{
  Files::Save(GetPath(announcedFolder, name), ToJson(package));
}

bool PackageFiles::IsVersion(std::string_view text)
{
  return text.size() == 32 && text.find_first_not_of("0123456789abcdef") == text.npos;
}

std::optional<PackageManifest> PackageFiles::ReadManifest(const std::string& json)
{
  PackageManifest manifest;
  if (!FromJson(json, manifest) || manifest.bundles.empty())
    return {};
  const bool isGood = std::ranges::all_of(manifest.bundles, [](const PackageBundle& bundle) {
    return !SafeName(bundle.name).empty() && IsVersion(bundle.md5) && bundle.size > 0 &&
           bundle.size <= largestBundle;
  });
  return isGood ? std::optional(std::move(manifest)) : std::nullopt;
}

std::string PackageFiles::GetBundlePath(const std::string& md5)
{
  return bundleFolder + "/" + SafeName(md5) + bundleEnding;
}

std::vector<PackageBundle> PackageFiles::FindMissing(const PackageManifest& manifest)
{
  std::vector<PackageBundle> missing;
  for (const PackageBundle& bundle : manifest.bundles) {
    const bool isListed = std::ranges::find(missing, bundle.md5, &PackageBundle::md5) != missing.end();
    if (!isListed && Files::GetSize(GetBundlePath(bundle.md5)) != bundle.size)
      missing.push_back(bundle);
  }
  return missing;
}

std::vector<std::shared_ptr<const Bundle>> PackageFiles::Open(const PackageManifest& manifest)
{
  std::vector<std::shared_ptr<const Bundle>> bundles;
  for (const PackageBundle& bundle : manifest.bundles) {
    const std::string path = GetBundlePath(bundle.md5);
    // The bundles don't stay open, because a package can have a thousand of them and the number of open files
    // is limited.
    bundles.push_back(Bundle::Open(path, Files::OpenEachTime(path)));
  }
  return std::ranges::count(bundles, nullptr) == 0 ? bundles : decltype(bundles)();
}

std::vector<std::string> PackageFiles::FindUnneeded()
{
  std::set<std::string> needed;
  for (const std::string& folder : {storedFolder, announcedFolder}) {
    for (const std::string& file : Files::List(folder, storedEnding)) {
      StoredPackage package;
      std::string json;
      if (Files::Read(folder + "/" + file, json) == Files::Found::Unreadable)
        return {};  // the unreadable package may need any of the bundles
      FromJson(json, package);
      for (const PackageBundle& bundle : package.manifest.bundles)
        needed.insert(bundle.md5);
    }
  }
  std::vector<std::string> unneeded;
  for (const std::string& file : Files::List(bundleFolder, bundleEnding)) {
    const std::string md5 = file.substr(0, file.size() - bundleEnding.size());
    if (!needed.contains(md5))
      unneeded.push_back(md5);
  }
  return unneeded;
}

}  // namespace vessa
