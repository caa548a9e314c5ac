#include "net/DailyQuestion.h"

#include "data/DataHelper.h"
#include "framework/events/Common.h"

namespace vessa {

DailyQuestion::DailyQuestion()
{
  GameResponse::Common::onAfterEnterTomorrow.Subscribe(this, &DailyQuestion::OnNewDay);
}

void DailyQuestion::Ask(std::string name, int wait, AskServer ask)
{
  m_name = std::move(name);
  m_wait = wait;
  m_ask = std::move(ask);
  m_routine.Stop();
  m_routine = AskUntilToday(this).Start(this);
}

void DailyQuestion::Stop()
{
  m_ask = nullptr;
  m_routine.Stop();
}

// Sends the request until it succeeds, and again if the date has changed before the answer: at midnight, or
// because the first answer of a run has corrected the clock.
Routine DailyQuestion::AskUntilToday(DailyQuestion* self)
{
  const AskServer ask = [self, ask = self->m_ask](auto onAnswer) {
    self->m_day = DataHelper::GetDate();
    ask(std::move(onAnswer));
  };
  for (;;) {
    const Routine answered = AskUntilAnswered(self->m_name, self->m_wait, ask);
    co_yield answered;
    if (self->m_day == DataHelper::GetDate())
      co_return;
    co_yield Seconds{1};  // time for the other listeners to handle the new day
  }
}

void DailyQuestion::OnNewDay()
{
  if (m_ask && m_routine.IsDone())
    m_routine = AskUntilToday(this).Start(this);
}

}  // namespace vessa
