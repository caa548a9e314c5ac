#pragma once

#include "ui/lists/ScrollView.h"

namespace vessa {

// A list with several entries side by side: rows of a vertical list, columns of a horizontal one. An entry
// marked as space has a row of its own.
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
