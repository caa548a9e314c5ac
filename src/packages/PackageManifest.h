#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// A bundle of a package, as the package's manifest lists it.
struct PackageBundle {
  std::string name;  // name of the file on the server
  std::int64_t size = 0;
  std::string md5;  // 32 hexadecimal digits; also the file's name on the device

  bool operator==(const PackageBundle&) const = default;
};
REFLECT(PackageBundle, name, size, md5)

// What a package consists of. On the server its folder holds:
//
//   version         the manifest's MD5
//   manifest.json
//   *.aba           the bundles
struct PackageManifest {
  std::vector<PackageBundle> bundles;
};
REFLECT(PackageManifest, bundles)

}  // namespace vessa
