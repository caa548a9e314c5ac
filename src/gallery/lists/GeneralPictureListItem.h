#pragma once

#include "gallery/lists/TotalListItems.h"

namespace vessa {

// A picture outside the catalogue's lists. Where nobody knows it yet, the server is asked for it.
class GeneralPictureItem : public GalleryNormalPictureItem {
public:
  void RecycleItem() override;

protected:
  void SetBtnLongPressEnable() override { m_btn->SetLongPressEnable(true); }
  void OnRefreshData(const std::string& pictureName, DataHelper::PicTypeInUI picTypeInUI) override;

private:
  Routine m_asking;

  REFLECT_FIELDS_FROM(GeneralPictureItem, GalleryNormalPictureItem)
};

// Its cell in a grid. The entry carries a PictureRowPtr.
class GeneralPictureListItem : public NormalTotalListItem {
  REFLECT_FIELDS_FROM(GeneralPictureListItem, NormalTotalListItem)
};

}  // namespace vessa
