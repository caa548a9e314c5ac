#pragma once

#include "ui/BasePictureComp_New.h"

namespace vessa {

// Shows an image of the server by its name: covers, badges, banners.
class BaseNetPictureComp : public BasePictureComp_New {
protected:
  void Ask(TextureImage& element, PictureRequest request, CacheExtension::OnFinish onFinish) override;
  void ShowTexture(TextureImage& element, std::shared_ptr<Texture> texture) override;

private:
  bool m_needAdaptPicture = true;  // it is cut to its element
  TextureSizeAdaptStyle m_adaptStyle = TextureSizeAdaptStyle::Center;

  REFLECT_FIELDS_FROM(BaseNetPictureComp, BasePictureComp_New, m_needAdaptPicture, m_adaptStyle)
};

}  // namespace vessa
