#pragma once

#include "engine/scene/Layout.h"

namespace engine {

// Places children in cells of equal size, row by row from the top left.
class GridLayout : public Layout {
public:
  void SetCellSize(Vec2 size);
  Vec2 GetCellSize() const { return m_cellSize; }
  void SetSpacing(Vec2 spacing);
  Vec2 GetSpacing() const { return m_spacing; }
  Vec2 GetPreferredSize(float width = 0) override;

protected:
  void Place() override;

private:
  int CountColumns(float room, int cells) const;
  Vec2 GetSize(int columns, int cells) const;

  Vec2 m_cellSize{100, 100};
  Vec2 m_spacing;
  int m_columns = 0;  // number of columns; 0: as many as fit

  REFLECT_FIELDS_FROM(GridLayout, Layout, m_cellSize, m_spacing, m_columns)
};

}  // namespace engine
