#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files/Bundle.h"
#include "packages/PackageManifest.h"

namespace vessa {

// A version of a package that is on the disk or being downloaded.
struct StoredPackage {
  std::string path;  // path of the package's folder on the CDN
  std::string version;
  PackageManifest manifest;
};
REFLECT(StoredPackage, path, version, manifest)

// Packages on the disk: a folder with the bundles of all packages, named by their MD5, and one file for each
// complete package. Thread-safe.
namespace PackageFiles {

// Returns the complete copy on the disk, or nullopt if there is none. "path" is the package's folder on the
// CDN; copies from other folders don't count.
std::optional<StoredPackage> ReadStored(const std::string& name, const std::string& path);
void Store(const std::string& name, const StoredPackage& package);
// Records a package whose download has begun. Its bundles are then kept, even if the download is interrupted.
void Announce(const std::string& name, const StoredPackage& package);

// IsVersion() and ReadManifest() check what the server has sent. ReadManifest() returns nullopt if the
// manifest is invalid.
bool IsVersion(std::string_view text);
std::optional<PackageManifest> ReadManifest(const std::string& json);

std::string GetBundlePath(const std::string& md5);
std::vector<PackageBundle> FindMissing(const PackageManifest& manifest);
// Returns an empty list if a bundle is missing or damaged. Damaged bundles are deleted.
std::vector<std::shared_ptr<const Bundle>> Open(const PackageManifest& manifest);
// Returns the MD5s of bundles that no package needs any more.
std::vector<std::string> FindUnneeded();

}  // namespace PackageFiles

}  // namespace vessa
