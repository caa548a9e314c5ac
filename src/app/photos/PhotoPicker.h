#pragma once

#include "app/settings/SettingsPage.h"
#include "sdk/Photos.h"
#include "ui/lists/GridView.h"

namespace vessa {

// Lets the player choose one of his photos; touching it is all it takes. The context has their "folder", and
// "onChosen", an OnChosen.
class PhotoPicker : public SettingsPage {
public:
  using OnChosen = std::function<void(const std::string& path)>;  // empty: none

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
