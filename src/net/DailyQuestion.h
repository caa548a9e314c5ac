#pragma once

#include <string>

#include "engine/base/DateTime.h"
#include "net/AskUntilAnswered.h"

namespace vessa {

struct EnterTomorrowArgs;

// What a start asks of the server. The game may stay open for weeks, so each new day asks it again, in the
// same way, until there is an answer of that day.
//
//   m_question.Ask("Banner", 30, [this](auto onAnswer) {
//     NetConfigDataLoader::RequestBannerConfig(this, onAnswer);
//   });
class DailyQuestion : public Tracked {
public:
  DailyQuestion();
  // At once, and from now on. Again: so whoever looks at what is missing doesn't wait for the next attempt.
  void Ask(std::string name, int wait, AskServer ask);
  void Stop();

private:
  static Routine AskUntilToday(DailyQuestion* self);
  void OnNewDay(const EnterTomorrowArgs& args);

  std::string m_name;
  int m_wait = 0;
  AskServer m_ask;
  DateTime m_day;  // on which it was asked last
  Routine m_routine;
};

}  // namespace vessa
