/*
 * Keeps at most two pages alive: the main page and a backup page beside it. A drag, wheel step or
 * call picks a target, AnimateToItem() moves the content there, and FinishScroll() makes a reached
 * backup the new main page and lays the content out around it again. CheckItem() brings in the
 * neighbour while the content moves, and OnLateUpdate() pulls a view at rest back to a whole page.
 * Nearly everything needs a main page, so InitItem() has to come after the data.
 */
#include "ui/lists/PageView.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "ui/screen/GameSoundHelp.h"

namespace vessa {

void PageView::InitItem(int startIndex)
{
  if (!IsInit())
    Log::Error("PageView is not Init");
  const ScrollViewItemData* const data = GetDataByIndex(startIndex);
  if (!data)
    return Log::Error("PageView InitItem failed, data is wrong");
  RecycleAllItem(false);
  SetMainItem(VerifyItem(nullptr, *data));
  if (!m_mainItem)
    return;
  FillItem(*m_mainItem, *data);
  Layout();
}

void PageView::AddData(ScrollViewItemDataPtr data)
{
  if (data)
    ScrollView::AddData(std::move(data));
}

void PageView::Clear()
{
  RecycleAllItem(false);
  ClearData();
}

void PageView::ForeachItem(const ItemCallback& callback)
{
  // The callback may change the pages. The backup is remembered first and only visited if it is
  // still the current one.
  ScrollViewItem* const backup = m_backupItem;
  if (m_mainItem)
    callback(*m_mainItem);
  if (backup && backup == m_backupItem)
    callback(*backup);
}

void PageView::RecycleAllItem(bool recycleImmediately)
{
  ReleaseBackup();
  m_pool.ReadyRecycleItem(std::exchange(m_mainItem, nullptr));
  if (recycleImmediately)
    CheckWaitRecycleItem();
}

void PageView::ReleaseBackup()
{
  m_pool.ReadyRecycleItem(std::exchange(m_backupItem, nullptr));
}

void PageView::SetMainItem(ScrollViewItem* item)
{
  m_mainItem = item;
  if (item)
    item->SetIsMain(true);
}

// Returns the present page if it was made from the entry's template, otherwise replaces it by another one.
ScrollViewItem* PageView::VerifyItem(ScrollViewItem* present, const ScrollViewItemData& data)
{
  // A page that is kept still shows its old entry, so callers fill it afterwards. The result is
  // null if the pool has no item for the template.
  if (present && present->GetOriginName() == data.GetTemplateName())
    return present;
  m_pool.ReadyRecycleItem(present);
  ScrollViewItem* const item = m_pool.GetItem(data.GetTemplateName());
  if (item)
    ActivateItem(*item, -1);
  return item;
}

void PageView::OnInsertData(int, ScrollViewItemDataPtr)
{
  Log::Error("PageView没有InsertData的功能");
}

void PageView::OnDeleteData(int)
{
  Log::Error("PageView没有DeleteData的功能");
}

void PageView::OnRefresh()
{
  if (GetDataCount() == 0)
    return Log::Error("PageView Refresh failed, data is wrong");
  const ScrollViewItemData* const data = m_mainItem ? GetDataByIndex(m_mainItem->GetDataIndex()) : nullptr;
  // If the main page's entry is gone, the last one is opened: with the view at index 4 and 3
  // entries left, that is index 2. Without a main page it starts at 0.
  if (!data)
    return InitItem(m_mainItem ? GetDataCount() - 1 : 0);
  SetMainItem(VerifyItem(m_mainItem, *data));
  if (m_mainItem)
    FillItem(*m_mainItem, *data);
  // The backup is filled again through BringBackup(), or released if its entry no longer exists.
  if (m_backupItem && !BringBackup(m_backupItem->GetDataIndex()))
    ReleaseBackup();
}

// Makes the content long enough for the main page and its neighbours: three pages, or fewer if there is less
// data. OnLayout() puts the main page at the start, in the middle or at the end of the content.
void PageView::UpdateContentSize()
{
  const Vec2 page = (m_mainItem ? m_mainItem->GetObject() : GetViewport()).GetRect().Size();
  // With pages 600 wide, a space of 20, no padding and five entries, the content is 600 * 3 + 2 *
  // 20 = 1840 wide.
  const float count = std::clamp(GetDataCount(), 1, 3);
  if (m_horizontal)
    SetContentWidth(page.x * count + 2 * m_space.x + m_padding.left + m_padding.right);
  else if (m_vertical)
    SetContentHeight(page.y * count + 2 * m_space.y + m_padding.top + m_padding.bottom);
}

void PageView::OnLayout()
{
  if (!m_mainItem)
    return;
  const Vec2 content = GetContent().GetRect().Size();
  const int index = m_mainItem->GetDataIndex();
  // Index 0 is tested before the last index, so a single page stands at the start.
  if (index == 0)
    m_mainItem->SetLeftTop({m_padding.left, -m_padding.top});
  else if (m_horizontal && index == GetDataCount() - 1)
    m_mainItem->SetAnchoredPositionByPivotPos({content.x - m_padding.right, -m_padding.top}, {1, 1});
  else if (m_horizontal)
    m_mainItem->SetAnchoredPositionByPivotPos({content.x / 2, -m_padding.top}, {0.5f, 1});
  else if (index == GetDataCount() - 1)
    m_mainItem->SetAnchoredPositionByPivotPos({m_padding.left, m_padding.bottom - content.y}, {0, 0});
  else
    m_mainItem->SetAnchoredPositionByPivotPos({m_padding.left, -content.y / 2}, {0, 0.5f});
  // The main page may have got another place in the content, so the content jumps along with it
  // and the page stays in view.
  ScrollArea::SetContentPosition(GetAlignedPosition(*m_mainItem));
}

Vec2 PageView::GetAlignedPosition(const ScrollViewItem& page) const
{
  // The content has to move against the page's offset: a page whose left edge is at 620 needs the
  // content at -620. The y axis points up, so y + height is the top edge. The other axis keeps its
  // value.
  const Rect box = page.GetBounds();
  const Vec2 now = GetContentPosition();
  return m_horizontal ? Vec2{-box.x, now.y} : Vec2{now.x, -(box.y + box.height)};
}

// Places an entry next to the main page, even if other entries lie between them in the data.
ScrollViewItem* PageView::BringBackup(int index)
{
  const ScrollViewItemData* const data = GetDataByIndex(index);
  if (!data || !m_mainItem || index == m_mainItem->GetDataIndex())
    return nullptr;
  // There is only one backup. If it shows another entry, for example the neighbour on the other
  // side, it is reused or replaced here.
  m_backupItem = VerifyItem(m_backupItem, *data);
  if (!m_backupItem)
    return nullptr;
  m_backupItem->SetIsMain(false);
  FillItem(*m_backupItem, *data);
  const Rect main = m_mainItem->GetBounds();
  const float top = main.y + main.height;
  const bool isLater = index > m_mainItem->GetDataIndex();
  if (m_horizontal && isLater)
    m_backupItem->SetLeftTop({main.x + main.width + m_space.x, top});
  else if (m_horizontal)
    m_backupItem->SetAnchoredPositionByPivotPos({main.x - m_space.x, top}, {1, 1});
  else if (isLater)
    m_backupItem->SetLeftTop({main.x, main.y - m_space.y});
  else
    m_backupItem->SetAnchoredPositionByPivotPos({main.x, top + m_space.y}, {0, 0});
  return m_backupItem;
}

void PageView::CheckItem()
{
  if (!m_mainItem || IsTweening())
    return;
  const Rect main = m_mainItem->GetViewportBounds();
  const float progress = Along({main.x, main.y + main.height});
  // Main page moved by 10 towards later pages: progress is 10 and the next index is wanted. Up to
  // 1 unit counts as no movement. Beyond the first or last entry, BringBackup() finds no data and
  // does nothing.
  const int wanted = m_mainItem->GetDataIndex() + (progress > 1 ? 1 : progress < -1 ? -1 : 0);
  const bool isThere = m_backupItem && m_backupItem->GetDataIndex() == wanted;
  if (wanted != m_mainItem->GetDataIndex() && !isThere)
    BringBackup(wanted);
}

// After any movement, the view returns to a whole page.
void PageView::OnLateUpdate()
{
  if (m_mainItem && GetMover() == Mover::None) {
    // The tolerance of 1 unit keeps tiny differences from starting a new animation. The backup
    // goes only when the view is at rest and aligned, because until then it may be visible.
    if ((GetAlignedPosition(*m_mainItem) - GetContentPosition()).Length() > 1)
      AnimateToItem(m_mainItem->GetDataIndex(), moveTime, true, nullptr);
    else
      ReleaseBackup();
  }
  CheckItem();
  ScrollView::OnLateUpdate();
}

void PageView::OnBeginDrag(PointerEvent& event)
{
  if (m_isCanDrag && !IsTweening())
    ScrollView::OnBeginDrag(event);
}

void PageView::OnEndDrag(PointerEvent& event)
{
  // Read before the base call, because that call can end the drag. If IsDrag() still holds
  // afterwards, the drag goes on and no page is turned.
  const bool isOwn = IsDrag() && IsTriggerScroll();
  ScrollView::OnEndDrag(event);
  if (!isOwn || IsDrag() || IsTweening() || !m_mainItem)
    return;
  if (event.cancelled)
    AnimateToItem(m_mainItem->GetDataIndex(), moveTime, true, nullptr);
  else
    TurnAfterDrag(Along(event.position - event.pressPosition), float(m_dragEndTime - m_dragStartTime));
}

// If the view is hidden during a drag, it shows a whole page afterwards. An animated turn continues.
void PageView::OnDisabled()
{
  ScrollView::OnDisabled();
  // A running turn still needs the backup as its target, so nothing is released here.
  if (IsTweening() || !m_mainItem)
    return;
  ReleaseBackup();
  Layout();
}

void PageView::TurnAfterDrag(float moved, float time)
{
  const int index = m_mainItem->GetDataIndex();
  const bool isForward = moved > 0;
  const int next = std::clamp(index + (isForward ? 1 : -1), 0, GetDataCount() - 1);
  if (next == index)  // The player has dragged beyond the first or last page. The view returns by itself.
    return ReleaseBackup();
  // With the default limits, 150 pixels in 0.2 s turn the page, while 60 pixels in 0.2 s or a drag
  // of 0.01 s go back to the present one.
  if (time <= m_maxLimitDragTime) {
    const bool isFlick = time >= m_minlimitDragTime && std::abs(moved) >= m_limitDragDistance;
    AnimateToItem(isFlick ? next : index, time, true, nullptr);
    if (isFlick && m_horizontal)
      GameSoundHelp::PlaySound2D("tab_0813", 1);
    return;
  }
  const Rect main = m_mainItem->GetViewportBounds(), view = GetViewBox();
  const float progress = Along({main.x, main.y + main.height});
  const float half = (m_horizontal ? view.width : view.height) / 2;
  // Forward, the page turns when the main page's far edge reaches the middle of the view: in a
  // view of 600, a page of 800 must move by 500. Backward, its near edge has to reach the middle,
  // which takes 300.
  const float rest = (m_horizontal ? main.width : main.height) - half;
  const bool isPastCentre = isForward ? progress >= rest : -progress >= half;
  AnimateToItem(isPastCentre ? next : index, moveTime, true, nullptr);
}

void PageView::OnWheel(Vec2 notches)
{
  // Seconds between two turns, because a single sweep over a touchpad sends many notches.
  constexpr double pageTime = 0.25;
  const double now = Clock::RealTime();
  if (!m_isCanDrag || IsDrag() || now - m_wheelTurnTime < pageTime)
    return;
  // A horizontal view takes both wheel axes, so an ordinary wheel turned down also leads to later
  // pages.
  const float further = m_horizontal ? notches.x - notches.y : -notches.y;
  // A change of direction drops what was collected the other way.
  if (further * m_notches < 0)
    m_notches = 0;
  m_notches += further;
  if (std::abs(m_notches) < 1)
    return;
  m_wheelTurnTime = now;
  // Three steps of 0.4 add up to 1.2 and turn one page; the surplus of 0.2 is dropped.
  Turn(std::exchange(m_notches, 0.0f) > 0 ? 1 : -1);
}

void PageView::Turn(int pages)
{
  // This has to come before the index is read, because completing a running turn can change the
  // main page.
  StopScroll(true);
  const int index = m_mainItem ? std::clamp(m_mainItem->GetDataIndex() + pages, 0, GetDataCount() - 1) : 0;
  if (m_mainItem && index != m_mainItem->GetDataIndex())
    AnimateToItem(index, moveTime, true, nullptr);
}

ScrollViewItem* PageView::GetNextMainItem() const
{
  // A backup alone isn't enough: it also exists while the view returns to the main page, and then
  // m_goal is the main page's index.
  const bool turns = IsTweening() && m_backupItem && m_backupItem->GetDataIndex() == m_goal;
  return turns ? m_backupItem : m_mainItem;
}

void PageView::ScrollToItem(int index, Done onFinish)
{
  // During a turn the request is dropped, and onFinish isn't called.
  if (GetDataByIndex(index) && !IsTweening())
    AnimateToItem(index, moveTime, false, std::move(onFinish));
}

void PageView::AnimateToItem(int index, float time, bool isAuto, Done onFinish)
{
  if (!m_mainItem)
    return Log::Error("__ScrollToItem, mainItem 意外的为 null");
  const bool isBackup = m_backupItem && m_backupItem->GetDataIndex() == index;
  ScrollViewItem* const target = index == m_mainItem->GetDataIndex() ? m_mainItem
                                 : isBackup                          ? m_backupItem
                                                                     : BringBackup(index);
  // Without a target no movement starts, so neither the events nor onFinish follow.
  if (!target)
    return;
  m_goal = index;
  OnBeginScrollToItem.Raise(target, isAuto);
  // A flick passes its own duration, so a fast one of 0.08 s still gets an animation of 0.2 s.
  DoContentScroll(GetAlignedPosition(*target), std::clamp(time, 0.2f, 0.5f),
                  [this, isAuto, target, onFinish] { FinishScroll(isAuto, target, onFinish); });
}

void PageView::FinishScroll(bool isAuto, ScrollViewItem* target, const Done& onFinish)
{
  // If the view went to the backup, the old main page returns to the pool and the backup takes its
  // role. Otherwise the view came back and the backup is no longer needed.
  if (target == m_backupItem && m_backupItem) {
    m_pool.ReadyRecycleItem(m_mainItem);
    SetMainItem(std::exchange(m_backupItem, nullptr));
  } else {
    ReleaseBackup();
  }
  // Laid out before the event and onFinish, so that both find the new main page in its final
  // place.
  Layout();
  OnFinishScrollToItem.Raise(m_mainItem, isAuto);
  if (onFinish)
    onFinish();
}

// The move type has no effect, since the view always rests on a whole page. The jump raises no
// scroll events.
void PageView::MoveToItem(int index, ScrollViewMoveType)
{
  const ScrollViewItemData* const data = GetDataByIndex(index);
  if (!data || IsTweening())
    return;
  ReleaseBackup();
  SetMainItem(VerifyItem(m_mainItem, *data));
  if (!m_mainItem)
    return;
  FillItem(*m_mainItem, *data);
  Layout();
}

}  // namespace vessa
