#pragma once

#include <string>

#include "framework/SceneSingleton.h"

namespace vessa {

// A network that pays players for playing hears of every 5 minutes in which its players touched the game.
// Only on the second platform, whose bridge tells that the network has brought the player.
class MistplayStatistics : public SceneSingleton<MistplayStatistics> {
protected:
  void OnInit() override;
  void OnFrame() override;

private:
  void OnPause(bool paused);
  void SendEvent() const;

  std::string m_sessionId;  // a GUID
  bool m_hasBroughtPlayer = false;
  bool m_active = false;
  double m_lastActive = 0;
  double m_timer = 0;  // seconds of active play
  double m_nextEvent = 300;
};

}  // namespace vessa
