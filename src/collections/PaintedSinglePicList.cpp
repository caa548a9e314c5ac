#include "collections/PaintedSinglePicList.h"

#include "app/GameMainWindow.h"
#include "collections/NewPaintedNoDataTipComp.h"
#include "collections/NewPaintedWindow.h"
#include "gallery/lists/ListPosRecord.h"

namespace vessa {

void PaintedSinglePicList::OnInit()
{
  PictureListPage::OnInit();
  Padding padding = m_myScrollView->GetPadding();
  padding.bottom = GameMainWindow::GetBottomMenuTotalHeight();
  m_myScrollView->SetPadding(padding);
}

void PaintedSinglePicList::OnRefreshData(int, const std::any& data)
{
  const auto tagType = std::any_cast<PaintTagType>(data);
  if (tagType != m_tagType)
    OnRecycle();
  m_tagType = tagType;
  m_myScrollView->FitToScreen(false);
  RefreshSubList();
}

void PaintedSinglePicList::OnRecycle()
{
  PictureListPage::OnRecycle();
  m_isFilled = false;
  m_shown.clear();
}

void PaintedSinglePicList::RefreshSubList()
{
  WorksRows& rows = NewPaintedWindow::m_instance->GetRows(m_tagType);
  std::vector<GalleryEntryPtr> entries = rows.Collect();
  if (!rows.IsComplete())
    NextFrame([this] { RefreshSubList(); });
  const bool wasFilled = std::exchange(m_isFilled, true);
  if (wasFilled && entries == m_shown)
    return;
  m_shown = entries;
  if (entries.empty())
    entries.push_back(MakeTip());
  ShowEntries(std::move(entries));
}

GalleryEntryPtr PaintedSinglePicList::MakeTip() const
{
  const Padding& padding = m_myScrollView->GetPadding();
  const Vec2 size = m_myScrollView->GetViewport().GetRect().Size() - padding.Size();
  return std::make_shared<GalleryScrollViewItemData>("MyPaintNonPicTipPanel",
                                                     NewPaintedNoDataTipData{m_tagType, size}, size);
}

std::optional<LastScrollViewPosData> PaintedSinglePicList::GetLastPos() const
{
  return ListPosRecord::PaintedRecord->GetLastPos(m_tagType);
}

void PaintedSinglePicList::UpdateLastPos(int index, Vec2 pos, Vec2 contentPos)
{
  ListPosRecord::PaintedRecord->UpdateLastPos(m_tagType, index, pos, contentPos);
}

}  // namespace vessa
