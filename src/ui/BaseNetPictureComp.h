#pragma once

#include "framework/events/Network.h"
#include "ui/BasePictureComp_New.h"

namespace vessa {

// Shows an image of the server by its name: covers, badges, banners. One that doesn't come is asked for
// again, as long as it is in view.
class BaseNetPictureComp : public BasePictureComp_New {
public:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { m_askAgain.Kill(); }

protected:
  void Ask(TextureImage& element, PictureRequest request, CacheExtension::OnFinish onFinish) override;
  void ShowTexture(TextureImage& element, std::shared_ptr<Texture> texture) override;
  void OnReleaseTexture() override;
  void OnFinishLoadPicture(std::shared_ptr<Texture> texture, const PictureLoadContextInfo& info) override;

private:
  void OnNetworkStatusChanged(const NetworkStatusChangedArgs& args);

  bool m_needAdaptPicture = true;  // it is cut to its element
  TextureSizeAdaptStyle m_adaptStyle = TextureSizeAdaptStyle::Center;
  std::string m_missing;  // the image's name
  Sequence m_askAgain;

  REFLECT_FIELDS_FROM(BaseNetPictureComp, BasePictureComp_New, m_needAdaptPicture, m_adaptStyle)
};

}  // namespace vessa
