#include "gallery/lists/PictureMarks.h"

namespace vessa {

void PicBadgeComp::SetPicData(const PicDataPtr& picData)
{
  const std::string name = picData ? picData->GetFeatureBadgePic() : "";
  GetObject().SetActive(!name.empty());
  if (std::exchange(m_badgeName, name) != name)
    m_icon->LoadPicture(name);
}

void PicCornerMarkComp::Show(const NormalPicture* picture)
{
  const int mark = picture && picture->CanShowCornerMask() ? picture->CornerMask : 0;
  GetObject().SetActive(mark > 0);
  int number = 0;
  for (const auto& child : m_iconRoot->GetChildren())
    child->SetActive(++number == mark);
}

}  // namespace vessa
