#pragma once

#include <optional>

#include "data/DailyReward.h"
#include "data/HeldProps.h"
#include "framework/ScreenOpeners.h"
#include "rewards/IPropStartWindow.h"
#include "rewards/RewardItem.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// When this window opens, it pays the reward for painting the daily picture. When the player closes it, the
// reward flies to its counter.
class Panel_DailyRewardTipView : public DialogWindow, public IPropStartWindow {
public:
  static Panel_DailyRewardTipView* ShowView(DailyRewardTipViewType viewType);

  SceneObject* GetStartRect(PropType type) override;
  void OnStartAni(PropType type) override;
  void OnFinishAni() override { Hide(); }

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject&) override { GoOn(); }
  void OnClickBgMask() override { GoOn(); }
  void OnAndroidBackDown() override { GoOn(); }
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  void GoOn();

  Ref<RewardItem> m_reward;
  std::optional<HeldProps> m_held;
  std::optional<PopUpPause> m_popUpPause;

  REFLECT_FIELDS_FROM(Panel_DailyRewardTipView, DialogWindow, m_reward)
};

}  // namespace vessa
