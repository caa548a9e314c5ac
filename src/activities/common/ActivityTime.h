#pragma once

#include "activities/common/CommonActivityType.h"
#include "activities/common/CountDownComp.h"

namespace vessa {

// How long a kind still runs. For entrances and cards.
class ActivityTime : public CountDownComp {
public:
  void OnEnabled() override;

private:
  CommonActivityType m_type{};

  REFLECT_FIELDS_FROM(ActivityTime, CountDownComp, m_type)
};

}  // namespace vessa
