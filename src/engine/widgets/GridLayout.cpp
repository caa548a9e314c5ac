/*
 * Derives the number of columns from the available width, then the size of the whole grid from
 * columns and cells. GetPreferredSize() and Place() share both steps, so the measured size matches
 * the placement.
 */
#include "engine/widgets/GridLayout.h"

namespace engine {

void GridLayout::SetCellSize(Vec2 size)
{
  m_cellSize = size;
  MarkChanged();
}

void GridLayout::SetSpacing(Vec2 spacing)
{
  m_spacing = spacing;
  MarkChanged();
}

// Returns m_columns if set. Otherwise returns how many columns fit into the width "room", or "cells" if
// "room" is 0 or less.
int GridLayout::CountColumns(float room, int cells) const
{
  const float step = m_cellSize.x + m_spacing.x;
  // The last column needs no spacing after it, hence the added one. Room 320, cells of 100 and
  // spacing 10 give 330.01 / 110, so 3 columns; the 0.01 absorbs rounding errors.
  const int fitting = room > 0 && step > 0 ? (room + m_spacing.x + 0.01f) / step : cells;
  return std::max(m_columns > 0 ? m_columns : fitting, 1);
}

Vec2 GridLayout::GetSize(int columns, int cells) const
{
  // Rounds up: 7 cells in 3 columns need 3 rows.
  const int rows = (cells + columns - 1) / columns;
  return Vec2(Vec2Int{std::min(columns, cells), rows}) * (m_cellSize + m_spacing) -
         (cells > 0 ? m_spacing : Vec2());
}

Vec2 GridLayout::GetPreferredSize(float width)
{
  const int cells = FindChildren().size();
  return GetSize(CountColumns(width - m_padding.Size().x, cells), cells) + m_padding.Size();
}

void GridLayout::Place()
{
  const std::vector<Child> children = FindChildren();
  const Rect inner = GetInnerRect();
  const int columns = CountColumns(inner.width, children.size());
  const Vec2 rest = inner.Size() - GetSize(columns, children.size()), shares = GetShares(m_align);
  // The y axis points upwards, so the grid starts at its upper edge and rows are subtracted below.
  const Vec2 corner{inner.x + rest.x * shares.x, inner.Max().y - rest.y * (1 - shares.y)};
  for (int i = 0; i < int(children.size()); ++i) {
    const Vec2 step = Vec2(Vec2Int{i % columns, i / columns}) * (m_cellSize + m_spacing);
    SetRect(*children[i].object,
            {corner.x + step.x, corner.y - step.y - m_cellSize.y, m_cellSize.x, m_cellSize.y},
            {.width = true, .height = true});
  }
}

}  // namespace engine
