// make_manifest BUNDLE.aba... manifest.json version
// Writes the list of a package's bundles, manifest.json, and the list's checksum, version. The game downloads
// these two files first.

#include <filesystem>

#include "common/Maker.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "packages/PackageManifest.h"

static void MakeManifest(const std::vector<std::string>& arguments)
{
  vessa::PackageManifest manifest;
  for (std::size_t i = 0; i + 2 < arguments.size(); ++i) {
    const std::string bytes = maker::ReadFile(arguments[i]);
    manifest.bundles.push_back({std::filesystem::path(arguments[i]).filename(), std::int64_t(bytes.size()),
                                engine::Md5::Hex(bytes)});
  }
  const std::string text = engine::ToJson(manifest);
  maker::WriteFile(arguments[arguments.size() - 2], text);
  maker::WriteFile(arguments.back(), engine::Md5::Hex(text));
}

int main(int count, char** arguments)
{
  return maker::Run("BUNDLE.aba... manifest.json version", 3, count, arguments, MakeManifest);
}
