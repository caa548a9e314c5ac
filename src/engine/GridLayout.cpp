#include "engine/GridLayout.h"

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

void GridLayout::SetColumns(int columns)
{
  m_columns = columns;
  MarkChanged();
}

Vec2 GridLayout::GetPreferredSize()
{
  return {};
}

void GridLayout::Place() {}

}  // namespace engine
