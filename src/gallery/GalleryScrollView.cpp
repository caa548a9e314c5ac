#include "gallery/GalleryScrollView.h"

#include <algorithm>
#include <cmath>
#include <queue>

namespace vessa {

void GalleryScrollView::ScrollToPos(Vec2 position, float time, Done onFinish)
{
  if (!IsDrag())
    ScrollView::ScrollToPos(position, time, std::move(onFinish));
}

void GalleryScrollView::OnCalculateItemPosByVertical()
{
  struct PosData {
    int id;
    Vec2 position;
  };
  std::queue<PosData> slots;
  const float left = m_padding.left;
  const float right = GetViewport().GetRect().width - m_padding.right + 0.01f;  // for rounding
  float y = -m_padding.top;
  int nextId = 0;
  m_itemsInRow = 1;

  const auto reserveBelow = [&](float x, float bottom) {
    for (float top = y; top - m_baseItemSize.y >= bottom; top -= m_baseItemSize.y + m_space.y)
      slots.push({nextId++, {x, top}});
  };
  const auto reserveBeside = [&](float x) {
    for (; x + m_baseItemSize.x <= right; x += m_baseItemSize.x + m_space.x)
      slots.push({nextId++, {x, y}});
  };
  for (const auto& data : m_dataList) {
    const auto* const entry = dynamic_cast<const GalleryScrollViewItemData*>(data.get());
    if (!entry)
      continue;
    if (entry->IsBaseItem() && !slots.empty()) {
      data->index = slots.front().id;
      data->SetPresetPos(slots.front().position);
      slots.pop();
      continue;
    }
    const Vec2 size = GetSize(*data);
    const float x = left + size.x + m_space.x, bottom = y - size.y - m_space.y;
    data->index = nextId++;
    data->SetPresetPos({left, y});
    if (entry->IsBaseItem())
      reserveBeside(x);
    else if (x + m_baseItemSize.x <= right)
      reserveBelow(x, bottom);
    m_itemsInRow = std::max(m_itemsInRow, nextId - data->index);
    y = bottom;
  }
  m_contentHeight = std::abs(y + m_space.y) + m_padding.bottom;

  std::ranges::stable_sort(m_dataList, {}, [](const auto& data) { return data->index; });
  for (int i = 0; i < int(m_dataList.size()); ++i)
    m_dataList[i]->index = i;
}

void GalleryScrollView::UpdateContentSize()
{
  SetContentHeight(m_contentHeight);
}

}  // namespace vessa
