#pragma once

#include "app/settings/SettingsPage.h"
#include "ui/lists/GridView.h"

namespace vessa {

struct AchievementRewardInfoChangedArgs;
struct EnterTomorrowArgs;

// All badges: those that one has, and those that one could have.
class Panel_AchievementView : public SettingsPage {
public:
  static void ShowWindow();
  static float GetScale();  // of everything in the list, on wide screens

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  void OnAchievementRewardInfoChanged(const AchievementRewardInfoChangedArgs&)
  {
    m_scrollView->RefreshItem();
  }
  void OnEnterTomorrow(const EnterTomorrowArgs&) { m_scrollView->RefreshItem(); }  // one badge counts days

  Ref<GridView> m_scrollView;

  REFLECT_FIELDS_FROM(Panel_AchievementView, SettingsPage, m_scrollView)
};

}  // namespace vessa
