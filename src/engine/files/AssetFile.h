#pragma once

#include <memory>
#include <optional>
#include <string>

namespace engine {

class Bundle;

// A file that ships with the game or lies in a bundle. It can be read even if the bundle has been removed
// meanwhile.
struct AssetFile {
  // path inside the bundle, or on the disk if there is no bundle; empty: the file doesn't exist
  std::string path;
  std::shared_ptr<const Bundle> bundle;  // null for a file that ships with the game

  static AssetFile Find(const std::string& path);  // path: below assets/, with the file extension
  explicit operator bool() const { return !path.empty(); }
  std::size_t GetSize() const;
  std::optional<std::string> Read() const;
  std::string ReadStart(std::size_t size) const;  // returns the first bytes of the file, at most "size"
};

}  // namespace engine
