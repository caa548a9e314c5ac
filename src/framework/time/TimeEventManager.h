#pragma once

#include <cstdint>
#include <vector>

#include "framework/GameEvents.h"
#include "framework/SceneSingleton.h"

namespace vessa {

// Sends events of the App channel again and again, in game time. After a long frame the missed ones follow,
// one in each frame.
class TimeEventManager : public SceneSingleton<TimeEventManager> {
public:
  void RegistLoopTimer(AppEventType eventType, float milliseconds);
  void RemoveLoopTimer(AppEventType eventType);
  // Once.
  void DelayProc(AppEventType eventType, int milliseconds);

  void OnFrame() override;

protected:
  void OnInit() override;

private:
  struct LoopTimer {
    AppEventType eventType;
    float period;  // in milliseconds, as what is left of it
    float left;
    std::int64_t lastFrame = -1;  // in which it was sent
  };
  LoopTimer* FindDue();

  std::vector<LoopTimer> m_timers;
};

}  // namespace vessa
