#pragma once

#include "activities/common/CountDownComp.h"

namespace vessa {

// How long the season still lasts. For its entrance and banner.
class SeasonTime : public CountDownComp {
public:
  void OnEnabled() override;

private:
  bool m_inDays = false;  // "12 days left" instead of "12d 4h"

  REFLECT_FIELDS_FROM(SeasonTime, CountDownComp, m_inDays)
};

}  // namespace vessa
