#pragma once

#include "framework/ScreenOpeners.h"
#include "gallery/lists/PictureListPage.h"

namespace vessa {

// One page of the player's own pictures, such as the finished ones: a list, or a tip if there are none.
class PaintedSinglePicList : public PictureListPage {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;
  void OnRecycle() override;
  void RefreshSubList() override;

protected:
  std::optional<LastScrollViewPosData> GetLastPos() const override;
  void UpdateLastPos(int index, Vec2 pos, Vec2 contentPos) override;

private:
  GalleryEntryPtr MakeTip() const;

  PaintTagType m_tagType{};
  bool m_isFilled = false;
  std::vector<GalleryEntryPtr> m_shown;

  REFLECT_FIELDS_FROM(PaintedSinglePicList, PictureListPage)
};

}  // namespace vessa
