#pragma once

#include <cstdint>
#include <vector>

#include "framework/GameEvents.h"
#include "framework/SceneSingleton.h"

namespace vessa {

// Raises AppEventType events at regular intervals of game time, such as Tick_Second. Events missed during a
// long frame are raised afterwards, one in each frame.
class TimeEventManager : public SceneSingleton<TimeEventManager> {
public:
  void RegistLoopTimer(AppEventType eventType, float milliseconds);
  void RemoveLoopTimer(AppEventType eventType);
  // Raises the event once, after the given number of milliseconds.
  void DelayProc(AppEventType eventType, int milliseconds);

  void OnFrame() override;

protected:
  void OnInit() override;

private:
  struct LoopTimer {
    AppEventType eventType;
    float period;                 // interval between two events in milliseconds
    float left;                   // milliseconds until the next event
    std::int64_t lastFrame = -1;  // frame in which the event was last raised
  };
  LoopTimer* FindDue();

  std::vector<LoopTimer> m_timers;
};

}  // namespace vessa
