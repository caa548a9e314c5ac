#include "gallery/PictureMarks.h"

#include "paint/CacheExtension.h"

namespace vessa {

void PicBadgeComp::SetPicData(const PicDataPtr& picData)
{
  const std::string name = picData ? picData->GetFeatureBadgePic() : "";
  GetObject().SetActive(!name.empty());
  if (std::exchange(m_badgeName, name) == name)
    return;
  CacheExtension::SetTexture(m_iconImage.Get(), nullptr);
  m_iconPanel->SetActive(false);
  if (name.empty())
    return;
  CacheExtension::LoadPicture(
      m_iconImage.Get(), {.picNameID = name, .type = PicTextureType::NetImageIcon},
      [self = Ref<PicBadgeComp>(this)](std::shared_ptr<Texture> texture, const auto&) {
        if (!self || !texture)
          return;
        CacheExtension::SetTexture(self->m_iconImage.Get(), std::move(texture));
        self->m_iconPanel->SetActive(true);
      });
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
