#pragma once

#include "activities/common/CountDownComp.h"

namespace vessa {

// Countdown to the end of the season, for the garden's entrance and banner.
class SeasonTime : public CountDownComp {
public:
  void OnEnabled() override;

private:
  // true: shows "12 days left" instead of "12d 4h". On the last day, both show a time such as "5h 3m".
  bool m_inDays = false;

  REFLECT_FIELDS_FROM(SeasonTime, CountDownComp, m_inDays)
};

}  // namespace vessa
