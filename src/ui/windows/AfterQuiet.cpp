#include "ui/windows/AfterQuiet.h"

#include "engine/base/Clock.h"
#include "engine/base/PerRun.h"
#include "engine/input/Input.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static constexpr double handRests = 1;
static PerRun<double> forgotten;

bool IsHandBusy()
{
  const double lastUse = Input::GetLastUse();
  return Clock::GameTime() < lastUse + handRests && lastUse > *forgotten;
}

void ForgetLastTouch()
{
  *forgotten = Input::GetLastUse();
}

Routine AfterQuiet(std::string window, float seconds, std::function<void()> call,
                   std::function<bool()> isMoment)
{
  double since = Clock::GameTime();
  do {
    co_yield Frames{1};
    if (!UIManager::Instance()->IsAtRestOnTop(window) || (isMoment && !isMoment()))
      since = Clock::GameTime();
  } while (Clock::GameTime() < since + seconds || IsHandBusy());
  call();
}

}  // namespace vessa
