#pragma once

#include <functional>
#include <string>

#include "app/SmartPictureComp.h"
#include "data/BonusPictures.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// A picture was won: it hangs on the wall, and its lamp is on.
class GetPictureRewardWindow : public DialogWindow {
public:
  struct OpenData {
    std::string occasion;  // what hangs beside the picture, a template in ui/gifts/; empty: nothing
    PrizePictures prizes;  // the first one
    std::function<void(bool isConfirmed)> onClose;  // the player has touched its button, or the cross
    bool canPass = false;  // the back key and a touch beside it do what the cross does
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
