#include "ui/lists/ScrollViewItem.h"

namespace vessa {

void ScrollViewItem::Create(const std::string& templateName)
{
  m_originName = templateName;
  const Vec2 size = GetObject().GetRect().Size();
  Place place = GetObject().GetPlace();
  place.anchorMin = place.anchorMax = {0, 1};
  place.size = size;
  GetObject().SetPlace(place);
}

void ScrollViewItem::Init()
{
  if (!std::exchange(m_isInit, true))
    OnInit();
}

void ScrollViewItem::RefreshData(int index, const std::any& data)
{
  OnBeforeRefreshData(index, data);
  m_data = data;
  SetDataIndex(index);
  OnRefreshData(index, data);
  OnAfterRefreshData(index, data);
}

void ScrollViewItem::SetDataIndex(int index)
{
  m_index = index;
  GetObject().name = m_name + std::to_string(index);
}

void ScrollViewItem::ClearData()
{
  OnClearData();
  m_data.reset();
}

void ScrollViewItem::Release()
{
  OnRelease();
  GetObject().Destroy();
}

void ScrollViewItem::SetAnchoredPositionByPivotPos(Vec2 position, Vec2 reference)
{
  const Place& place = GetObject().GetPlace();
  GetObject().SetPosition(position + place.size * (place.pivot - reference));
}

Rect ScrollViewItem::GetBounds() const
{
  const Place& place = GetObject().GetPlace();
  const Vec2 min = Vec2(place.position) - place.size * place.pivot;
  return {min.x, min.y, place.size.x, place.size.y};
}

Rect ScrollViewItem::GetViewportBounds() const
{
  Rect bounds = GetBounds();
  const Vec2 content = GetObject().GetParent()->GetPosition();
  bounds.x += content.x;
  bounds.y += content.y;
  return bounds;
}

}  // namespace vessa
