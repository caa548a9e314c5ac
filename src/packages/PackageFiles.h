#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files/Bundle.h"
#include "packages/PackageManifest.h"

namespace vessa {

// A package all of whose files have been here.
struct StoredPackage {
  std::string path;  // of its folder on the CDN
  std::string version;
  PackageManifest manifest;
};
REFLECT(StoredPackage, path, version, manifest)

// The packages on the disk: bundles of all of them in one folder, called by their MD5, and a file for each
// package that is complete. Any thread may call.
namespace PackageFiles {

// Nothing: there is no complete copy of what lies there on the CDN.
std::optional<StoredPackage> ReadStored(const std::string& name, const std::string& path);
void Store(const std::string& name, const StoredPackage& package);
// It is on its way: what has arrived of it is needed, also when that ends before the last file is here.
void Announce(const std::string& name, const StoredPackage& package);

// What the server sends, as far as it can be one of ours.
bool IsVersion(std::string_view text);
std::optional<PackageManifest> ReadManifest(const std::string& json);

std::string GetBundlePath(const std::string& md5);
std::vector<PackageBundle> FindMissing(const PackageManifest& manifest);
// Nothing: one is missing or damaged. Those that are damaged are deleted.
std::vector<std::shared_ptr<const Bundle>> Open(const PackageManifest& manifest);
// MD5s of bundles that no package names any more.
std::vector<std::string> FindUnneeded();

}  // namespace PackageFiles

}  // namespace vessa
