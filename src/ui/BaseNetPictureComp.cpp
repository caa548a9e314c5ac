#include "ui/BaseNetPictureComp.h"

namespace vessa {

void BaseNetPictureComp::Ask(TextureImage& element, PictureRequest request, CacheExtension::OnFinish onFinish)
{
  request.type = PicTextureType::NetImageIcon;
  CacheExtension::LoadPicture(&element, request, std::move(onFinish));
}

void BaseNetPictureComp::ShowTexture(TextureImage& element, std::shared_ptr<Texture> texture)
{
  CacheExtension::SetTexture(&element, std::move(texture), m_needAdaptPicture, m_adaptStyle);
}

}  // namespace vessa
