#pragma once

#include "app/settings/SettingsPage.h"
#include "ui/lists/GridView.h"

namespace vessa {

struct AchievementRewardInfoChangedArgs;
struct EnterTomorrowArgs;

// Lists the achievements that the player has won or can still win, with one badge for each.
class Panel_AchievementView : public SettingsPage {
public:
  static void ShowWindow();
  static float GetScale();  // scale of the list's contents; above 1 on wide screens

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  void OnAchievementRewardInfoChanged(const AchievementRewardInfoChangedArgs&)
  {
    m_scrollView->RefreshItem();
  }
  // a new day can change the achievement that counts days
  void OnEnterTomorrow(const EnterTomorrowArgs&) { m_scrollView->RefreshItem(); }

  Ref<GridView> m_scrollView;

  REFLECT_FIELDS_FROM(Panel_AchievementView, SettingsPage, m_scrollView)
};

}  // namespace vessa
