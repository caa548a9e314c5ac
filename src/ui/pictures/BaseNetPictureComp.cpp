#include "ui/pictures/BaseNetPictureComp.h"

namespace vessa {

// Requests an image again that hadn't been loaded when the object was hidden.
void BaseNetPictureComp::OnEnabled()
{
  if (m_isMissing)
    LoadPicture(m_name);
}

void BaseNetPictureComp::Ask(TextureImage& element, PictureRequest request, CacheExtension::OnFinish onFinish)
{
  m_askAgain.Stop();
  if (std::exchange(m_name, request.picNameID) != request.picNameID)
    m_askAgain.BeginAnew();
  m_isMissing = true;
  request.type = PicTextureType::NetImageIcon;
  CacheExtension::LoadPicture(&element, request, std::move(onFinish));
}

void BaseNetPictureComp::ShowTexture(TextureImage& element, std::shared_ptr<Texture> texture)
{
  CacheExtension::SetTexture(&element, std::move(texture), m_needAdaptPicture, m_adaptStyle);
}

void BaseNetPictureComp::OnFinishLoadPicture(std::shared_ptr<Texture> texture,
                                             const PictureLoadContextInfo& info)
{
  m_isMissing = !texture;
  if (m_isMissing)
    m_askAgain.Plan(*this, [this] { LoadPicture(m_name); });
  else
    m_askAgain.BeginAnew();
  BasePictureComp_New::OnFinishLoadPicture(std::move(texture), info);
}

void BaseNetPictureComp::OnReleaseTexture()
{
  m_name.clear();
  m_isMissing = false;
  m_askAgain.BeginAnew();
  BasePictureComp_New::OnReleaseTexture();
}

}  // namespace vessa
