#pragma once

#include "ui/skins/UISkeletalAnimPlayer.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Tells players with many finished pictures that the lists can hide these pictures.
class Panel_HidePictureGuide : public DialogWindow {
public:
  // Whether the number of finished pictures has reached another of the server's limits since the guide was
  // last shown, and the lists don't hide finished pictures yet.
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
