#include "gallery/lists/BaseListPage.h"

#include <algorithm>
#include <ranges>
#include <unordered_set>

#include "gallery/lists/LongPressMaskComp.h"
#include "gallery/lists/PictureRows.h"
#include "loading/GameAssetBackgroundLoader.h"
#include "ui/pictures/WorksWatch.h"
#include "ui/windows/TopTipWindow.h"

namespace vessa {

void BaseListPage::OnInit()
{
  PageViewItem::OnInit();
  ScrollView& list = GetScrollView();
  list.Init();
  Subscribe(list.OnScrolling, &BaseListPage::OnScrolling);
  Subscribe(list.OnScrollUp, &BaseListPage::OnMoved);
  Subscribe(list.OnScrollDown, &BaseListPage::OnMoved);
  Subscribe(GetObject().GetOrAdd<WorksWatch>().onChanged, &BaseListPage::OnRefresh);
}

// Updates the list and its visible items, because pictures may have been painted or thumbnails unloaded since
// the last update.
void BaseListPage::OnRefresh()
{
  TryAgain();
  RefrehsVisible();
}

void BaseListPage::OnRecycle()
{
  ScrollView& list = GetScrollView();
  list.ClearImmediately();
  list.StopMovement();
  list.SetContentPosition({}, false);
  m_isFilled = false;
  m_nextPage.Stop();
}

void BaseListPage::OnLateFrame()
{
  if (m_isBehind && IsAtStart())
    TryAgain();
  if (m_nextPage.IsDone() && (m_isBehind || !HasMoreBelow()))
    LoadNextPage();
}

void BaseListPage::AskForNextPage(const std::string& record, AskServer ask)
{
  if (!IsActive() || !m_nextPage.IsDone())
    return;
  m_nextPage = Run(AskUntilAnswered(record, 10, [record, ask = std::move(ask)](auto onAnswer) {
    const auto request = TopTipWindow::WatchRequest(record);
    ask([request, onAnswer](NetLoadResponseType result) { onAnswer(result); });
  }));
}

// Removes entries whose id has occurred before. The server's list can grow at its top between two requests,
// so a page can repeat the end of the previous one.
static std::vector<ScrollViewItemDataPtr> TakeEachOnce(std::vector<ScrollViewItemDataPtr> entries)
{
  std::unordered_set<std::string_view> known;
  std::erase_if(entries, [&](const ScrollViewItemDataPtr& entry) {
    return !entry->GetId().empty() && !known.insert(entry->GetId()).second;
  });
  return entries;
}

void BaseListPage::ShowEntries(const Entries& listed, Arrival arrival)
{
  const Entries entries = TakeEachOnce(listed);
  ScrollView& list = GetScrollView();
  const bool isNew = !std::exchange(m_isFilled, true);
  // ShowData() can leave the list slightly off its start, because it computes with rounded positions.
  const bool isAtTop = IsAtStart() && !list.IsDrag();
  const std::string first = GetFirstId();
  const auto next = std::ranges::find_if(
      entries, [](const ScrollViewItemDataPtr& entry) { return !entry->GetId().empty(); });
  const bool beginsAnew = next == entries.end() || (*next)->GetId() != first;
  if (isNew || (isAtTop && beginsAnew && arrival == Arrival::IntoView)) {
    list.ClearData();
    for (const ScrollViewItemDataPtr& entry : entries)
      list.AddData(entry);
    if (isNew) {
      const float last = GetLastPos().value_or(LastScrollViewPosData()).contentPos.y;
      list.SetContentPosition({0, std::max(last, GetLeastPos())}, false);
    }
    list.Refresh(true);
  } else {
    list.ShowData(entries);
    if (IsMain() || GetLastPos())  // entries may have been added above the visible ones
      OnMoved({}, list.GetContentPosition());
  }
  // A touch that was meant for the previous entry must not open the new one.
  if (!first.empty() && GetFirstId() != first)
    DataHelper::CheckAndSetClickGolalCD();
}

std::string BaseListPage::GetFirstId() const
{
  const ScrollView& list = GetScrollView();
  for (const ScrollViewItem* const item : list.GetItems()) {
    const ScrollViewItemData* const entry = list.GetDataByIndex(item->GetDataIndex());
    if (entry && !entry->GetId().empty())
      return entry->GetId();
  }
  return "";
}

std::vector<std::string> BaseListPage::GetPlace() const
{
  std::vector<std::string> place;
  const ScrollView& list = GetScrollView();
  for (const ScrollViewItem* const item : list.GetItems()) {
    const ScrollViewItemData* const entry = list.GetDataByIndex(item->GetDataIndex());
    if (m_isFilled && !IsAtStart() && entry && !entry->GetId().empty())
      place.push_back(entry->GetId());
  }
  return place;
}

bool BaseListPage::Reaches(const std::vector<std::string>& ids, const std::vector<std::string>& place)
{
  const auto isListed = [&](const std::string& id) { return std::ranges::count(ids, id) > 0; };
  if (place.empty())
    return true;
  const bool hasMost = 2 * std::ranges::count_if(place, isListed) > std::ssize(place);
  return hasMost && (ids.back() == place.back() || std::ranges::count(place, ids.back()) == 0);
}

void BaseListPage::OnScrolling(bool, Vec2 from, Vec2 to)
{
  LongPressMaskComp::CheckHideMaskWhenListScrolling(from, to);
}

void BaseListPage::OnMoved(Vec2, Vec2 to)
{
  const ScrollViewItem* const first = GetScrollView().GetFirstItem();
  if (!first)
    return;
  const Rect box = first->GetBounds();
  UpdateLastPos(first->GetDataIndex(), {box.x, box.y + box.height}, to);
}

void BaseListPage::ScrollToTop(std::function<void()> onFinish)
{
  ScrollView& list = GetScrollView();
  if (!IsMain() || !HasContent() || list.IsTweening())
    return;
  const float furthest = 2 * list.GetViewport().GetRect().height;
  if (list.GetContentPosition().y > furthest) {
    list.SetContentPosition({0, furthest}, false);
    list.Refresh(true);
  }
  list.ScrollToPos({0, 0}, 0.2f, std::move(onFinish));
}

bool BaseListPage::HasContent() const
{
  return std::ranges::any_of(GetScrollView().GetDataList(),
                             [](const ScrollViewItemDataPtr& entry) { return !entry->GetId().empty(); });
}

bool BaseListPage::HasMoreBelow() const
{
  const ScrollView& list = GetScrollView();
  const float end = -list.GetViewport().GetRect().height - list.GetContentPosition().y;
  const auto entries = list.GetDataList() | std::views::reverse;
  const auto last = std::ranges::find_if(
      entries, [](const ScrollViewItemDataPtr& entry) { return !entry->GetId().empty(); });
  return last != entries.end() && (*last)->GetPresetPos().y < end;
}

bool BaseListPage::MoveToEntry(int index)
{
  ScrollView& list = GetScrollView();
  if (!list.GetDataByIndex(index))
    return false;
  const Vec2 from = list.GetContentPosition();
  list.StopMovement();
  list.MoveToItem(index);
  list.Refresh(true);
  OnMoved(from, list.GetContentPosition());
  list.OnScrolling.Raise(false, from, list.GetContentPosition());
  return true;
}

void BaseListPage::PreLoadPictures() const
{
  constexpr int enough = 20;
  const ScrollView& list = GetScrollView();
  const ScrollViewItem* const last = list.GetLastItem();
  int count = 0;
  for (int i = last ? last->GetDataIndex() + 1 : 0; count < enough; ++i) {
    const ScrollViewItemData* const entry = list.GetDataByIndex(i);
    if (!entry)
      return;
    const auto* const row = ScrollViewCustomItemData::In(entry->GetData());
    if (!row)
      continue;
    for (const CustomSinglePicData& picture : row->singleInfos) {
      GameAssetBackgroundLoader::Instance()->LoadImageIcon(picture.picNameID);
      ++count;
    }
  }
}

}  // namespace vessa
