#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/TextureImage.h"
#include "framework/ScreenOpeners.h"
#include "ui/BaseWindow.h"

namespace vessa {

// Shows the picture just as the painting window left it, while that gives way to a list, and flies it into
// its place there.
class Panel_PaintViewTransition : public BaseWindow {
public:
  static Panel_PaintViewTransition* ShowView();

  void TakePicture();  // of the open painting, where that stands on the screen
  // Once the thumbnail is there that the list will show, or can't be had.
  void LoadPicture(const std::string& picName, std::function<void()> onFinish);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData*) override { m_popUpPause.emplace(); }
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  Ref<Image> m_img_bg;
  Ref<SceneObject> m_picRoot;
  Ref<TextureImage> m_rawImage;
  std::optional<PopUpPause> m_popUpPause;

  REFLECT_FIELDS_FROM(Panel_PaintViewTransition, BaseWindow, m_img_bg, m_picRoot, m_rawImage)
};

}  // namespace vessa
