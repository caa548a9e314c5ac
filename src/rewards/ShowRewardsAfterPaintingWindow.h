#pragma once

#include <memory>
#include <vector>

#include "rewards/ShowRewardItem.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// After painting, lets each type of reward fly to the entrance of its event. If the player changes the tab or
// another window covers this one, all rewards arrive at once.
class ShowRewardsAfterPaintingWindow : public BaseWindow {
public:
  // The window sets Num to 0 when a reward has arrived, so that the owner of the list knows which are still
  // on the way.
  using Rewards = std::shared_ptr<std::vector<ShowRewardItem::RewardData>>;
  // Shows the window now, or after the pop-ups that are queued before it. Returns false if another
  // ShowRewardsAfterPaintingWindow is already queued.
  static bool CheckToShowView(const Rewards& rewards);
  static ShowRewardsAfterPaintingWindow* ShowView(const Rewards& rewards);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnAndroidBackDown() override { Hide(); }
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  void OnTabChanged() { Hide(); }
  void OnTopWindowChanged();
  void OnItemEnd(ShowRewardItem::RewardItemType type);
  void Land(ShowRewardItem::RewardData& reward);

  Ref<SceneObject> m_content;
  Rewards m_rewards;
  bool m_canFly = false;  // whether the entrances are visible
  int m_flyingCount = 0;

  REFLECT_FIELDS_FROM(ShowRewardsAfterPaintingWindow, BaseWindow, m_content)
};

}  // namespace vessa
