#pragma once

#include "ui/ScrollView.h"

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

// A vertical list whose small entries, the base items, flow into the free places beside and below larger
// ones. The entries are put into the order in which they stand.
class GalleryScrollView : public ScrollView {
public:
  Vec2 GetBaseItemSize() const { return m_baseItemSize; }
  void SetBaseItemSize(Vec2 size) { m_baseItemSize = size; }
  using ScrollView::ScrollToPos;
  void ScrollToPos(Vec2 position, float time, Done onFinish = nullptr) override;

protected:
  void OnCalculateItemPosByVertical() override;
  void UpdateContentSize() override;
  int GetItemsInRow() const override { return m_itemsInRow; }

private:
  Vec2 m_baseItemSize{400, 400};
  float m_contentHeight = 0;
  int m_itemsInRow = 1;  // at most, with all that stand beside a tall one

  REFLECT_FIELDS_FROM(GalleryScrollView, ScrollView, m_baseItemSize)
};

}  // namespace vessa
