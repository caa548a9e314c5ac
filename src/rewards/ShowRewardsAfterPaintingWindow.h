#pragma once

#include <memory>
#include <vector>

#include "rewards/ShowRewardItem.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

struct ClickBottomMenueArgs;

// Home from painting with full hands: each kind of reward flies into the entrance of its feature. Meanwhile
// the player goes on. All land at once when he leaves the tab with their entrances, or something covers it.
class ShowRewardsAfterPaintingWindow : public BaseWindow {
public:
  // Its owner counts them until they have landed: then their Num is 0.
  using Rewards = std::shared_ptr<std::vector<ShowRewardItem::RewardData>>;
  // Now, or when the pop-ups before it are gone. False: another one waits already.
  static bool CheckToShowView(const Rewards& rewards);
  static ShowRewardsAfterPaintingWindow* ShowView(const Rewards& rewards);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnAndroidBackDown() override { Hide(); }
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  void OnTabChanged(const ClickBottomMenueArgs&) { Hide(); }
  void OnTopWindowChanged();
  void OnItemEnd(ShowRewardItem::RewardItemType type);
  void Land(ShowRewardItem::RewardData& reward);

  Ref<SceneObject> m_content;
  Rewards m_rewards;
  bool m_canFly = false;  // nothing covers the entrances
  int m_flyingCount = 0;

  REFLECT_FIELDS_FROM(ShowRewardsAfterPaintingWindow, BaseWindow, m_content)
};

}  // namespace vessa
