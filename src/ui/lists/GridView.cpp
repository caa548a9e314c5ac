/*
 * Gives each entry of a scroll list a preset position in a grid, in data order. A running corner
 * moves along the current row or column until straightCount entries stand in it or a space entry
 * closes it, then jumps to the next one.
 */
#include "ui/lists/GridView.h"

namespace vessa {

void GridView::OnCalculateItemPos()
{
  // With a count of 0, the number of ordinary entries in a row would never equal it and no row
  // would fill up, so the positions are left alone.
  if (straightCount >= 1)
    ScrollView::OnCalculateItemPos();
}

// Places the entries in rows. The height of a row is that of its last entry.
void GridView::OnCalculateItemPosByVertical()
{
  Vec2 corner{m_padding.left, -m_padding.top};
  int column = 0;
  float lastHeight = 0;
  const auto beginRow = [&](float height) {
    corner = {m_padding.left, corner.y - height - m_space.y};
    column = 0;
  };
  for (const auto& data : m_dataList) {
    const Vec2 size = GetSize(*data);
    // With two of three places taken, a space entry first closes that row, then fills and closes
    // its own.
    if (data->IsSpaceItem() && column > 0)
      beginRow(lastHeight);
    data->SetPresetPos(corner);
    if (!data->IsSpaceItem())
      ++column;
    if (data->IsSpaceItem() || column == straightCount)
      beginRow(size.y);
    else
      corner.x += size.x + m_space.x;
    lastHeight = size.y;
  }
}

void GridView::OnCalculateItemPosByHorizontal()
{
  Vec2 corner{m_padding.left, -m_padding.top};
  int row = 0;
  float lastWidth = 0;
  const auto beginColumn = [&](float width) {
    corner = {corner.x + width + m_space.x, -m_padding.top};
    row = 0;
  };
  for (const auto& data : m_dataList) {
    const Vec2 size = GetSize(*data);
    if (data->IsSpaceItem() && row > 0)
      beginColumn(lastWidth);
    data->SetPresetPos(corner);
    if (!data->IsSpaceItem())
      ++row;
    if (data->IsSpaceItem() || row == straightCount)
      beginColumn(size.x);
    else
      corner.y -= size.y + m_space.y;
    lastWidth = size.x;
  }
}

}  // namespace vessa
