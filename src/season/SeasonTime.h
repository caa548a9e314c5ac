#pragma once

#include "ui/CountDownAgent.h"

namespace vessa {

// Beside a text: how long the season still lasts. For its entrance and banner.
class SeasonTime : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override;

private:
  bool m_inDays = false;  // "12 days left" instead of "12d 4h"
  Ref<CountDownAgent> m_agent;

  REFLECT_FIELDS(SeasonTime, m_inDays)
};

}  // namespace vessa
