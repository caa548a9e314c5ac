#include "gallery/lists/PictureListPage.h"

namespace vessa {

bool PictureListPage::MoveToListItem(const std::string& picName)
{
  return MoveToEntry(m_myScrollView->FindItemDataIndex([&](const ScrollViewItemData& entry) {
    const auto* const row = ScrollViewCustomItemData::In(entry.GetData());
    return row && row->ContainsPic(picName);
  }));
}

}  // namespace vessa
