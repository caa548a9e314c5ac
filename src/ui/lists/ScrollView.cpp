#include "ui/lists/ScrollView.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace vessa {

static constexpr int mostItemsInAFrame = 10;

void ScrollView::OnCreated()
{
  for (SceneObject* holder : {m_templatePool.Get(), m_itemPool.Get()}) {
    if (holder)
      holder->SetActive(false);
  }
}

void ScrollView::Init()
{
  if (!std::exchange(m_isInit, true))
    OnInit();
}

void ScrollView::OnInit()
{
  if (m_horizontal && m_vertical)
    Log::Error("ScrollView can't have double direction, please set single direction");
  SceneObject& content = GetContent();
  const Vec2 size = content.GetRect().Size();
  Place place = content.GetPlace();
  place.anchorMin = place.anchorMax = place.pivot = {0, 1};
  place.position = {};
  place.size = size;
  content.SetPlace(place);
  if (!m_itemPool) {
    m_itemPool = &GetViewport().AddChild("itemPool");
    m_itemPool->SetActive(false);
  }
  if (m_templateList.empty() && m_templatePool) {
    for (const auto& child : m_templatePool->GetChildren())
      m_templateList.push_back(child.get());
  }
  m_pool.Init(m_templateList, *m_itemPool);
}

void ScrollView::Refresh(bool isClamp)
{
  if (!m_isInit)
    Log::Error("ScrollView is not Init");
  OnCalculateItemPos();
  if (isClamp)
    ClampContentPosition();
  OnRefresh();
}

void ScrollView::Layout()
{
  OnBeforeLayout();
  OnLayout();
  OnAfterLayout();
}

void ScrollView::AddData(ScrollViewItemDataPtr data)
{
  if (!data)
    return Log::Error("ScrollView => __AddData, data is null");
  data->index = GetDataCount();
  m_dataList.push_back(std::move(data));
}

void ScrollView::InsertData(int index, ScrollViewItemDataPtr data)
{
  OnInsertData(index, std::move(data));
  Refresh(true);
}

void ScrollView::DeleteData(int index)
{
  OnDeleteData(index);
  Refresh(true);
}

static void Number(const std::vector<ScrollViewItemDataPtr>& list)
{
  for (std::size_t i = 0; i < list.size(); ++i)
    list[i]->index = int(i);
}

void ScrollView::OnInsertData(int index, ScrollViewItemDataPtr data)
{
  if (!data || index < 0 || index > GetDataCount())
    return;
  m_dataList.insert(m_dataList.begin() + index, std::move(data));
  Number(m_dataList);
}

void ScrollView::OnDeleteData(int index)
{
  if (index < 0 || index >= GetDataCount())
    return;
  m_dataList.erase(m_dataList.begin() + index);
  Number(m_dataList);
}

ScrollViewItemData* ScrollView::GetDataByIndex(int index) const
{
  return index >= 0 && index < GetDataCount() ? m_dataList[index].get() : nullptr;
}

int ScrollView::FindItemDataIndex(const std::function<bool(const ScrollViewItemData&)>& fits, int from) const
{
  const int count = GetDataCount();
  for (int distance = 0; distance <= std::max(from, count - 1 - from); ++distance) {
    for (const int index : {from - distance, from + distance}) {
      if (index >= 0 && index < count && fits(*m_dataList[index]))
        return index;
    }
  }
  return -1;
}

int ScrollView::FindEntry(const std::string& id, int from) const
{
  return FindItemDataIndex([&](const ScrollViewItemData& entry) { return entry.GetId() == id; }, from);
}

void ScrollView::ClearData()
{
  m_dataList.clear();
}

void ScrollView::Clear()
{
  RecycleAllItem(false);
  ClearData();
}

void ScrollView::ClearImmediately()
{
  RecycleAllItem(true);
  ClearData();
}

void ScrollView::ShowData(const std::vector<ScrollViewItemDataPtr>& entries)
{
  std::vector<SeenEntry> seen = ListSeenEntries();
  ClearData();
  m_dataList = entries;
  Number(m_dataList);
  OnCalculateItemPos();
  if (!KeepInPlace(std::move(seen)))
    ClampContentPosition();
  m_keepsItems = true;
  OnRefresh();
  m_keepsItems = false;
}

std::vector<ScrollView::SeenEntry> ScrollView::ListSeenEntries() const
{
  std::vector<SeenEntry> seen;
  const Rect view = GetViewBox();
  for (const ScrollViewItem* const item : m_items) {
    const auto entry = item->m_entry.lock();
    const Rect bounds = item->GetViewportBounds();
    const bool isInView = bounds.Max().x > view.Min().x && bounds.Min().x < view.Max().x &&
                          bounds.Max().y > view.Min().y && bounds.Min().y < view.Max().y;
    if (entry && !entry->GetId().empty() && isInView)
      seen.push_back({entry->GetId(), item->m_index, {bounds.x, bounds.Max().y}});
  }
  return seen;
}

bool ScrollView::KeepInPlace(std::vector<SeenEntry> seen)
{
  if (IsTweening())
    return true;
  std::erase_if(seen,
                [this](SeenEntry& entry) { return (entry.index = FindEntry(entry.id, entry.index)) < 0; });
  if (seen.empty())
    return false;
  // Some visible entries may have changed their row. The list moves so that most of them stay in place. At
  // the start of the list, the first one does.
  std::vector<float> shifts;
  for (const SeenEntry& entry : seen) {
    const Vec2 place = m_dataList[entry.index]->GetPresetPos();
    const Vec2 shift = entry.corner - GetContentPosition() - place;
    shifts.push_back(m_horizontal ? shift.x : shift.y);
  }
  const auto getCost = [&](float shift) {
    const auto isSame = [shift](float other) { return std::abs(other - shift) < 1; };
    return std::pair(-std::ranges::count_if(shifts, isSame), std::abs(shift));
  };
  const bool isAtStart = GetContentPosition().Length() < 1;
  const float best = isAtStart ? shifts.front() : *std::ranges::min_element(shifts, {}, getCost);
  ShiftContent(m_horizontal ? Vec2{best, 0} : Vec2{0, best});
  return true;
}

void ScrollView::ForeachItem(const ItemCallback& callback)
{
  for (ScrollViewItem* const item : std::deque(m_items)) {  // a copy, since a callback may change the list
    if (item->IsUsing())
      callback(*item);
  }
}

void ScrollView::RefreshItem()
{
  ForeachItem([](ScrollViewItem& item) { item.Refresh(); });
}

ScrollViewItem* ScrollView::FindItem(const std::any& para)
{
  return FindItemWhere([&](const ScrollViewItem& item) { return item.IsMatch(para); });
}

ScrollViewItem* ScrollView::FindItemWhere(const std::function<bool(const ScrollViewItem&)>& fits)
{
  ScrollViewItem* found = nullptr;
  ForeachItem([&](ScrollViewItem& item) {
    if (!found && fits(item))
      found = &item;
  });
  return found;
}

void ScrollView::RecycleAllItem(bool recycleImmediately)
{
  for (ScrollViewItem* const item : std::exchange(m_items, {}))
    m_pool.ReadyRecycleItem(item);
  if (recycleImmediately)
    CheckWaitRecycleItem();
}

Vec2 ScrollView::GetSize(const ScrollViewItemData& data) const
{
  if (data.IsSizeValid())
    return data.GetSize();
  const SceneObject* const itemTemplate = m_pool.FindTemplate(data.GetTemplateName());
  return itemTemplate ? itemTemplate->GetRect().Size() : Vec2();
}

void ScrollView::ActivateItem(ScrollViewItem& item, int siblingIndex)
{
  SceneObject& object = item.GetObject();
  item.m_status = ScrollViewItem::ItemStatus::Using;
  if (object.GetParent() != &GetContent())
    object.SetParent(GetContent());
  const int last = int(GetContent().GetChildren().size()) - 1;
  object.SetSiblingIndex(siblingIndex < 0 ? last : siblingIndex);
  item.OnActivate();
  OnActivateItem.Raise(&item);
}

void ScrollView::FillItem(ScrollViewItem& item, const ScrollViewItemData& data)
{
  if (m_keepsItems && item.m_entry.lock().get() == &data)
    return item.SetDataIndex(data.index);
  item.m_entry = data.weak_from_this();
  OnBeforeRefreshItem.Raise(&item);
  if (data.IsSizeValid())
    item.SetSize(data.GetSize());
  item.RefreshData(data.index, data.GetData());
  OnAfterRefreshItem.Raise(&item);
}

void ScrollView::CheckWaitRecycleItem()
{
  m_pool.CheckWaitRecycleItem([this](ScrollViewItem& item) { OnRecycleItem.Raise(&item); });
}

ScrollViewItem* ScrollView::ShowItem(const ScrollViewItemData& data, bool atEnd)
{
  ScrollViewItem* const item = m_pool.GetItem(data.GetTemplateName());
  if (!item)
    return nullptr;
  ActivateItem(*item, atEnd ? -1 : 0);
  FillItem(*item, data);
  m_items.insert(atEnd ? m_items.end() : m_items.begin(), item);
  item->SetLeftTop(data.GetPresetPos());
  return item;
}

void ScrollView::OnCalculateItemPos()
{
  if (m_dataList.empty())
    return;
  if (m_horizontal)
    OnCalculateItemPosByHorizontal();
  else if (m_vertical)
    OnCalculateItemPosByVertical();
  UpdateContentSize();
}

void ScrollView::OnCalculateItemPosByHorizontal()
{
  float x = m_padding.left;
  for (const auto& data : m_dataList) {
    data->SetPresetPos({x, -m_padding.top});
    x += GetSize(*data).x + m_space.x;
  }
}

void ScrollView::OnCalculateItemPosByVertical()
{
  float y = -m_padding.top;
  for (const auto& data : m_dataList) {
    data->SetPresetPos({m_padding.left, y});
    y -= GetSize(*data).y + m_space.y;
  }
}

void ScrollView::UpdateContentSize()
{
  const ScrollViewItemData& last = *m_dataList.back();
  if (m_horizontal)
    SetContentWidth(last.GetPresetPos().x + GetSize(last).x + m_padding.right);
  else if (m_vertical)
    SetContentHeight(std::abs(last.GetPresetPos().y - GetSize(last).y) + m_padding.bottom);
}

void ScrollView::SetContentWidth(float width)
{
  GetContent().SetWidth(std::max(width, GetViewport().GetRect().width));
}

void ScrollView::SetContentHeight(float height)
{
  GetContent().SetHeight(std::max({height, GetViewport().GetRect().height, MinContentHeigth}));
}

Rect ScrollView::GetViewBox() const
{
  const Vec2 size = GetViewport().GetRect().Size();
  return {0, -size.y, size.x, size.y};
}

namespace {

// IsBefore() and IsBehind() return whether a rectangle lies outside the viewport: towards the start of the
// list, or towards its end.
bool IsBefore(const Rect& item, const Rect& view, bool horizontal)
{
  return horizontal ? item.x + item.width < view.x : item.y > view.y + view.height;
}
bool IsBehind(const Rect& item, const Rect& view, bool horizontal)
{
  return horizontal ? item.x > view.x + view.width : item.y + item.height < view.y;
}

}  // namespace

// Returns the rectangle of an entry, relative to the viewport.
Rect ScrollView::GetViewRect(const ScrollViewItemData& data) const
{
  const Vec2 size = GetSize(data), corner = GetContentPosition() + data.GetPresetPos();
  return {corner.x, corner.y - size.y, size.x, size.y};
}

void ScrollView::OnRefresh()
{
  RecycleAllItem(false);
  const Rect view = GetViewBox();
  for (std::size_t i = SkipHiddenStart(); i < m_dataList.size(); ++i) {
    const Rect rect = GetViewRect(*m_dataList[i]);
    if (IsBehind(rect, view, m_horizontal))
      break;
    if (!m_items.empty() || !IsBefore(rect, view, m_horizontal))
      ShowItem(*m_dataList[i], true);
  }
  m_hasMoreToFill = false;
}

bool ScrollView::FillEnd()
{
  const Rect view = GetViewBox();
  for (int steps = 0; m_items.size() > 1; ++steps) {
    if (!IsBefore(m_items.front()->GetViewportBounds(), view, m_horizontal))
      break;
    if (steps == mostItemsInAFrame)
      return false;
    m_pool.ReadyRecycleItem(m_items.front());
    m_items.pop_front();
  }
  int added = 0;
  while (!m_items.empty() && added < mostItemsInAFrame) {
    const ScrollViewItemData* const next = GetDataByIndex(m_items.back()->m_index + 1);
    if (!next || IsBehind(GetViewRect(*next), view, m_horizontal) || !ShowItem(*next, true))
      break;
    ++added;
  }
  if (added > 0)
    OnReuseItem.Raise(m_horizontal ? Direction::Left : Direction::Up);
  return added < mostItemsInAFrame;
}

bool ScrollView::FillStart()
{
  const Rect view = GetViewBox();
  for (int steps = 0; m_items.size() > 1; ++steps) {
    if (!IsBehind(m_items.back()->GetViewportBounds(), view, m_horizontal))
      break;
    if (steps == mostItemsInAFrame)
      return false;
    m_pool.ReadyRecycleItem(m_items.back());
    m_items.pop_back();
  }
  // A tall entry can be visible already while a shorter one in the same row isn't.
  const auto isRowVisible = [&] {
    const int first = m_items.front()->m_index;
    for (int i = std::max(first - GetItemsInRow(), 0); i < first; ++i) {
      if (!IsBefore(GetViewRect(*m_dataList[i]), view, m_horizontal))
        return true;
    }
    return false;
  };
  int added = 0;
  while (!m_items.empty() && added < mostItemsInAFrame && isRowVisible()) {
    if (!ShowItem(*m_dataList[m_items.front()->m_index - 1], false))
      break;
    ++added;
  }
  if (added > 0)
    OnReuseItem.Raise(m_horizontal ? Direction::Right : Direction::Down);
  return added < mostItemsInAFrame;
}

}  // namespace vessa
