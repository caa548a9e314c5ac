#pragma once

#include "app/settings/SettingsPage.h"
#include "phone/Photos.h"
#include "ui/lists/GridView.h"

namespace vessa {

// Lets the player choose a photo with one click. The window is opened with a context that contains "folder",
// where the photos are, and "onChosen", an OnChosen.
class PhotoPicker : public SettingsPage {
public:
  using OnChosen = std::function<void(const std::string& path)>;  // "path" is empty if no photo was chosen

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void Choose(const std::string& path);

private:
  void ShowPhotos(const std::vector<Photo>& photos);

  Ref<GridView> m_view;
  Ref<SceneObject> m_empty, m_loading;
  OnChosen m_onChosen;
  std::string m_chosen;

  REFLECT_FIELDS_FROM(PhotoPicker, SettingsPage, m_view, m_empty, m_loading)
};

}  // namespace vessa
