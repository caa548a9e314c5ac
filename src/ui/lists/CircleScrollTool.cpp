/*
 * Scrolls items round and round in a horizontal row. The position is an amount in rounds, of which
 * Turn keeps the fraction before it has the items placed; each item adds its own offset, and the
 * curve turns the sum into a share of the row. CircleScrollTool takes objects from a pool for the
 * entries in view, while CircleScrollToolPro switches a fixed list of objects on and off and can
 * glide to one of them.
 */
#include "ui/lists/CircleScrollTool.h"

#include <cmath>

#include "engine/base/Log.h"
#include "ui/screen/SpecialObjPool.h"

namespace vessa {

// Also works backwards: 1.25 and -0.75 both become 0.25.
static float DropRounds(float amount)
{
  return amount - std::floor(amount);
}

void BaseCircleScroll::Turn(float amount)
{
  m_currentAmount = DropRounds(amount);
  PlaceItems();
}

float BaseCircleScroll::GetShare(float offset) const
{
  return m_curve.At(DropRounds(m_currentAmount + offset));
}

bool BaseCircleScroll::IsInside(float x, float itemWidth) const
{
  // x is the distance between the middles, so an item 200 wide in a tool 1000 wide counts as
  // inside up to 600, where it just touches the edge.
  return std::abs(x) * 2 <= GetObject().GetRect().width + itemWidth;
}

void BaseCircleScroll::OnLateFrame()
{
  if (GetObject().HasMovedSince(m_seenMoves))  // the tool's width may have changed
    PlaceItems();
}

void CircleScrollToolItem::Refresh(const std::any& data)
{
  // The cast gives null for data of another type, which then shows as empty text.
  const auto* const text = std::any_cast<std::string>(&data);
  m_tex->SetText(text ? *text : "");
}

void CircleScrollTool::SetData(std::vector<std::any> list, float interval)
{
  for (Entry& entry : std::exchange(m_dataList, {}))
    SpecialObjPool::PushBack(entry.item.Get());
  for (std::any& data : list)
    m_dataList.push_back({std::move(data), {}});
  m_intervalH = interval;
  PlaceItems();
}

void CircleScrollTool::Refresh()
{
  PlaceItems();
  for (const Entry& entry : m_dataList) {
    if (entry.item)
      entry.item->Refresh(entry.data);
  }
}

void CircleScrollTool::SetIndexAtFirst(int index)
{
  const int count = int(m_dataList.size());
  if (count == 0)
    return;
  const float width = m_template->GetRect().width, step = width + m_intervalH;
  const int first = index < 0 || index >= count ? 0 : index;
  // Puts the item's left edge on the tool's left edge if the curve is linear. With width 200,
  // interval 50, 10 entries and index 3, the amount is (0.8 - 3) / 10 = -0.22; in a tool 1000
  // wide, PlaceItems then gets the share 0.08 and x = -600 + 200 = -400.
  SetAmount((width / step - float(first)) / float(count));
}

void CircleScrollTool::PlaceItems()
{
  const float width = m_template->GetRect().width;
  const float start = -(GetObject().GetRect().width + width) / 2;
  const float count = float(m_dataList.size()), total = (width + m_intervalH) * count;
  for (std::size_t i = 0; i < m_dataList.size(); ++i) {
    Entry& entry = m_dataList[i];
    const float x = start + GetShare(float(i) / count) * total;
    if (!IsInside(x, width)) {
      // Clearing the reference makes the entry fetch and fill a new object when it comes into view
      // again.
      SpecialObjPool::PushBack(std::exchange(entry.item, {}).Get());
      continue;
    }
    if (!entry.item) {
      entry.item = dynamic_cast<CircleScrollToolAbstractItem*>(
          SpecialObjPool::GetItem(&GetObject(), m_template.Get()));
      if (!entry.item)
        return Log::Error("'" + m_template->name + "' has no component for items of a CircleScrollTool");
      entry.item->Refresh(entry.data);
    }
    entry.item->GetObject().SetPosition({x, 0});
  }
}

void CircleScrollToolPro::Init(float interval)
{
  if (m_rectList.empty())
    return Log::Error("'" + GetObject().name + "' has no objects to scroll");
  m_singleItemSize = m_rectList.front()->GetRect().Size();
  m_intervalH = interval;
  SetAmount(0);
}

void CircleScrollToolPro::SetAmount(float amount)
{
  m_tweener.Kill();
  Turn(amount);
}

// Returns the item's offset in the row, as a share of the row's length. The item at index 1 comes first.
float CircleScrollToolPro::GetOffset(int index) const
{
  const float step = m_singleItemSize.x + m_intervalH;
  // With 4 items of width 200 and interval 50, index 1 gets 0.1 and index 0 gets -0.15, which
  // GetShare wraps to 0.85.
  return (m_singleItemSize.x / 2 + step * float(index - 1)) / (step * float(m_rectList.size()));
}

float CircleScrollToolPro::GetMiddleAmountByIndex(int index) const
{
  return index < 0 || index >= int(m_rectList.size()) ? 0 : 0.5f - GetOffset(index);
}

void CircleScrollToolPro::MoveToIndex(int index, bool immediately, bool runLeftOnly)
{
  m_tweener.Kill();
  const auto arrive = [this, index] {
    m_curIndex = index;
    m_scrollToItemAct.Call(index);
  };
  const float target = GetMiddleAmountByIndex(index), start = GetCurrentAmount();
  if (immediately) {
    Turn(target);
    return arrive();
  }
  const float way = target - start;
  // Whole rounds don't change the final place, so they select the way. From 0.9 to 0.15, way is
  // -0.75: rounding gives the end 1.15, a short turn of 0.25 to the right, while ceil gives 0.15,
  // a turn of 0.75 to the left.
  const float end = target - (runLeftOnly ? std::ceil(way) : std::round(way));
  constexpr float secondsARound = 2;
  m_tweener = Tween(start, end, std::abs(end - start) * secondsARound, [this](float amount) {
                Turn(amount);
              }).OnComplete(arrive);
}

void CircleScrollToolPro::PlaceItems()
{
  const float total = (m_singleItemSize.x + m_intervalH) * float(m_rectList.size());
  for (std::size_t i = 0; i < m_rectList.size(); ++i) {
    // An empty entry still keeps its place in the row.
    if (!m_rectList[i])
      continue;
    const float x = (GetShare(GetOffset(int(i))) - 0.5f) * total;
    const bool isInside = IsInside(x, m_singleItemSize.x);
    m_rectList[i]->SetActive(isInside);
    if (isInside)
      m_rectList[i]->SetPosition({x, 0});
  }
}

}  // namespace vessa
