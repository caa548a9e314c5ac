#pragma once

#include "engine/widgets/TextureImage.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// A finished wallpaper picture over the whole screen, as it will look on the phone. Its button takes it
// there, any other touch closes it.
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
