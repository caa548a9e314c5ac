#include "ui/BaseNetPictureComp.h"

namespace vessa {

static constexpr float askAgainAfter = 5;

void BaseNetPictureComp::OnCreated()
{
  Subscribe(GameResponse::Network::onNetworkStatusChanged, &BaseNetPictureComp::OnNetworkStatusChanged);
}

void BaseNetPictureComp::OnEnabled()
{
  if (!m_missing.empty())
    LoadPicture(m_missing);
}

void BaseNetPictureComp::Ask(TextureImage& element, PictureRequest request, CacheExtension::OnFinish onFinish)
{
  m_askAgain.Kill();
  m_missing = request.picNameID;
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
  if (texture)
    m_missing.clear();
  else if (IsActive())
    (m_askAgain = Tween()).AppendInterval(askAgainAfter).AppendCall([this] { LoadPicture(m_missing); });
  BasePictureComp_New::OnFinishLoadPicture(std::move(texture), info);
}

void BaseNetPictureComp::OnReleaseTexture()
{
  m_missing.clear();
  m_askAgain.Kill();
  BasePictureComp_New::OnReleaseTexture();
}

void BaseNetPictureComp::OnNetworkStatusChanged(const NetworkStatusChangedArgs& args)
{
  if (args.status != NetworkStatus::None && m_askAgain.IsActive())
    LoadPicture(m_missing);
}

}  // namespace vessa
