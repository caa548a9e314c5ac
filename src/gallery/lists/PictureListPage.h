#pragma once

#include <string>
#include <vector>

#include "gallery/lists/BaseListPage.h"
#include "gallery/lists/GalleryScrollView.h"

namespace vessa {

// Base class of pages with one list of pictures.
class PictureListPage : public BaseListPage {
public:
  virtual void RefreshSubList() = 0;  // updates the list after its data has changed
  void TryAgain() override { RefreshSubList(); }
  bool MoveToListItem(const std::string& picName) override;
  SceneObject* FindPicture(const std::string& picName) const override
  {
    return m_myScrollView->FindPicture(picName);
  }
  PicPaintStatusComp* FindPicturePPSC(const std::string& picName) const override
  {
    return m_myScrollView->FindPicturePPSC(picName);
  }
  GalleryScrollView& GetList() const { return *m_myScrollView; }
  ScrollView& GetScrollView() const override { return *m_myScrollView; }

protected:
  void ShowEntries(const std::vector<GalleryEntryPtr>& entries, Arrival arrival = Arrival::IntoView)
  {
    BaseListPage::ShowEntries({entries.begin(), entries.end()}, arrival);
  }

  Ref<GalleryScrollView> m_myScrollView;

  REFLECT_FIELDS_FROM(PictureListPage, BaseListPage, m_myScrollView)
};

}  // namespace vessa
