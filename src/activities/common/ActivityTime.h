#pragma once

#include "activities/common/CommonActivityType.h"
#include "activities/common/CountDownComp.h"

namespace vessa {

// Countdown to the end of an event. Used in the templates of entrances and cards.
class ActivityTime : public CountDownComp {
public:
  void OnEnabled() override;

private:
  CommonActivityType m_type{};

  REFLECT_FIELDS_FROM(ActivityTime, CountDownComp, m_type)
};

}  // namespace vessa
