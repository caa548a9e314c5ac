#pragma once

#include "app/settings/SettingsPage.h"
#include "ui/lists/GridView.h"

namespace vessa {

// Lists the achievements that the player has won or can still win, with one badge for each.
class Panel_AchievementView : public SettingsPage {
public:
  static void ShowWindow();
  static float GetScale();  // scale of the list's contents; above 1 on wide screens

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  void RefreshItems() { m_scrollView->RefreshItem(); }

  Ref<GridView> m_scrollView;

  REFLECT_FIELDS_FROM(Panel_AchievementView, SettingsPage, m_scrollView)
};

}  // namespace vessa
