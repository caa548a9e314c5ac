#include "gallery/lists/GeneralPictureListItem.h"

#include "net/AskForPicture.h"

namespace vessa {

void GeneralPictureItem::OnRefreshData(const std::string& pictureName, DataHelper::PicTypeInUI picTypeInUI)
{
  m_asking.Stop();
  GalleryNormalPictureItem::OnRefreshData(pictureName, picTypeInUI);
  AskIfUnknown();
}

void GeneralPictureItem::AskIfUnknown()
{
  if (GetPicData() || GetPicName().empty() || !IsActive())
    return;
  m_asking = Run(AskForPicture(this, GetPicName(), MultiPicFromType::GotoPic,
                               [this] { SetItem(std::string(GetPicName()), m_itemExtraData); }));
}

void GeneralPictureItem::RecycleItem()
{
  m_asking.Stop();
  GalleryNormalPictureItem::RecycleItem();
}

}  // namespace vessa
