#pragma once

#include "app/IGameMainPanel.h"
#include "engine/Button.h"
#include "engine/TextureImage.h"
#include "framework/events/UIBridge.h"
#include "gallery/GalleryScrollView.h"

namespace vessa {

// A picture in the list: painted as far as it is, or its unpainted thumbnail.
class GalleryPictureItem : public ScrollViewItem {
public:
  void OnRefreshData(int index, const std::any& data) override;
  const std::string& GetPicName() const { return m_picName; }

private:
  void OnClick();
  void ShowPicture(std::shared_ptr<Texture> texture);

  Ref<TextureImage> m_picture;
  Ref<Button> m_button;
  std::string m_picName;
  bool m_isSubscribed = false;

  REFLECT_FIELDS_FROM(GalleryPictureItem, ScrollViewItem, m_picture, m_button)
};

// The pictures that come with the game. A touch opens one.
class NewGalleryWindow : public Component, public IGameMainPanel {
public:
  static inline Ref<NewGalleryWindow> m_instance;

  GameMainPanelType GetGameMainPanelType() const override { return GameMainPanelType::Gallery; }
  void PanelInit() override { m_instance = this; }
  void OnPanelInitEnd() override;
  void OnBeforeShow() override;
  void OpenPicture(const std::string& picName);

private:
  Ref<GalleryScrollView> m_list;

  REFLECT_FIELDS(NewGalleryWindow, m_list)
};

}  // namespace vessa
