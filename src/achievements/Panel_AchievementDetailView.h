#pragma once

#include "achievements/Achievements.h"
#include "rewards/IPropStartWindow.h"
#include "ui/lists/PageDots.h"
#include "ui/lists/PageView.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Identifies an achievement, or one of its tiers.
struct AchievementKeyData {
  AchievementRewardType type{};
  int picClassId = -1;
  int rewardId = 0;
};

// Shows the tiers of an achievement on pages side by side, where the player collects rewards and shares
// badges.
class Panel_AchievementDetailView : public DialogWindow, public IPropStartWindow {
public:
  static void ShowView(const AchievementKeyData& key);

  SceneObject* GetStartRect(PropType type) override;

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Leave(); }
  void OnAndroidBackDown() override { Leave(); }

private:
  void Leave();
  void OnBeginScrollToItem(ScrollViewItem* page, bool isAuto);
  void RefreshItems() { m_pageView->RefreshItem(); }

  Ref<SceneObject> m_closeBtn;
  Ref<PageView> m_pageView;
  Ref<PageDots> m_pointComp;

  REFLECT_FIELDS_FROM(Panel_AchievementDetailView, DialogWindow, m_closeBtn, m_pageView, m_pointComp)
};

}  // namespace vessa
