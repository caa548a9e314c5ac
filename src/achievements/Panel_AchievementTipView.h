#pragma once

#include "achievements/AchievementIconComp.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Tells for a moment that a badge is won, whatever the player does just now. No touch ends at it,
// and it waits for windows that it would cover.
class Panel_AchievementTipView : public BaseWindow {
public:
  static void ListenForBadges();  // from now on it comes by itself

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
