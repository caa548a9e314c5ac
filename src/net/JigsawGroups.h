#pragma once

#include <map>

#include "data/PicData.h"
#include "framework/Engine.h"

namespace vessa {

// Groups of pictures that form one large picture together.
class JigsawGroups {
public:
  // Adds a picture to its group. Must be called again after each change of the picture.
  void Add(const std::shared_ptr<NormalPicture>& picture);
  std::shared_ptr<JigsawPictureGroup> Find(const std::string& jigsawId) const;  // null if there is none

private:
  std::map<std::string, std::shared_ptr<JigsawPictureGroup>> m_groups;
};

}  // namespace vessa
