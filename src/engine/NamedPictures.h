#pragma once

#include <set>
#include <string>

namespace engine {

// What a template or a skeleton shows: the atlases ("art/main") and textures that it names, together with the
// templates and animations in it. Its path has no ending. Any thread may ask.
std::set<std::string> FindNamedPictures(const std::string& path);

}  // namespace engine
