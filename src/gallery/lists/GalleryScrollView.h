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
  bool IsBaseItem() const { return m_isBaseItem; }  // small: may fill a gap beside a larger one

private:
  bool m_isBaseItem;
};
using GalleryEntryPtr = std::shared_ptr<GalleryScrollViewItemData>;

// A vertical list whose small entries, the base items, flow into the free places beside and below larger
// ones. The entries are put into the order in which they stand.
//
// Its rows come from ui/GalleryRows: an entry carries a PictureRowPtr, and MakeEntry makes one of a row.
class GalleryScrollView : public ScrollView {
public:
  static GalleryEntryPtr MakeEntry(PictureRowPtr row);

  Vec2 GetBaseItemSize() const { return m_baseItemSize; }
  void SetBaseItemSize(Vec2 size) { m_baseItemSize = size; }
  // Spacing, margins at the sides and the size of base items, for this class of pictures and screen.
  void FitToScreen(bool isWallPaperClass);

  void ShowData(const std::vector<GalleryEntryPtr>& entries)
  {
    ScrollView::ShowData({entries.begin(), entries.end()});
  }

  // What shows this picture now; null: it isn't in view.
  SceneObject* FindPicture(const std::string& picName);
  PicPaintStatusComp* FindPicturePPSC(const std::string& picName);

  void AddData(ScrollViewItemDataPtr data) override;
  void ClearData() override;
  using ScrollView::ScrollToPos;
  void ScrollToPos(Vec2 position, float time, Done onFinish = nullptr) override;

protected:
  void OnCalculateItemPosByVertical() override;
  void UpdateContentSize() override;
  void OnInsertData(int index, ScrollViewItemDataPtr data) override;
  void OnDeleteData(int index) override;
  void FillItem(ScrollViewItem& item, const ScrollViewItemData& data) override;
  int GetItemsInRow() const override { return m_itemsInRow; }
  int SkipHiddenStart() const override;
  void Arrange(const Entries& entries) override;
  void KeepColumn(const std::vector<SeenEntry>& seen, const Entries& entries) override;

private:
  // All that decides where entries stand, but for the entries themselves.
  struct Frame {
    float width = 0;
    Padding padding;
    Vec2 space, baseItemSize;
    bool operator==(const Frame&) const = default;
  };
  // A picture that stands elsewhere than it was listed.
  struct Move {
    std::string id, after;
    int index;  // about where they are
  };
  int FindMovable(int index) const;
  bool MoveRow(const Move& move);
  void PlaceEntries(const Frame& frame);

  Vec2 m_baseItemSize{400, 400};
  float m_contentHeight = 0;
  int m_itemsInRow = 1;  // at most, with all that stand beside a tall one
  Frame m_frame;
  bool m_isPlaced = false;
  std::vector<Move> m_moves;

  REFLECT_FIELDS_FROM(GalleryScrollView, ScrollView, m_baseItemSize)
};

}  // namespace vessa
