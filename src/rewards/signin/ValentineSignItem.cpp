#include "rewards/signin/ValentineSignItem.h"

#include "engine/base/Format.h"
#include "engine/scene/SceneObject.h"

namespace vessa {

void ValentineSignItem::Refresh(ValentineSignDataProxy::RewardItemType type, int day)
{
  using Proxy = ValentineSignDataProxy;
  const Proxy& week = *Proxy::Get();
  const bool isTask = type != Proxy::RewardItemType::sign;
  const Proxy::State state = week.GetState(type, day);
  m_type = type;
  m_goCanNotGet->SetActive(isTask && state == Proxy::State::CanNotGet);
  m_goCanGet->SetActive(state == Proxy::State::CanGet);
  m_goReSign->SetActive(state == Proxy::State::NeedResign);
  m_goComplete->SetActive(state == Proxy::State::Complete);
  const ValentineTaskInfo& task = week.GetTask(type);
  m_goRepeat->SetActive(isTask && task.gotCount > 0);
  m_t2dProgress->SetText(Format("{0}/{1}", task.current, task.target));

  const SignDayRewardData reward = week.GetRewardInfo(type, day);
  const bool isPicture = reward.type == SignRewardType::BonusPic;
  m_rewardItem->Refresh({.ItemType = isPicture ? PropType::Pic : reward.propData.type,
                         .ShowState = RewardItem::ShowState::ValentineSign,
                         .ItemNum = isPicture ? int(reward.pics.size()) : reward.propData.count});
}

}  // namespace vessa
