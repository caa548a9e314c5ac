#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/TextureImage.h"
#include "ui/buttons/ProgressBars.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// Card that offers the picture that was opened last in the previous run, if it is unfinished and the server
// has switched the card on. The card slides into the gallery once, for a few seconds.
class UnfinishPicQuiklyStartComp : public BaseUIComponent, public IUIComponentAnimation {
public:
  static bool Has_Unfinished_Pic_Notify();

  // Called when the gallery is shown. If there is a picture to offer, shows the card as soon as its thumbnail
  // is loaded.
  void CheckToShow();
  void CheckToHide();

  void EnterAnimation(std::function<void()> onFinish) override;
  void ExitAnimation(std::function<void()> onFinish) override;

protected:
  void OnInit() override;
  void OnBeforeShow() override;
  void OnAfterShow() override;
  void OnBeforeHide() override;
  void OnAfterHide() override;

private:
  void OnRefreshNetGlobalConfig();
  void LoadThumbnail();
  void TakeThumbnail(const std::shared_ptr<Texture>& thumbnail);
  void TryToShow();
  void OnClick();
  void OnTopWindowChanged();
  void SlideTo(float x, std::function<void()> onFinish);

  Ref<SceneObject> m_content;
  Ref<Button> m_totalBtn;
  Ref<TextureImage> m_rawImage;
  Ref<SimpleProgressBar> m_progress;
  std::string m_picName;               // name of the unfinished picture; empty: none, or already offered
  std::shared_ptr<Texture> m_texture;  // small copy of the picture's thumbnail
  bool m_canShow = false;
  Sequence m_slide, m_rest;

  REFLECT_FIELDS_FROM(UnfinishPicQuiklyStartComp, BaseUIComponent, m_content, m_totalBtn, m_rawImage,
                      m_progress)
};

}  // namespace vessa
