#include "net/JigsawGroups.h"

#include <algorithm>

namespace vessa {

// Adds the picture to its group and sorts the group by the server's order number, highest first.
void JigsawGroups::Add(const std::shared_ptr<NormalPicture>& picture)
{
  if (picture->jigsawId.empty())
    return;
  auto& group = m_groups[picture->jigsawId];
  if (!group) {
    group = std::make_shared<JigsawPictureGroup>();
    group->groupId = picture->jigsawId;
  }
  auto& pieces = group->picList;
  if (std::ranges::find(pieces, PicDataPtr(picture)) == pieces.end())
    pieces.push_back(picture);
  std::ranges::stable_sort(pieces, std::greater(), &IPicData::GetPicOrder);
  for (int i = 0; i < int(pieces.size()); ++i)
    static_cast<NormalPicture&>(*pieces[i]).jigsawIndex = i;
}

std::shared_ptr<JigsawPictureGroup> JigsawGroups::Find(const std::string& jigsawId) const
{
  const auto found = m_groups.find(jigsawId);
  return found == m_groups.end() ? nullptr : found->second;
}

}  // namespace vessa
