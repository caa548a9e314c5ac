#pragma once

#include "framework/Engine.h"

namespace vessa {

// How long no ad comes by itself after another one.
class AdCooldown {
public:
  float seconds = -1;  // below 0: the server hasn't said yet, and there is none
  bool usesRealTime = false;

  void Start();
  bool IsRunning() const;

private:
  bool m_isStarted = false;
  double m_gameStart = 0, m_realStart = 0;
};

}  // namespace vessa
