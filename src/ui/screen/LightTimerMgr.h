#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>

#include "framework/Singleton.h"

namespace vessa {

// Timers for classes that aren't components. Delays and intervals are in milliseconds of game time; an
// interval of 0 means every frame. A timer does nothing if its owner is null, and stops when its owner is
// destroyed.
class LightTimerMgr : public Singleton<LightTimerMgr> {
public:
  static constexpr std::int64_t noGroup = -1;

  // Calls the function invokeTimes times, or endlessly if that is negative. Returns the timer's id; no later
  // timer gets the same one.
  std::int64_t DelayCycle(Ref<const Tracked> owner, int delay, int interval, int invokeTimes,
                          std::function<void()> callback, std::int64_t group = noGroup);
  std::int64_t Delay(Ref<const Tracked> owner, int delay, std::function<void()> callback,
                     std::int64_t group = noGroup)
  {
    return DelayCycle(std::move(owner), delay, 0, 1, std::move(callback), group);
  }
  void RemoveTimer(std::int64_t id) { m_timers.erase(id); }
  void RemoveTimerGroup(std::int64_t group);
  int CountTimers() const { return int(m_timers.size()); }

private:
  struct LightTimer : Tracked {  // a running timer; destroying it stops its routine
    explicit LightTimer(std::int64_t group) : group(group) {}
    std::int64_t group;
  };

  std::int64_t m_timerID = 0;
  std::map<std::int64_t, std::unique_ptr<LightTimer>> m_timers;
};

}  // namespace vessa
