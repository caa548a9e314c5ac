#pragma once

#include "activities/common/CountDownComp.h"

namespace vessa {

// Countdown to the end of the season, for the garden's entrance and banner.
class SeasonTime : public CountDownComp {
public:
  void OnEnabled() override;

private:
  bool m_inDays = false;  // format of the remaining time; true: "12 days left", false: "12d 4h"

  REFLECT_FIELDS_FROM(SeasonTime, CountDownComp, m_inDays)
};

}  // namespace vessa
