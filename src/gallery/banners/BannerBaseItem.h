#pragma once

#include "app/FeatureButton.h"
#include "net/NetBannerConfig.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/pictures/BaseNetPictureComp.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// Banner that the server has defined. It is shown as soon as its picture has been loaded.
class BannerBaseItem : public Component {
public:
  // Whether the banner can be shown. If it opens a part of the game, that must be available now. Any other
  // banner must have a picture.
  static bool CanShow(const NetBannerConfig& config);

  // Shows a banner. Later calls can change its texts and colours, but not a picture that has already been
  // loaded.
  void SetItem(const NetBannerConfig& config);
  void LoadPicture();  // loads the picture if it isn't loaded yet
  bool IsReady() const { return m_isReady; }
  std::string GetBannerId() const { return std::to_string(m_config.id); }

  // Raised after each attempt to load the picture, until one succeeds. The parameter is true on success.
  Event<bool> onLoaded;

  void OnCreated() override;

private:
  void OnClick();

  Ref<BaseNetPictureComp> m_picture;
  Ref<LocalizationAgent> m_title, m_des, m_label;
  Ref<SceneObject> m_button;
  Ref<Graphic> m_face;
  NetBannerConfig m_config;
  bool m_isReady = false;  // whether the picture has been loaded, even if it is unloaded later to save memory

  REFLECT_FIELDS(BannerBaseItem, m_picture, m_title, m_des, m_label, m_button, m_face)
};

}  // namespace vessa
