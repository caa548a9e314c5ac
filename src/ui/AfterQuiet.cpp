#include "ui/AfterQuiet.h"

#include <algorithm>

#include "engine/Clock.h"
#include "ui/UIManager.h"

namespace vessa {

Routine AfterQuiet(std::string window, float seconds, std::function<void()> call,
                   std::function<bool()> isMoment)
{
  constexpr double step = 0.1;
  double since = Clock::GameTime();
  while (Clock::GameTime() < since + seconds) {
    co_yield Seconds{std::min(step, since + seconds - Clock::GameTime())};
    if (!UIManager::Instance()->IsAtRestOnTop(window) || (isMoment && !isMoment()))
      since = Clock::GameTime();
  }
  call();
}

}  // namespace vessa
