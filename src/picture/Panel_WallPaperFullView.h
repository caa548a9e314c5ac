#pragma once

#include "engine/widgets/TextureImage.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Shows a finished wallpaper picture on the whole screen, as it will look on the phone. The button sets it as
// the phone's wallpaper; any other touch closes the window.
class Panel_WallPaperFullView : public BaseWindow {
public:
  static void ShowView(const std::string& picName);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Hide(); }
  void OnAndroidBackDown() override { Hide(); }

private:
  void CoverScreen();

  Ref<TextureImage> m_img_fullView;
  Ref<SceneObject> m_waterMark, m_btn_wallPaper;
  std::string m_picName;

  REFLECT_FIELDS_FROM(Panel_WallPaperFullView, BaseWindow, m_img_fullView, m_waterMark, m_btn_wallPaper)
};

}  // namespace vessa
