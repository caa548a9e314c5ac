#pragma once

#include <map>

#include "data/PicData.h"
#include "framework/Engine.h"

namespace vessa {

// Pictures that make one large picture together.
class JigsawGroups {
public:
  void Add(const std::shared_ptr<NormalPicture>& picture);                      // again after each change
  std::shared_ptr<JigsawPictureGroup> Find(const std::string& jigsawId) const;  // null: there is none

private:
  std::map<std::string, std::shared_ptr<JigsawPictureGroup>> m_groups;
};

}  // namespace vessa
