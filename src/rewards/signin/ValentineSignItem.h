#pragma once

#include "engine/widgets/Text.h"
#include "rewards/RewardItem.h"
#include "rewards/signin/ValentineSignDataProxy.h"

namespace vessa {

// Shows one reward of the Valentine event and how to get it: for the selected day or for a task.
class ValentineSignItem : public Component {
public:
  void Refresh(ValentineSignDataProxy::RewardItemType type, int day = 0);
  ValentineSignDataProxy::RewardItemType GetType() const { return m_type; }

private:
  Ref<RewardItem> m_rewardItem;
  Ref<SceneObject> m_goCanNotGet, m_goCanGet, m_goReSign, m_goComplete, m_goRepeat;
  Ref<Text> m_t2dProgress;
  ValentineSignDataProxy::RewardItemType m_type{};

  REFLECT_FIELDS(ValentineSignItem, m_rewardItem, m_goCanNotGet, m_goCanGet, m_goReSign, m_goComplete,
                 m_goRepeat, m_t2dProgress)
};

}  // namespace vessa
