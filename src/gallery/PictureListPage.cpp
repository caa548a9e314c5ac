#include "gallery/PictureListPage.h"

#include <algorithm>

#include "gallery/LongPressMaskComp.h"

namespace vessa {

void PictureListPage::OnInit()
{
  PageViewItem::OnInit();
  m_myScrollView->Init();
  Subscribe(m_myScrollView->OnScrolling, &PictureListPage::OnScrolling);
  Subscribe(m_myScrollView->OnScrollUp, &PictureListPage::OnMoved);
  Subscribe(m_myScrollView->OnScrollDown, &PictureListPage::OnMoved);
}

// While the page was hidden, pictures may have been painted and thumbnails dropped.
void PictureListPage::OnRefresh()
{
  TryAgain();
  RefrehsVisible();
}

void PictureListPage::OnRecycle()
{
  m_myScrollView->ClearImmediately();
  m_myScrollView->StopMovement();
  m_myScrollView->SetContentPosition({}, false);
  m_isFilled = false;
}

static std::string GetPicture(const std::any& entry)
{
  const auto* const row = ScrollViewCustomItemData::In(entry);
  return row ? row->singleInfos.front().picNameID : "";
}

// At its upper end the list stays there, so that new pictures come in.
void PictureListPage::ShowEntries(std::vector<GalleryEntryPtr> entries)
{
  GalleryScrollView& list = *m_myScrollView;
  const bool isNew = !std::exchange(m_isFilled, true);
  const bool isAtTop = list.GetContentPosition().y <= GetUpperEnd() && !list.IsDrag();
  const std::string first = GetFirstPicture();
  const auto next = std::ranges::find_if(
      entries, [](const GalleryEntryPtr& entry) { return !GetPicture(entry->GetData()).empty(); });
  const bool beginsAnew = next == entries.end() || GetPicture((*next)->GetData()) != first;
  if (!isNew && !(isAtTop && beginsAnew))
    return list.ShowData(std::move(entries));
  list.ClearData();
  for (GalleryEntryPtr& entry : entries)
    list.AddData(std::move(entry));
  if (isNew)
    list.SetContentPosition({0, std::max(GetLastPos().value_or(0), GetLeastPos())}, false);
  list.Refresh(true);
  // A touch that was meant for the picture before opens nothing.
  if (!first.empty() && GetFirstPicture() != first)
    DataHelper::CheckAndSetClickGolalCD();
}

std::string PictureListPage::GetFirstPicture() const
{
  std::string picture;
  for (const ScrollViewItem* item = m_myScrollView->GetFirstItem(); item && picture.empty();
       item = item->GetNextItem())
    picture = GetPicture(item->GetMyData());
  return picture;
}

void PictureListPage::OnScrolling(bool, Vec2 from, Vec2 to)
{
  LongPressMaskComp::CheckHideMaskWhenListScrolling(from, to);
}

void PictureListPage::OnMoved(Vec2, Vec2 to)
{
  const ScrollViewItem* const first = m_myScrollView->GetFirstItem();
  if (!first)
    return;
  const Rect box = first->GetBounds();
  UpdateLastPos(first->GetDataIndex(), {box.x, box.y + box.height}, to);
}

void PictureListPage::ScrollToTop(std::function<void()> onFinish)
{
  GalleryScrollView& list = *m_myScrollView;
  if (!IsMain() || !HasPictures() || list.IsTweening())
    return;
  list.StopMovement();
  const float furthest = 2 * list.GetViewport().GetRect().height;
  if (list.GetContentPosition().y > furthest) {
    list.SetContentPosition({0, furthest}, false);
    list.Refresh(true);
  }
  list.ScrollToPos({0, 0}, 0.2f, std::move(onFinish));
}

bool PictureListPage::HasPictures() const
{
  return std::ranges::any_of(m_myScrollView->GetDataList(), [](const ScrollViewItemDataPtr& entry) {
    return ScrollViewCustomItemData::In(entry->GetData()) != nullptr;
  });
}

bool PictureListPage::MoveToListItem(const std::string& picName)
{
  GalleryScrollView& list = *m_myScrollView;
  const int index = list.FindItemDataIndex([&](const ScrollViewItemData& entry) {
    const auto* const row = ScrollViewCustomItemData::In(entry.GetData());
    return row && row->ContainsPic(picName);
  });
  if (index < 0)
    return false;
  const Vec2 from = list.GetContentPosition();
  list.StopMovement();
  list.MoveToItem(index);
  list.Refresh(true);
  OnMoved(from, list.GetContentPosition());
  OnScrolling(false, from, list.GetContentPosition());
  return true;
}

}  // namespace vessa
