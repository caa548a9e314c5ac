#include <algorithm>

#include "collections/NewPaintedWindow.h"
#include "framework/events/Screens.h"

namespace vessa {

// Shows one page of the player's own pictures. With "animate", its tab is selected when the page begins to
// turn, as after a swipe. A running turn is stopped first, because the list can't turn to another page during
// it.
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
