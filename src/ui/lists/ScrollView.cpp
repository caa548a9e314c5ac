#include "ui/lists/ScrollView.h"

#include <algorithm>

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/Canvas.h"

namespace vessa {

static constexpr int mostItemsInAFrame = 10;
static constexpr float leastMovement = 0.1f;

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

int ScrollView::FindItemDataIndex(const std::function<bool(const ScrollViewItemData&)>& fits) const
{
  const auto found = std::ranges::find_if(m_dataList, [&](auto& data) { return fits(*data); });
  return found == m_dataList.end() ? -1 : int(found - m_dataList.begin());
}

int ScrollView::FindEntry(const std::string& id, int from) const
{
  const int count = GetDataCount();
  for (int distance = 0; distance <= std::max(from, count - 1 - from); ++distance) {
    for (const int index : {from - distance, from + distance}) {
      if (index >= 0 && index < count && m_dataList[index]->GetId() == id)
        return index;
    }
  }
  return -1;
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

void ScrollView::ShowData(const Entries& entries)
{
  std::vector<SeenEntry> seen = ListSeenEntries();
  Arrange(entries);
  if (!KeepInPlace(std::move(seen), entries))
    ClampContentPosition();
  m_keepsItems = true;
  OnRefresh();
  m_keepsItems = false;
}

void ScrollView::Arrange(const Entries& entries)
{
  m_dataList = entries;
  Number(m_dataList);
  OnCalculateItemPos();
}

std::vector<ScrollView::SeenEntry> ScrollView::ListSeenEntries() const
{
  std::vector<SeenEntry> seen;
  const Rect view = GetViewBox();
  for (const ScrollViewItem* item = m_firstItem; item; item = item->m_nextItem) {
    const auto entry = item->m_entry.lock();
    const Rect bounds = item->GetViewportBounds();
    const bool isInView = bounds.Max().x > view.Min().x && bounds.Min().x < view.Max().x &&
                          bounds.Max().y > view.Min().y && bounds.Min().y < view.Max().y;
    if (entry && !entry->GetId().empty() && isInView)
      seen.push_back({entry->GetId(), item->m_index, {bounds.x, bounds.Max().y}});
  }
  return seen;
}

bool ScrollView::KeepInPlace(std::vector<SeenEntry> seen, const Entries& entries)
{
  if (IsTweening())
    return true;
  std::erase_if(seen,
                [this](SeenEntry& entry) { return (entry.index = FindEntry(entry.id, entry.index)) < 0; });
  if (seen.empty())
    return false;
  KeepColumn(seen, entries);
  const SeenEntry& first = seen.front();
  const Vec2 place = m_dataList[FindEntry(first.id, first.index)]->GetPresetPos();
  const Vec2 moved = first.corner - GetContentPosition() - place;
  ShiftContent(m_horizontal ? Vec2{moved.x, 0} : Vec2{0, moved.y});
  return true;
}

void ScrollView::ForeachItem(const ItemCallback& callback)
{
  for (ScrollViewItem* item = m_firstItem; item;) {
    ScrollViewItem* const next = item->m_nextItem;
    callback(*item);
    item = next;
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
  while (m_firstItem) {
    ScrollViewItem* const item = m_firstItem;
    m_firstItem = item->m_nextItem;
    ReadyRecycleItem(item);
  }
  m_lastItem = nullptr;
  if (recycleImmediately)
    CheckWaitRecycleItem();
}

SceneObject* ScrollView::FindTemplate(const std::string& name) const
{
  const auto found =
      std::ranges::find_if(m_templateList, [&](auto& object) { return object && object->name == name; });
  return found == m_templateList.end() ? nullptr : found->Get();
}

Vec2 ScrollView::GetSize(const ScrollViewItemData& data) const
{
  if (data.IsSizeValid())
    return data.GetSize();
  const SceneObject* const itemTemplate = FindTemplate(data.GetTemplateName());
  return itemTemplate ? itemTemplate->GetRect().Size() : Vec2();
}

ScrollViewItem* ScrollView::GetItem(const std::string& templateName)
{
  for (auto* list : {&m_waitRecycleItemList, &m_itemPoolList}) {
    const auto found = std::ranges::find(*list, templateName, &ScrollViewItem::GetOriginName);
    if (found != list->end()) {
      ScrollViewItem* const item = *found;
      list->erase(found);
      return item;
    }
  }
  return CreateItem(templateName);
}

ScrollViewItem* ScrollView::CreateItem(const std::string& templateName)
{
  const SceneObject* const itemTemplate = FindTemplate(templateName);
  SceneObject* const copy = itemTemplate ? &itemTemplate->CopyTo(*m_itemPool) : nullptr;
  ScrollViewItem* const item = copy ? copy->Get<ScrollViewItem>() : nullptr;
  if (!item) {
    Log::Error("ScrollView: no item template is called " + templateName);
    return nullptr;
  }
  copy->SetActive(true);
  item->Create(templateName);
  item->Init();
  return item;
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

void ScrollView::CutItem(ScrollViewItem& item)
{
  if (item.m_preItem)
    item.m_preItem->m_nextItem = item.m_nextItem;
  if (item.m_nextItem)
    item.m_nextItem->m_preItem = item.m_preItem;
  item.m_preItem = item.m_nextItem = nullptr;
}

void ScrollView::ReadyRecycleItem(ScrollViewItem* item)
{
  if (!item)
    return;
  CutItem(*item);
  item->m_status = ScrollViewItem::ItemStatus::WaitRecycle;
  m_waitRecycleItemList.push_back(item);
}

// The loop uses an index, because a callback of an item may change the list.
void ScrollView::CheckWaitRecycleItem()
{
  for (std::size_t i = 0; i < m_waitRecycleItemList.size(); ++i) {
    ScrollViewItem& item = *m_waitRecycleItemList[i];
    item.m_status = ScrollViewItem::ItemStatus::Standby;
    item.GetObject().name = item.m_originName;
    item.GetObject().SetParent(*m_itemPool);
    item.m_entry.reset();
    item.OnRecycle();
    m_itemPoolList.push_back(&item);
    OnRecycleItem.Raise(&item);
  }
  m_waitRecycleItemList.clear();
}

void ScrollView::AppendLastItem(ScrollViewItem& item)
{
  item.m_preItem = m_lastItem;
  (m_lastItem ? m_lastItem->m_nextItem : m_firstItem) = &item;
  m_lastItem = &item;
}

void ScrollView::InsertFirstItem(ScrollViewItem& item)
{
  item.m_nextItem = m_firstItem;
  (m_firstItem ? m_firstItem->m_preItem : m_lastItem) = &item;
  m_firstItem = &item;
}

ScrollViewItem* ScrollView::ShowItem(const ScrollViewItemData& data, bool atEnd)
{
  ScrollViewItem* const item = GetItem(data.GetTemplateName());
  if (!item)
    return nullptr;
  ActivateItem(*item, atEnd ? -1 : 0);
  FillItem(*item, data);
  if (atEnd)
    AppendLastItem(*item);
  else
    InsertFirstItem(*item);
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
    if (m_firstItem || !IsBefore(rect, view, m_horizontal))
      ShowItem(*m_dataList[i], true);
  }
  m_hasMoreToFill = false;
}

bool ScrollView::FillEnd()
{
  const Rect view = GetViewBox();
  for (int steps = 0; m_firstItem && m_firstItem->m_nextItem; ++steps) {
    ScrollViewItem* const first = m_firstItem;
    if (!IsBefore(first->GetViewportBounds(), view, m_horizontal))
      break;
    if (steps == mostItemsInAFrame)
      return false;
    m_firstItem = first->m_nextItem;
    ReadyRecycleItem(first);
  }
  int added = 0;
  while (m_lastItem && added < mostItemsInAFrame) {
    const ScrollViewItemData* const next = GetDataByIndex(m_lastItem->m_index + 1);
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
  for (int steps = 0; m_lastItem && m_lastItem->m_preItem; ++steps) {
    ScrollViewItem* const last = m_lastItem;
    if (!IsBehind(last->GetViewportBounds(), view, m_horizontal))
      break;
    if (steps == mostItemsInAFrame)
      return false;
    m_lastItem = last->m_preItem;
    ReadyRecycleItem(last);
  }
  // A tall entry can be visible already while a shorter one in the same row isn't.
  const auto isRowVisible = [&] {
    const int first = m_firstItem->m_index;
    for (int i = std::max(first - GetItemsInRow(), 0); i < first; ++i) {
      if (!IsBefore(GetViewRect(*m_dataList[i]), view, m_horizontal))
        return true;
    }
    return false;
  };
  int added = 0;
  while (m_firstItem && added < mostItemsInAFrame && isRowVisible()) {
    if (!ShowItem(*m_dataList[m_firstItem->m_index - 1], false))
      break;
    ++added;
  }
  if (added > 0)
    OnReuseItem.Raise(m_horizontal ? Direction::Right : Direction::Down);
  return added < mostItemsInAFrame;
}

void ScrollView::OnLateFrame()
{
  ScrollArea::OnLateFrame();
  OnLateUpdate();
  CheckWaitRecycleItem();
}

void ScrollView::OnLateUpdate()
{
  const Vec2 from = m_contentPreAnchoredPosition, to = GetContentPosition();
  const float moved = m_horizontal ? to.x - from.x : to.y - from.y;
  const Vec2 view = GetViewport().GetRect().Size();
  if (std::abs(moved) >= (m_horizontal ? view.x : view.y) && view.Length() > 0)
    Refresh(true);
  else if (std::abs(moved) > leastMovement || m_hasMoreToFill) {
    const bool endIsFull = FillEnd();
    m_hasMoreToFill = !FillStart() || !endIsFull;
  }
  if (std::abs(moved) > leastMovement)
    HandleScroll(m_horizontal ? (moved > 0 ? Direction::Right : Direction::Left)
                              : (moved > 0 ? Direction::Up : Direction::Down),
                 from, to);
  if (m_subContent && m_subContent->IsActive())
    m_subContent->SetPosition(to);
  OnValueChanged.Raise(from, to);
  if (HasMover())
    OnScrolling.Raise(IsDrag(), from, to);
  m_contentPreAnchoredPosition = GetContentPosition();
}

void ScrollView::HandleScroll(Direction direction, Vec2 from, Vec2 to)
{
  switch (direction) {
    case Direction::Left:
      return OnScrollLeft.Raise(from, to);
    case Direction::Up:
      return OnScrollUp.Raise(from, to);
    case Direction::Right:
      return OnScrollRight.Raise(from, to);
    case Direction::Down:
      return OnScrollDown.Raise(from, to);
  }
}

bool ScrollView::IsAutoScrolling() const
{
  return GetMover() != Mover::None && !IsDrag();
}

void ScrollView::SetContentPosition(Vec2 position, bool isClamp)
{
  if (isClamp)
    ScrollArea::SetContentPosition(GetClampContentPosition(position));
  else
    GetContent().SetPosition(position);
}

void ScrollView::ShiftContent(Vec2 by)
{
  ScrollArea::ShiftContent(by);
  m_contentPreAnchoredPosition += by;
}

void ScrollView::ClampContentPosition()
{
  ScrollArea::SetContentPosition(GetClampContentPosition(GetContentPosition()));
}

Vec2 ScrollView::GetClampContentPosition(Vec2 position) const
{
  const Vec2 beyond = GetContent().GetRect().Size() - GetViewport().GetRect().Size();
  if (m_horizontal)
    position.x = std::max(std::min(position.x, 0.0f), -std::max(beyond.x, 0.0f));
  else if (m_vertical)
    position.y = std::min(std::max(position.y, 0.0f), std::max(beyond.y, 0.0f));
  return position;
}

Vec2 ScrollView::CalculateContentTargetPosByItemIndex(int index, ScrollViewMoveType type) const
{
  const ScrollViewItemData* const data = GetDataByIndex(index);
  return data ? CalculateContentTargetPosByItem(*data, type) : Vec2();
}

Vec2 ScrollView::CalculateContentTargetPosByItem(const ScrollViewItemData& data,
                                                 ScrollViewMoveType type) const
{
  const Vec2 view = GetViewport().GetRect().Size(), size = GetSize(data), corner = data.GetPresetPos();
  Vec2 target = GetContentPosition();
  if (m_horizontal)
    target.x = view.x / 2 - corner.x - size.x / 2;
  else if (m_vertical)
    target.y = -corner.y - (type == ScrollViewMoveType::Middle ? view.y / 2 - size.y / 2 : 0);
  return GetClampContentPosition(target);
}

void ScrollView::ScrollToItem(int index, float time, Done onFinish)
{
  const ScrollViewItemData* const data = GetDataByIndex(index);
  if (data && data->IsPresetPosValid() && !IsTweening())
    DoContentScroll(CalculateContentTargetPosByItem(*data, ScrollViewMoveType::Middle), time,
                    std::move(onFinish));
}

void ScrollView::ScrollToPos(Vec2 position, float time, Done onFinish)
{
  if (IsTweening() || (!m_horizontal && !m_vertical))
    return;
  const Vec2 now = GetContentPosition();
  DoContentScroll(m_horizontal ? Vec2{position.x, now.y} : Vec2{now.x, position.y}, time,
                  std::move(onFinish));
}

void ScrollView::MoveToItem(int index, ScrollViewMoveType type)
{
  if (GetDataByIndex(index) && !IsTweening())
    ScrollArea::SetContentPosition(CalculateContentTargetPosByItemIndex(index, type));
}

void ScrollView::DoContentScroll(Vec2 position, float time, Done onFinish)
{
  AnimateTo(position, time, Ease::Linear, std::move(onFinish));
}

void ScrollView::StopScroll(bool isInvokeComplete)
{
  if (isInvokeComplete)
    FinishAnimation();
  else if (IsTweening())
    StopMovement();
}

ScrollArea* ScrollView::GetOuterArea() const
{
  return GetObject().GetParent() ? GetObject().GetParent()->GetAbove<ScrollArea>() : nullptr;
}

Vec2 ScrollView::GetScreenToCanvas() const
{
  const Canvas* canvas = nullptr;
  for (const SceneObject* object = &GetObject(); object; object = object->GetParent()) {
    if (const Canvas* const above = object->Get<Canvas>())
      canvas = above;
  }
  return canvas ? canvas->GetObject().GetRect().Size() / Application::GetScreenSize() : Vec2{1, 1};
}

void ScrollView::OnBeginDrag(PointerEvent& event)
{
  if (!m_isCanDrag || IsTweening() || Input::GetTouches().size() > 1)
    return;
  ScrollArea::OnBeginDrag(event);
  m_dragEvent = event;
  m_dragEvent.cancelled = true;
  m_dragStartTime = Clock::GameTime();
  OnTouchScrollBegin.Raise(event.pressPosition, event);
  m_preTouchPos = event.pressPosition;
  m_dragTaker = DragTaker::Nobody;
  if (ScrollArea* const outer = GetOuterArea())
    outer->OnBeginDrag(event);
}

void ScrollView::OnDrag(PointerEvent& event)
{
  if (!IsDrag() || event.touchId != m_dragEvent.touchId)
    return;
  m_dragEvent = event;
  m_dragEvent.cancelled = true;
  const Vec2 moved = (event.position - event.pressPosition) * GetScreenToCanvas();
  const bool isVertical = std::abs(moved.y) > std::abs(moved.x);
  if (m_dragTaker == DragTaker::Nobody) {
    const bool isOwnAxis = isVertical ? m_vertical : m_horizontal;
    const bool isFarEnough = isVertical ? std::abs(moved.y) >= m_dragY : std::abs(moved.x) >= m_dragX;
    if (isOwnAxis && isFarEnough)
      m_dragTaker = DragTaker::This;
    if (!isOwnAxis) {
      if (ScrollArea* const outer = GetOuterArea())
        outer->OnDrag(event);
      const auto* const outerView = GetObject().GetParent()->GetAbove<ScrollView>();
      if (outerView && outerView->m_dragTaker != DragTaker::Nobody)
        m_dragTaker = DragTaker::Outer;
    }
  } else if (m_dragTaker == DragTaker::Outer) {
    if (ScrollArea* const outer = GetOuterArea())
      outer->OnDrag(event);
  }
  if (IsTriggerScroll()) {
    ScrollArea::OnDrag(event);
    OnTouchScroll.Raise(m_preTouchPos, event.position, event);
  }
  m_preTouchPos = event.position;
}

void ScrollView::OnEndDrag(PointerEvent& event)
{
  if (!IsDrag() || event.touchId != m_dragEvent.touchId)
    return;
  m_dragEvent = event;
  ScrollArea::OnEndDrag(event);
}

void ScrollView::OnWheel(Vec2 notches)
{
  if (m_isCanDrag && !IsTweening())
    ScrollArea::OnWheel(notches);
}

// The outer list has received the beginning of each drag, so it also receives the end, no matter which list
// the drag has scrolled.
void ScrollView::OnMoverEnded(Mover mover)
{
  if (mover == Mover::Wheel)
    OnWheelEnd.Raise();
  if (mover != Mover::Finger)
    return;
  PointerEvent event = m_dragEvent;
  m_dragEndTime = Clock::GameTime();
  OnTouchScrollEnd.Raise(m_preTouchPos, event.position, event);
  m_preTouchPos = event.position;
  if (ScrollArea* const outer = GetOuterArea())
    outer->OnEndDrag(event);
  m_dragTaker = DragTaker::Nobody;
}

}  // namespace vessa
