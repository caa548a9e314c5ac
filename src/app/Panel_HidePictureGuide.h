#pragma once

#include "ui/skins/UISkeletalAnimPlayer.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Tells whoever has finished many pictures that they can step back from the lists.
class Panel_HidePictureGuide : public DialogWindow {
public:
  // Whether one of the server's counts of finished pictures was passed since the last time.
  static bool IsDue();
  static int GetPicCountRecordShowColoredGuide();
  static void SetPicCountRecordShowColoredGuide(int count);

  void OnAfterShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;

private:
  Ref<SceneObject> m_closeBtn, m_hideNowBtn, m_notNowBtn;
  Ref<UISkeletalAnimPlayer> m_animation;

  REFLECT_FIELDS_FROM(Panel_HidePictureGuide, DialogWindow, m_closeBtn, m_hideNowBtn, m_notNowBtn,
                      m_animation)
};

}  // namespace vessa
