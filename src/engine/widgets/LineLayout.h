#pragma once

#include "engine/scene/Layout.h"

namespace engine {

// Common base of RowLayout and ColumnLayout.
class LineLayout : public Layout {
public:
  void SetSpacing(float spacing);
  float GetSpacing() const { return m_spacing; }
  Vec2 GetPreferredSize(float width = 0) override;

protected:
  explicit LineLayout(bool isRow) : m_isRow(isRow) {}
  void Place() override;

private:
  float& Along(Vec2& size) const { return m_isRow ? size.x : size.y; }
  float SumAlong(const std::vector<Vec2>& sizes) const;
  // Returns the sizes of the children. A side of "room" below 0 is unlimited.
  std::vector<Vec2> FindSizes(const std::vector<Child>& children, Vec2 room) const;
  void ShareRest(const std::vector<Child>& children, std::vector<Vec2>& sizes, float room) const;

  const bool m_isRow;
  float m_spacing = 0;
  // Whether children get their preferred width in a row, or their preferred height in a column. If false,
  // they keep their size.
  bool m_sizesChildren = false;
  // Whether children get the full height of the row, or the full width of the column.
  bool m_stretches = false;

  REFLECT_FIELDS_FROM(LineLayout, Layout, m_spacing, m_sizesChildren, m_stretches)
};

}  // namespace engine
