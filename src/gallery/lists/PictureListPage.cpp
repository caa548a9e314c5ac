#include "gallery/lists/PictureListPage.h"

namespace vessa {

// A recommended picture is listed twice. The entry nearest to the view is the one that the player has opened.
bool PictureListPage::MoveToListItem(const std::string& picName)
{
  const auto isPicture = [&](const ScrollViewItemData& entry) {
    const auto* const row = ScrollViewCustomItemData::In(entry.GetData());
    return row && row->ContainsPic(picName);
  };
  const int middle = m_myScrollView->GetFirstItemIndex() + int(m_myScrollView->GetItems().size()) / 2;
  return MoveToEntry(m_myScrollView->FindItemDataIndex(isPicture, middle));
}

}  // namespace vessa
