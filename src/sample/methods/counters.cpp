#include <algorithm>

#include "framework/tools/ParseHelper.h"
#include "sample/SampleMethod.h"
#include "sample/SampleRounds.h"

namespace vessa::methods {

namespace {

std::string CounterName(const SampleQuestion& question)
{
  return question["type"] + "/" + question["related_id"];
}

// Simulates what all other players have contributed to an activity, by the time since its round began. After
// eleven days the sum reaches the last level.
std::int64_t CountOthers(const SampleQuestion& question)
{
  constexpr double eachDay = 455'000;
  const int round = SampleRounds::GetRoundOf(ParseHelper::TryParseInt(question["related_id"], 0));
  const double days = (question.now - SampleRounds::GetStart(round)).TotalDays();
  return round > 0 ? std::int64_t(std::clamp(days, 0.0, double(SampleRounds::days)) * eachDay) : 0;
}

JsonValue ReportCounter(const SampleQuestion& question)
{
  JsonValue answer;
  answer.Set("success", 1);
  answer.Set("cnt",
             CountOthers(question) +
                 question.addToCounter(CounterName(question), ParseHelper::TryParseInt(question["cnt"], 0)));
  return answer;
}

JsonValue SumCounter(const SampleQuestion& question)
{
  JsonValue answer;
  answer.Set("cnt", CountOthers(question) + question.addToCounter(CounterName(question), 0));
  return answer;
}

}  // namespace

std::vector<SampleMethod> counters()
{
  return {
      {"counterSum", "POST", "v1", {"type", "related_id"}, &SumCounter},
      {"counterReport", "POST", "v1", {"type", "related_id", "cnt"}, &ReportCounter},
  };
}

}  // namespace vessa::methods
