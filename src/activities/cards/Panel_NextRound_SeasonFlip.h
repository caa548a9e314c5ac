#pragma once

#include <functional>

#include "ui/windows/DialogWindow.h"

namespace vessa {

// The picture is found. The player can go on to the next round, or have all cards that are left for a video.
class Panel_NextRound_SeasonFlip : public DialogWindow {
public:
  struct OpenData {
    std::function<void()> onNext;
    std::function<void()> onRest;
  };
  static void ShowView(Ref<const Tracked> owner, OpenData data);  // the calls end with the owner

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
