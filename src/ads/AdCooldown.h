#pragma once

#include "framework/Engine.h"

namespace vessa {

// The time after an ad during which no further ad is shown automatically.
class AdCooldown {
public:
  float seconds = -1;  // length of the cooldown; 0 or less: there is none
  bool usesRealTime = false;

  void Start();
  bool IsRunning() const;

private:
  bool m_isStarted = false;
  double m_gameStart = 0, m_realStart = 0;
};

}  // namespace vessa
