#pragma once

#include "ui/pictures/AskAgain.h"
#include "ui/pictures/BasePictureComp_New.h"

namespace vessa {

// Shows an image of the server by its name: covers, badges, banners. A failed download is retried as long as
// the image is visible.
class BaseNetPictureComp : public BasePictureComp_New {
public:
  void OnEnabled() override;

protected:
  void Ask(TextureImage& element, PictureRequest request, CacheExtension::OnFinish onFinish) override;
  void ShowTexture(TextureImage& element, std::shared_ptr<Texture> texture) override;
  void OnReleaseTexture() override;
  void OnFinishLoadPicture(std::shared_ptr<Texture> texture, const PictureLoadContextInfo& info) override;

private:
  bool m_needAdaptPicture = true;  // whether the picture is cropped to fit its element
  TextureSizeAdaptStyle m_adaptStyle = TextureSizeAdaptStyle::Center;
  std::string m_name;
  bool m_isMissing = false;
  AskAgain m_askAgain;

  REFLECT_FIELDS_FROM(BaseNetPictureComp, BasePictureComp_New, m_needAdaptPicture, m_adaptStyle)
};

}  // namespace vessa
