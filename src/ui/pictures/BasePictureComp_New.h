#pragma once

#include "engine/scene/SceneObject.h"
#include "paint/CacheExtension.h"
#include "sdk/CallbackSlot.h"

namespace vessa {

// Shows a picture by its name, and a placeholder while the picture is loading.
class BasePictureComp_New : public Component {
public:
  // An empty name removes the picture.
  void LoadPicture(const std::string& picName, LoadPriority priority = LoadPriority::Normal);
  // Loads the picture at full size, or its thumbnail if that fails.
  void LoadPictureBig(const std::string& picName, bool hasPaint,
                      LoadPriority priority = LoadPriority::Normal);
  void ReleaseTexture(bool showLoadingUI);
  void Release();  // removes the picture and destroys the component's object
  bool TextureIsReady() const;

  CallbackSlot<bool> onFinishLoadTexture;  // the parameter is true if the picture has been loaded

protected:
  TextureImage* GetRawImage() const { return m_rawImage.Get(); }
  virtual void ShowOrHideLoadingObj(bool show, bool ani);
  void ShowLoadingObj() { ShowOrHideLoadingObj(true, false); }
  void FadeOutLoadingObj() { ShowOrHideLoadingObj(false, true); }
  virtual void OnReleaseTexture();
  virtual void OnRelease();
  virtual void OnStartLoadPicture();
  virtual void OnFinishLoadPicture(std::shared_ptr<Texture> texture, const PictureLoadContextInfo& info);
  virtual void Ask(TextureImage& element, PictureRequest request, CacheExtension::OnFinish onFinish);
  virtual void ShowTexture(TextureImage& element, std::shared_ptr<Texture> texture);
  virtual bool GetLoadPictureParam_RecoverFromNetIfNotExist() const { return false; }
  virtual PicAspectType GetLoadPictureParam_PicAspectType() const { return PicAspectType::Normal; }

private:
  PictureRequest MakeRequest(const std::string& picName, LoadPriority priority) const;

  Ref<TextureImage> m_rawImage;
  Maybe<SceneObject> m_loadingObj;
  Maybe<SceneObject> m_topPanel;  // object over the picture, shown once the picture is loaded

  REFLECT_FIELDS(BasePictureComp_New, m_rawImage, m_loadingObj, m_topPanel)
};

}  // namespace vessa
