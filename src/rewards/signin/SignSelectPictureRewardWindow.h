#pragma once

#include <string>

#include "app/SmartPictureComp.h"
#include "data/BonusPictures.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// One of the two pictures in the SignSelectPictureRewardWindow. The selected one is lit by a lamp.
class SignSelectPictureItem : public Component {
public:
  enum class State : std::int32_t { Selected = 1, UnSelected, Finished };

  void Load(const std::string& picName);
  void RefreshState(State state);
  void Release() { m_picture->ReleaseTexture(false); }

private:
  Ref<SmartPictureComp> m_picture;
  Ref<SceneObject> m_lit, m_beam, m_shade, m_finishObj;

  REFLECT_FIELDS(SignSelectPictureItem, m_picture, m_lit, m_beam, m_shade, m_finishObj)
};

// Lets the player choose one of two pictures, or take both for a token or a video. Closing the window takes
// the selected picture.
class SignSelectPictureRewardWindow : public DialogWindow {
public:
  static void ShowView(int dayOrder, const PrizePictures& prizes);

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { Take(); }

private:
  struct OpenData {
    int dayOrder = 0;
    PrizePictures prizes;  // always two pictures
  };
  std::string GetPicture(int index) const;
  void Select(int index);
  void Confirm();
  void AskForAll();
  void Take();

  Ref<SignSelectPictureItem> m_item1, m_item2;
  Ref<SceneObject> m_btnConfirm, m_btnConfirmed, m_btnGetAll;
  OpenData m_data;
  int m_selected = 0;
  bool m_isConfirmed = false;

  REFLECT_FIELDS_FROM(SignSelectPictureRewardWindow, DialogWindow, m_item1, m_item2, m_btnConfirm,
                      m_btnConfirmed, m_btnGetAll)
};

}  // namespace vessa
