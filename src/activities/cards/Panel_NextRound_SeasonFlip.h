#pragma once

#include <functional>

#include "ui/windows/DialogWindow.h"

namespace vessa {

// Dialog after the player has found the picture of a round, which is one set of nine cards. He can start the
// next round, or get all remaining cards for a video or a token.
class Panel_NextRound_SeasonFlip : public DialogWindow {
public:
  struct OpenData {
    std::function<void()> onNext;
    std::function<void()> onRest;
  };
  // The callbacks aren't called if the owner is null or destroyed.
  static void ShowView(Ref<const Tracked> owner, OpenData data);

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Hide(); }
  void OnAndroidBackDown() override { Hide(); }

private:
  Ref<SceneObject> m_btn_yes, m_btn_ad;
  OpenData m_data;

  REFLECT_FIELDS_FROM(Panel_NextRound_SeasonFlip, DialogWindow, m_btn_yes, m_btn_ad)
};

}  // namespace vessa
