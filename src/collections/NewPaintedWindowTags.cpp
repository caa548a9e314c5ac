#include <algorithm>

#include "collections/NewPaintedWindow.h"
#include "framework/events/Screens.h"

namespace vessa {

// An animated turn selects the tag when it begins, as a swipe does. A turn that still runs gives way: what is
// stored, selected and shown is always the same tag.
void NewPaintedWindow::ScrollToOneTagType(PaintTagType type, bool animate, std::function<void()> onAniFinsh)
{
  const auto found = std::ranges::find(m_catalogTagList, type, &NewPaintedTagComp::GetType);
  if (found != m_catalogTagList.end()) {
    const int index = int(found - m_catalogTagList.begin());
    if (animate)
      m_curType = type;
    else
      RecordCurTagAndSetCatalog(type, false);
    m_multPageList->StopScroll();
    if (animate)
      m_multPageList->ScrollToItem(index, std::move(onAniFinsh));
    else
      m_multPageList->MoveToItem(index);
  }
  UIBridge::onChangePaintedTag.Raise({});
}

void NewPaintedWindow::RecordCurTagAndSetCatalog(PaintTagType type, bool animate)
{
  m_curType = type;
  for (NewPaintedTagComp* const tag : m_catalogTagList)
    tag->SetSelect(type, animate);
}

void NewPaintedWindow::OnBegainPageListScroll(ScrollViewItem* page, bool)
{
  if (const auto* const type = std::any_cast<PaintTagType>(&page->GetMyData()))
    RecordCurTagAndSetCatalog(*type, true);
}

}  // namespace vessa
