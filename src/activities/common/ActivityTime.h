#pragma once

#include "activities/common/CommonActivityType.h"
#include "ui/CountDownAgent.h"

namespace vessa {

// Beside a text: how long a kind still runs. For entrances and cards.
class ActivityTime : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override;

private:
  CommonActivityType m_type{};
  Ref<CountDownAgent> m_agent;

  REFLECT_FIELDS(ActivityTime, m_type)
};

}  // namespace vessa
