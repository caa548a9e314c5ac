#pragma once

#include <set>

#include "app/settings/SettingsPage.h"
#include "gallery/lists/GalleryScrollView.h"
#include "gallery/lists/PickedCover.h"

namespace vessa {

// Lists the pictures that the player has hidden from the gallery, and restores the selected ones.
class Panel_BlockedPicture : public SettingsPage, public IPictureChoice {
public:
  static void ShowView();

  bool IsPicked(const ScrollViewCustomItemData& row) const override;
  void Pick(const ScrollViewCustomItemData& row) override;

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;

private:
  void ShowPictures();
  void SetPicked(std::set<std::string> names);

  Ref<GalleryScrollView> m_scrollView;
  Ref<SceneObject> m_bottomPanel;  // buttons that are shown while a picture is selected
  Ref<SceneObject> m_btn_commit, m_btn_cancel;
  Ref<SceneObject> m_rect_noPicTip;
  std::set<std::string> m_picSet;  // names of the selected pictures

  REFLECT_FIELDS_FROM(Panel_BlockedPicture, SettingsPage, m_scrollView, m_bottomPanel, m_btn_commit,
                      m_btn_cancel, m_rect_noPicTip)
};

}  // namespace vessa
