#pragma once

#include "gallery/lists/TotalListItems.h"

namespace vessa {

// Thumbnail of a picture that may be in none of the loaded lists. If its data is missing, the server is asked
// for it.
class GeneralPictureItem : public GalleryNormalPictureItem {
public:
  void RecycleItem() override;
  void OnEnabled() override { AskIfUnknown(); }  // windows fill their lists before they are shown

protected:
  void SetBtnLongPressEnable() override { m_btn->SetLongPressEnable(true); }
  void OnRefreshData(const std::string& pictureName, DataHelper::PicTypeInUI picTypeInUI) override;

private:
  void AskIfUnknown();

  Routine m_asking;

  REFLECT_FIELDS_FROM(GeneralPictureItem, GalleryNormalPictureItem)
};

// Cell of a grid with a GeneralPictureItem. The entry's data is a PictureRowPtr.
class GeneralPictureListItem : public NormalTotalListItem {
  REFLECT_FIELDS_FROM(GeneralPictureListItem, NormalTotalListItem)
};

}  // namespace vessa
