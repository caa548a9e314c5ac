#pragma once

#include "achievements/AchievementIconComp.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Shows for a moment that the player has won a badge, on any screen. Touches go through the tip. If another
// window needs the player's attention, the tip appears after it.
class Panel_AchievementTipView : public BaseWindow {
public:
  static void ListenForBadges();  // after this call, the tip appears automatically

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  void OnTopWindowChanged();

  Ref<AchievementIconComp> m_iconComp;
  Ref<Text> m_title;
  double m_since = 0;

  REFLECT_FIELDS_FROM(Panel_AchievementTipView, BaseWindow, m_iconComp, m_title)
};

}  // namespace vessa
