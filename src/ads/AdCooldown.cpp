#include "ads/AdCooldown.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace vessa {

void AdCooldown::Start()
{
  if (seconds <= 0)
    return;
  Log::Info("StartCooldown_InterstitialAD");
  m_isStarted = true;
  m_gameStart = Clock::GameTime();
  m_realStart = Clock::RealTime();
}

bool AdCooldown::IsRunning() const
{
  const double passed = usesRealTime ? Clock::RealTime() - m_realStart : Clock::GameTime() - m_gameStart;
  return m_isStarted && passed < seconds;
}

}  // namespace vessa
