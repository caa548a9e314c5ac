#pragma once

#include <memory>
#include <optional>
#include <string>

namespace engine {

class Bundle;

// A file of Resources where it was found: on the disk, or in a bundle, from which it can be read even when
// that has been removed meanwhile.
struct AssetFile {
  std::string path;                      // in the bundle, or else on the disk; empty: there is none
  std::shared_ptr<const Bundle> bundle;  // null: it ships with the game

  static AssetFile Find(const std::string& path);  // below assets/, with the ending
  explicit operator bool() const { return !path.empty(); }
  std::size_t GetSize() const;
  std::optional<std::string> Read() const;
  std::string ReadStart(std::size_t size) const;  // its first bytes; fewer where there are no more
};

}  // namespace engine
