#pragma once

#include <string>

#include "engine/base/DateTime.h"
#include "net/AskUntilAnswered.h"

namespace vessa {

// A request that is sent at the start of the game and again on each new day, since the game may stay open for
// weeks. Failed requests are repeated.
//
//   m_question.Ask("Banner", 30, [this](auto onAnswer) {
//     NetConfigDataLoader::RequestBannerConfig(this, onAnswer);
//   });
class DailyQuestion : public Tracked {
public:
  DailyQuestion();
  // Sends the request now and on each new day. "wait" is the time between attempts in seconds. A second call
  // sends the request at once instead of waiting for the next attempt.
  void Ask(std::string name, int wait, AskServer ask);
  void Stop();

private:
  static Routine AskUntilToday(DailyQuestion* self);
  void OnNewDay();

  std::string m_name;
  int m_wait = 0;
  AskServer m_ask;
  DateTime m_day;  // day of the last attempt
  Routine m_routine;
};

}  // namespace vessa
