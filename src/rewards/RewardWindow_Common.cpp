#include "rewards/RewardWindow_Common.h"

#include "framework/OwedAnswer.h"
#include "ui/windows/UIManager.h"

namespace vessa {

RewardWindow_Common* RewardWindow_Common::ShowView(const RewardWindow_Common_ViewData& data)
{
  OpenData open{.gift = "EasterActivity"};
  for (const auto& [type, count] :
       {std::pair(PropType::Hint, data.hint), std::pair(PropType::VideoToken, data.token),
        std::pair(PropType::Pic, data.picCount)}) {
    if (count > 0)
      open.rewards.push_back({.ItemType = type, .ItemNum = count});
  }
  const auto tell = OwedBy(UIManager::Instance(), data.onClickAction);
  open.onTake = [tell] { tell(true); };
  open.onEnd = [tell] { tell(false); };
  return UIManager::Instance()->ShowWindow<RewardWindow_Common>(
      std::make_shared<UIWindowContextData>("", std::move(open)));
}

}  // namespace vessa
