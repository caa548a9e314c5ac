#pragma once

#include "engine/scene/Group.h"
#include "picture/DetailViewLayoutUtil.h"
#include "picture/FinishPicturePanel.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

struct PaintTextureData;

// Base class of windows that show a picture that was just finished. When the window opens, the picture starts
// from its place on the painting screen or in the previous window.
class PicturePage : public BaseWindow, public IWindowAnimation {
public:
  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Popup; }
  void OnAfterHide(UIWindowContextData* hideData) override;
  void ExitAnimation(UIWindowContextData*, std::function<void()> onComplete) override { onComplete(); }

protected:
  void TakePicture();               // shows the picture that PaintController has open
  void PlacePicture(float height);  // height: distance of the picture's centre above the screen's centre
  // Puts the picture where its entrance animation begins: over the object "start", or if "start" is null,
  // over the picture on the painting screen.
  void OnBeforeEnterAnimation(const SceneObject* start);
  // Moves the picture to its place in this window and fades in the rest.
  Sequence& PlayEntrance(std::function<void()> onComplete);

  Ref<SceneObject> m_rect_picPanel;
  Ref<FinishPicturePanel> m_finishPicPanel;
  Ref<Group> m_canvasGroup_bg, m_image_frame, m_canvasGroup_Btns;
  Ref<SceneObject> m_particelEft;
  std::shared_ptr<Texture> m_picture;
  bool m_isWallpaperPic = false;

private:
  void SetUpConfetti(const PaintTextureData& picture);

  // Image of the painting. An animated picture moves only while this pointer holds the image.
  std::shared_ptr<RenderTarget> m_livePicture;

  REFLECT_FIELDS_FROM(PicturePage, BaseWindow, m_rect_picPanel, m_finishPicPanel, m_canvasGroup_bg,
                      m_image_frame, m_canvasGroup_Btns, m_particelEft)
};

}  // namespace vessa
