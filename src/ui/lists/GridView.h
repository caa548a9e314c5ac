#pragma once

#include "ui/lists/ScrollView.h"

namespace vessa {

// List with several entries side by side: in rows if it scrolls vertically, in columns if horizontally. An
// entry marked as space fills a whole row.
class GridView : public ScrollView {
public:
  int straightCount = 1;

protected:
  void OnCalculateItemPos() override;
  void OnCalculateItemPosByHorizontal() override;
  void OnCalculateItemPosByVertical() override;
  int GetItemsInRow() const override { return straightCount; }

  REFLECT_FIELDS_FROM(GridView, ScrollView, straightCount)
};

}  // namespace vessa
