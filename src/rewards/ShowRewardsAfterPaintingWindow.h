#pragma once

#include <map>

#include "rewards/ShowRewardItem.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// After painting, lets each type of reward fly to the entrance of its event. The animation ends if the player
// changes the tab or another window covers this one.
class ShowRewardsAfterPaintingWindow : public BaseWindow {
public:
  using Rewards = std::map<ShowRewardItem::RewardItemType, int>;  // number of each type
  static ShowRewardsAfterPaintingWindow* ShowView(Rewards rewards);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnAndroidBackDown() override { Hide(); }
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  void OnTabChanged() { Hide(); }
  void OnTopWindowChanged();
  void OnItemEnd();

  Ref<SceneObject> m_content;
  bool m_canFly = false;  // whether the entrances are visible
  int m_flyingCount = 0;

  REFLECT_FIELDS_FROM(ShowRewardsAfterPaintingWindow, BaseWindow, m_content)
};

}  // namespace vessa
