#include "ui/AfterQuiet.h"

#include <algorithm>

#include "engine/Clock.h"
#include "engine/Input.h"
#include "ui/UIManager.h"

namespace vessa {

Routine AfterQuiet(std::string window, float seconds, std::function<void()> call,
                   std::function<bool()> isMoment)
{
  constexpr double handRests = 1;
  double since = Clock::GameTime(), touched = since - handRests;
  do {
    co_yield Frames{1};
    if (!UIManager::Instance()->IsAtRestOnTop(window) || (isMoment && !isMoment()))
      since = Clock::GameTime();
    if (!Input::GetTouches().empty())
      touched = Clock::GameTime();
  } while (Clock::GameTime() < std::max(since + seconds, touched + handRests));
  call();
}

}  // namespace vessa
