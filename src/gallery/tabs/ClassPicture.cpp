#include "gallery/tabs/ClassPicture.h"

#include <algorithm>
#include <cctype>

#include "engine/drawing/Resources.h"

namespace vessa {

std::shared_ptr<Sprite> FindClassPicture(const std::string& className, bool isPainted)
{
  std::string name = className;
  std::ranges::transform(name, name.begin(),
                         [](unsigned char c) { return c == ' ' ? '-' : char(std::tolower(c)); });
  return Resources::GetSprite("choice/" + name + (isPainted ? "" : "-line"));
}

}  // namespace vessa
