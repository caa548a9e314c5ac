#pragma once

#include "engine/scene/Group.h"
#include "picture/DetailViewLayoutUtil.h"
#include "picture/FinishPicturePanel.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

struct PaintTextureData;

// A window with a picture that was just finished. The picture comes from where the player has seen it last,
// on the painting screen or in the window before, and seems not to move when this one opens.
class PicturePage : public BaseWindow, public IWindowAnimation {
public:
  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Popup; }
  void OnAfterHide(UIWindowContextData* hideData) override;
  void ExitAnimation(UIWindowContextData*, std::function<void()> onComplete) override { onComplete(); }

protected:
  void TakePicture();                                     // just what the player sees now of the painting
  void PlacePicture(float height);                        // of its middle above that of the screen
  void OnBeforeEnterAnimation(const SceneObject* start);  // where it is now; null: on the painting screen
  // It grows into its place, and all else comes in around it.
  Sequence& PlayEntrance(std::function<void()> onComplete);

  Ref<SceneObject> m_rect_picPanel;
  Ref<FinishPicturePanel> m_finishPicPanel;
  Ref<Group> m_canvasGroup_bg, m_image_frame, m_canvasGroup_Btns;
  Ref<SceneObject> m_particelEft;
  std::shared_ptr<Texture> m_picture;
  bool m_isWallpaperPic = false;

private:
  void SetUpConfetti(const PaintTextureData& picture);

  std::shared_ptr<RenderTarget> m_livePicture;  // goes on while it is held, if the picture lives

  REFLECT_FIELDS_FROM(PicturePage, BaseWindow, m_rect_picPanel, m_finishPicPanel, m_canvasGroup_bg,
                      m_image_frame, m_canvasGroup_Btns, m_particelEft)
};

}  // namespace vessa
