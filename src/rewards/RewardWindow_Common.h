#pragma once

#include "rewards/GetRewardWindow.h"

namespace vessa {

enum class RewardWindow_Common_Type : std::int32_t { EasterActivity };

struct RewardWindow_Common_ViewData {
  RewardWindow_Common_Type type{};
  int hint = 0;
  int token = 0;
  int picCount = 0;
  // Called once. isClaimed is false if the window closed without an action of the player.
  std::function<void(bool isClaimed)> onClickAction;
};

// Shows a gift that the player only gets when he claims it with the button or the back key.
class RewardWindow_Common : public GetRewardWindow {
public:
  static RewardWindow_Common* ShowView(const RewardWindow_Common_ViewData& data);

  void OnClickBgMask() override {}

  REFLECT_FIELDS_FROM(RewardWindow_Common, GetRewardWindow)
};

}  // namespace vessa
