#pragma once

#include "gallery/lists/PictureRows.h"
#include "ui/lists/ScrollView.h"

namespace vessa {

class GalleryScrollViewItemData : public ScrollViewItemData {
public:
  GalleryScrollViewItemData(std::string templateName, std::any data, Vec2 size, bool isBaseItem = false)
      : ScrollViewItemData(std::move(templateName), std::move(data), size), m_isBaseItem(isBaseItem)
  {
  }
  // Whether the entry is small and can fill a gap beside a larger one.
  bool IsBaseItem() const { return m_isBaseItem; }

private:
  bool m_isBaseItem;
};
using GalleryEntryPtr = std::shared_ptr<GalleryScrollViewItemData>;

// Vertical list of pictures. Its small entries, the base items, fill the free places beside larger ones. Then
// the entries are sorted by their places.
//
// The templates of the rows are in ui/GalleryRows. The data of a picture's entry is a PictureRowPtr, from
// which MakeEntry() creates the entry.
class GalleryScrollView : public ScrollView {
public:
  static GalleryEntryPtr MakeEntry(PictureRowPtr row);

  Vec2 GetBaseItemSize() const { return m_baseItemSize; }
  void SetBaseItemSize(Vec2 size) { m_baseItemSize = size; }
  // Sets the gaps, the side margins and the size of base items, depending on the screen and the class of
  // pictures.
  void FitToScreen(bool isWallPaperClass);

  void ShowData(const std::vector<GalleryEntryPtr>& entries)
  {
    ScrollView::ShowData({entries.begin(), entries.end()});
  }

  // FindPicture() returns the object that shows the picture, FindPicturePPSC() the tags in its corners. Both
  // return null if the picture isn't in view.
  SceneObject* FindPicture(const std::string& picName);
  PicPaintStatusComp* FindPicturePPSC(const std::string& picName);

  void AddData(ScrollViewItemDataPtr data) override;
  void ClearData() override;
  using ScrollView::ScrollToPos;
  // While the player drags the list, does nothing and never calls onFinish.
  void ScrollToPos(Vec2 position, float time, Done onFinish = nullptr) override;

protected:
  void OnCalculateItemPosByVertical() override;
  void UpdateContentSize() override;
  void OnInsertData(int index, ScrollViewItemDataPtr data) override;
  void OnDeleteData(int index) override;
  void FillItem(ScrollViewItem& item, const ScrollViewItemData& data) override;
  int GetItemsInRow() const override { return m_itemsInRow; }
  int SkipHiddenStart() const override;

private:
  // Everything on which the layout depends, except the entries themselves.
  struct Frame {
    float width = 0;
    Padding padding;
    Vec2 space, baseItemSize;
    bool operator==(const Frame&) const = default;
  };
  void PlaceEntries(const Frame& frame);

  Vec2 m_baseItemSize{400, 400};
  float m_contentHeight = 0;
  int m_itemsInRow = 1;  // largest number of entries in a row, including all that stand beside a tall one
  Frame m_frame;
  bool m_isPlaced = false;

  REFLECT_FIELDS_FROM(GalleryScrollView, ScrollView, m_baseItemSize)
};

}  // namespace vessa
