#include "analytics/MistplayStatistics.h"

#include <cstdlib>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/files/Settings.h"
#include "framework/CInput.h"
#include "framework/GameSystem.h"
#include "sdk/SDKManager.h"

namespace vessa {

static std::string MakeGuid()
{
  std::string guid = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
  for (char& digit : guid) {
    if (digit == 'x')
      digit = "0123456789abcdef"[Random::Range(0, 16)];
  }
  return guid;
}

// Returns the local time with its UTC offset, such as 2026-02-09T08:30:00.1234567+02:00.
static std::string GetLocalTime()
{
  const int offset = Clock::UtcOffset();
  const DateTime time = DateTime::FromUnixSeconds(Clock::DeviceTime() + offset);
  const int minutes = std::abs(offset) / 60;
  return Format("{0}.{1:D7}{2}{3:D2}:{4:D2}", time.ToString("yyyy-MM-ddTHH:mm:ss"),
                time.Ticks() % TimeSpan::ticksPerSecond, offset < 0 ? "-" : "+", minutes / 60, minutes % 60);
}

void MistplayStatistics::OnInit()
{
  m_sessionId = MakeGuid();
  SDKManager::Instance()->onAdjustDeferredDeeplinkCallback.Set(this, [this](const std::string& link) {
    m_hasBroughtPlayer |= link.find("mistplay_install") != link.npos;
  });
  Subscribe(GameSystem::onApplicationPauseCallback, &MistplayStatistics::OnPause);
}

void MistplayStatistics::OnFrame()
{
  if (!m_hasBroughtPlayer)
    return;
  if (CInput::GetMouseButtonDown()) {
    m_active = true;
    m_lastActive = Clock::RealTime();
  }
  m_active = m_active && Clock::RealTime() - m_lastActive <= 30;
  if (!m_active)
    return;
  m_timer += Clock::RealFrameTime();
  if (m_timer <= m_nextEvent)
    return;
  m_nextEvent = m_timer + 300;
  SendEvent();
}

void MistplayStatistics::OnPause(bool paused)
{
  m_active = m_active && !paused;
}

void MistplayStatistics::SendEvent() const
{
  SDKManager::Instance()->SendAdjustEvent(
      Settings::Get("engagement-event"),
      JsonValue::Object{{"TimeStamp", GetLocalTime()}, {"Session", m_sessionId}, {"EventVersion", "2"}});
}

}  // namespace vessa
