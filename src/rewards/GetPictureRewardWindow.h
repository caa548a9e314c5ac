#pragma once

#include <functional>
#include <string>

#include "app/SmartPictureComp.h"
#include "data/BonusPictures.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Shows a picture that the player has won. The picture hangs on a wall, lit by a lamp.
class GetPictureRewardWindow : public DialogWindow {
public:
  struct OpenData {
    std::string occasion;  // decoration next to the picture: a template in ui/gifts/; empty: none
    PrizePictures prizes;  // The window shows the first of these pictures.
    // isConfirmed: true for the button, false for the close button
    std::function<void(bool isConfirmed)> onClose;
    std::string sound = "UI_Gift_Open";
    bool canPass = false;  // true: the back key and a touch outside close the window, too
  };
  static GetPictureRewardWindow* ShowView(OpenData data);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Pass(); }
  void OnAndroidBackDown() override { Pass(); }
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  void Pass();
  void Leave(bool isConfirmed);

  Ref<SceneObject> m_btnConfirm, m_dress;
  Ref<SmartPictureComp> m_picture;
  OpenData m_data;

  REFLECT_FIELDS_FROM(GetPictureRewardWindow, DialogWindow, m_btnConfirm, m_dress, m_picture)
};

}  // namespace vessa
