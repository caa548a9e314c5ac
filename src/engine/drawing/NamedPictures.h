#pragma once

#include <set>
#include <string>
#include <vector>

namespace engine {

// Result of FindNamedFiles().
struct NamedFiles {
  std::set<std::string> pictures;  // paths of atlases, such as "art/main", and of textures
  // The requested template is the last. Most nested templates stand before those that contain them.
  std::vector<std::string> templates;
};
// Lists the pictures and templates that a template or skeleton needs, including those of nested templates.
// The path has no file extension. Can be called on any thread.
NamedFiles FindNamedFiles(const std::string& path);

}  // namespace engine
