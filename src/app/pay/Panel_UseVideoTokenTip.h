#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/widgets/Text.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Shows that a token was used without asking. It doesn't block input. It closes after a few seconds, or
// earlier at a touch.
class Panel_UseVideoTokenTip : public DialogWindow {
public:
  static void ShowView(int oldValue, int newValue);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnUpdate() override;
  void OnAndroidBackDown() override;

private:
  void Count(int oldValue, int newValue);

  Ref<Text> m_lb_iconNum;
  Ref<ClipPlayer> m_leaving;
  Sequence m_tween_countText;
  bool CanHideNow = false;

  REFLECT_FIELDS_FROM(Panel_UseVideoTokenTip, DialogWindow, m_lb_iconNum, m_leaving)
};

}  // namespace vessa
