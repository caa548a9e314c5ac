#include "picture/DetailPicturePanel.h"

namespace vessa {

void DetailPicturePanel::LoadPicture(const std::string& picName, bool wallpaper)
{
  ShowHighPicture();
  PictureRequest request{.picNameID = picName,
                         .type = PicTextureType::Paint_Low,
                         .aspect = ToAspect(wallpaper),
                         .priority = LoadPriority::High};
  CacheExtension::LoadPicture(&GetHighPicture(), request, [=, this](auto thumbnail, const auto&) mutable {
    Show(thumbnail);
    request.type = thumbnail ? PicTextureType::Paint_High : PicTextureType::NoPaint_High;
    CacheExtension::LoadPicture(&GetHighPicture(), request, [this](auto picture, const auto&) {
      if (picture)
        Show(picture);
    });
  });
}

void DetailPicturePanel::Show(std::shared_ptr<Texture> texture)
{
  CacheExtension::SetTexture(&GetHighPicture(), std::move(texture));
}

}  // namespace vessa
