#include "ui/screen/LightTimerMgr.h"

#include "engine/base/Routine.h"

namespace vessa {

static Routine RunTimer(Ref<LightTimerMgr> manager, std::int64_t id, Ref<const Tracked> timer,
                        Ref<const Tracked> owner, int delay, int interval, int invokeTimes,
                        std::function<void()> callback)
{
  if (delay > 0)
    co_yield Seconds{delay / 1000.0};
  for (int i = 0; owner && i != invokeTimes; ++i) {
    if (i > 0)
      co_yield Seconds{interval / 1000.0};
    if (owner)
      callback();
    if (!timer)
      co_return;  // the callback has removed this timer
  }
  if (manager)
    manager->RemoveTimer(id);
}

std::int64_t LightTimerMgr::DelayCycle(Ref<const Tracked> owner, int delay, int interval, int invokeTimes,
                                       std::function<void()> callback, std::int64_t group)
{
  const std::int64_t id = ++m_timerID;
  const LightTimer* const timer = (m_timers[id] = std::make_unique<LightTimer>(group)).get();
  RunTimer(this, id, timer, std::move(owner), delay, interval, invokeTimes < 0 ? -1 : invokeTimes,
           std::move(callback))
      .Start(timer);
  return id;
}

void LightTimerMgr::RemoveTimerGroup(std::int64_t group)
{
  if (group != noGroup)
    std::erase_if(m_timers, [&](const auto& timer) { return timer.second->group == group; });
}

}  // namespace vessa
