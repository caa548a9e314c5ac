#pragma once

#include <memory>
#include <optional>
#include <string>

namespace engine {

class Bundle;

// A file that ships with the game or lies in a bundle. It can be read even if the bundle has been removed
// since Find().
struct AssetFile {
  // Path inside the bundle, or on the disk if there is no bundle; empty: the file doesn't exist.
  std::string path;
  // Bundle that contains the file; null for a file that ships with the game.
  std::shared_ptr<const Bundle> bundle;

  // The path starts below assets/ and has the file extension, such as "tables/colors.json".
  static AssetFile Find(const std::string& path);
  explicit operator bool() const { return !path.empty(); }
  std::size_t GetSize() const;
  std::optional<std::string> Read() const;
  std::string ReadStart(std::size_t size) const;  // returns the first bytes of the file, at most "size"
};

}  // namespace engine
