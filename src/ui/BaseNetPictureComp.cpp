#include "ui/BaseNetPictureComp.h"

namespace vessa {

static constexpr float askAgainAfter = 5;

void BaseNetPictureComp::OnCreated()
{
  Subscribe(GameResponse::Network::onNetworkStatusChanged, &BaseNetPictureComp::OnNetworkStatusChanged);
}

void BaseNetPictureComp::LoadPicture(const std::string& picName)
{
  if (picName.empty())
    return ReleaseTexture(true);
  OnStartLoadPicture();
  m_picName = picName;
  Ask();
}

void BaseNetPictureComp::Ask()
{
  m_askAgain.Kill();
  CacheExtension::LoadPicture(
      GetRawImage(), {.picNameID = m_picName, .type = PicTextureType::NetImageIcon},
      [self = Ref<BaseNetPictureComp>(this)](std::shared_ptr<Texture> texture, const auto& info) {
        if (self)
          self->OnFinishLoadPicture(std::move(texture), info);
      });
}

void BaseNetPictureComp::OnFinishLoadPicture(std::shared_ptr<Texture> texture,
                                             const PictureLoadContextInfo& info)
{
  if (texture)
    m_picName.clear();
  else if (IsActive())
    (m_askAgain = Tween()).AppendInterval(askAgainAfter).AppendCall([this] { Ask(); });
  BasePictureComp_New::OnFinishLoadPicture(std::move(texture), info);
}

void BaseNetPictureComp::OnReleaseTexture()
{
  m_picName.clear();
  m_askAgain.Kill();
  BasePictureComp_New::OnReleaseTexture();
}

void BaseNetPictureComp::OnEnabled()
{
  if (!m_picName.empty())
    Ask();
}

void BaseNetPictureComp::OnNetworkStatusChanged(const NetworkStatusChangedArgs& args)
{
  if (args.status != NetworkStatus::None && m_askAgain.IsActive())
    Ask();
}

}  // namespace vessa
