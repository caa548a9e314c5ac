#include "ui/pictures/BasePictureComp_New.h"

#include "ui/pictures/IPicLoading.h"

namespace vessa {

PictureRequest BasePictureComp_New::MakeRequest(const std::string& picName, LoadPriority priority) const
{
  return {.picNameID = picName,
          .aspect = GetLoadPictureParam_PicAspectType(),
          .priority = priority,
          .recoverFromNetIfNotExist = GetLoadPictureParam_RecoverFromNetIfNotExist()};
}

void BasePictureComp_New::LoadPicture(const std::string& picName, LoadPriority priority)
{
  if (picName.empty())
    return ReleaseTexture(true);
  OnStartLoadPicture();
  Ask(*m_rawImage, MakeRequest(picName, priority),
      [self = Ref<BasePictureComp_New>(this)](std::shared_ptr<Texture> texture, const auto& info) {
        if (self)
          self->OnFinishLoadPicture(std::move(texture), info);
      });
}

void BasePictureComp_New::Ask(TextureImage& element, PictureRequest request,
                              CacheExtension::OnFinish onFinish)
{
  CacheExtension::LoadPictureSmart(&element, request, std::move(onFinish));
}

void BasePictureComp_New::ShowTexture(TextureImage& element, std::shared_ptr<Texture> texture)
{
  CacheExtension::SetTexture(&element, std::move(texture), true);
}

void BasePictureComp_New::LoadPictureBig(const std::string& picName, bool hasPaint, LoadPriority priority)
{
  if (picName.empty())
    return ReleaseTexture(true);
  OnStartLoadPicture();
  PictureRequest request = MakeRequest(picName, priority);
  request.type = hasPaint ? PicTextureType::Paint_High : PicTextureType::NoPaint_High;
  CacheExtension::LoadPicture(m_rawImage.Get(), request,
                              [self = Ref<BasePictureComp_New>(this), picName, priority](
                                  std::shared_ptr<Texture> texture, const auto& info) {
                                if (self && texture)
                                  self->OnFinishLoadPicture(std::move(texture), info);
                                else if (self)
                                  self->LoadPicture(picName, priority);
                              });
}

void BasePictureComp_New::ReleaseTexture(bool showLoadingUI)
{
  OnReleaseTexture();
  if (showLoadingUI)
    OnStartLoadPicture();
}

void BasePictureComp_New::OnReleaseTexture()
{
  CacheExtension::SetTexture(m_rawImage.Get(), nullptr);
}

void BasePictureComp_New::Release()
{
  OnRelease();
}

void BasePictureComp_New::OnRelease()
{
  OnReleaseTexture();
  GetObject().Destroy();
}

bool BasePictureComp_New::TextureIsReady() const
{
  return m_rawImage->GetTexture() && !(m_loadingObj && m_loadingObj->IsActive());
}

void BasePictureComp_New::OnStartLoadPicture()
{
  ShowLoadingObj();
  if (m_topPanel)
    m_topPanel->SetActive(false);
}

void BasePictureComp_New::OnFinishLoadPicture(std::shared_ptr<Texture> texture, const PictureLoadContextInfo&)
{
  const bool hasCome = texture != nullptr;
  if (hasCome) {
    ShowTexture(*m_rawImage, std::move(texture));
    FadeOutLoadingObj();
    if (m_topPanel)
      m_topPanel->SetActive(true);
  }
  onFinishLoadTexture.Call(hasCome);
}

void BasePictureComp_New::ShowOrHideLoadingObj(bool show, bool ani)
{
  IPicLoading::SetShown(m_loadingObj.Get(), show, ani);
}

}  // namespace vessa
