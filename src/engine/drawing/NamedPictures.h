#pragma once

#include <set>
#include <string>
#include <vector>

namespace engine {

struct NamedFiles {
  std::set<std::string> pictures;      // atlases ("art/main") and textures
  std::vector<std::string> templates;  // itself the last; each comes after those that it contains
};
// What a template or a skeleton shows, together with the templates and animations in it. Its path has no
// ending. Any thread may ask.
NamedFiles FindNamedFiles(const std::string& path);

}  // namespace engine
