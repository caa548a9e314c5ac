#pragma once

#include "app/FeatureButton.h"
#include "net/NetBannerConfig.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/pictures/BaseNetPictureComp.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// A banner of the server. It shows once its picture has come.
class BannerBaseItem : public Component {
public:
  // False: nothing would open, so it isn't shown.
  static bool CanShow(const NetBannerConfig& config);

  void SetItem(const NetBannerConfig& config);  // again at any time
  void LoadPicture();                           // if it isn't there yet
  bool IsReady() const { return m_isReady; }
  std::string GetBannerId() const { return std::to_string(m_config.id); }

  Event<bool> onLoaded;  // whether the picture has come

  void OnCreated() override;

private:
  void OnClick();

  Ref<BaseNetPictureComp> m_picture;
  Ref<LocalizationAgent> m_title, m_des, m_label;
  Ref<SceneObject> m_button;
  Ref<Graphic> m_face;
  NetBannerConfig m_config;
  bool m_isReady = false;  // it stays so while memory needs its picture's room

  REFLECT_FIELDS(BannerBaseItem, m_picture, m_title, m_des, m_label, m_button, m_face)
};

}  // namespace vessa
