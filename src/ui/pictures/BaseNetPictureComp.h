#pragma once

#include "ui/pictures/AskAgain.h"
#include "ui/pictures/BasePictureComp_New.h"

namespace vessa {

// Shows an image of the server by its name: covers, badges, banners. One that doesn't come is asked for
// again, as long as it is in view.
class BaseNetPictureComp : public BasePictureComp_New {
public:
  void OnEnabled() override;

protected:
  void Ask(TextureImage& element, PictureRequest request, CacheExtension::OnFinish onFinish) override;
  void ShowTexture(TextureImage& element, std::shared_ptr<Texture> texture) override;
  void OnReleaseTexture() override;
  void OnFinishLoadPicture(std::shared_ptr<Texture> texture, const PictureLoadContextInfo& info) override;

private:
  bool m_needAdaptPicture = true;  // it is cut to its element
  TextureSizeAdaptStyle m_adaptStyle = TextureSizeAdaptStyle::Center;
  std::string m_name;
  bool m_isMissing = false;
  AskAgain m_askAgain;

  REFLECT_FIELDS_FROM(BaseNetPictureComp, BasePictureComp_New, m_needAdaptPicture, m_adaptStyle)
};

}  // namespace vessa
