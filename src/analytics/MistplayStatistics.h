#pragma once

#include <string>

#include "framework/SceneSingleton.h"

namespace vessa {

// Reports every 5 minutes of active play to an advertising network that pays its players. Only created if
// GameUtil::IsIOS(), and only active if the phone reports that this network has brought the player.
class MistplayStatistics : public SceneSingleton<MistplayStatistics> {
protected:
  void OnInit() override;
  void OnFrame() override;

private:
  void OnPause(bool paused);
  void SendEvent() const;

  std::string m_sessionId;  // a random GUID, new in each run
  bool m_hasBroughtPlayer = false;
  bool m_active = false;
  double m_lastActive = 0;
  double m_timer = 0;  // seconds of active play in this run
  double m_nextEvent = 300;
};

}  // namespace vessa
