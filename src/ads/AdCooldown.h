#pragma once

#include "framework/Engine.h"

namespace vessa {

// The time after an ad during which no further ad is shown automatically.
class AdCooldown {
public:
  float seconds = -1;  // below 0 if the server hasn't set it; then there is no cooldown
  bool usesRealTime = false;

  void Start();
  bool IsRunning() const;

private:
  bool m_isStarted = false;
  double m_gameStart = 0, m_realStart = 0;
};

}  // namespace vessa
