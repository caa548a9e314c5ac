#include "framework/ParseHelper.h"
#include "sample/SampleMethod.h"

namespace vessa::methods {

namespace {

std::string CounterName(const SampleQuestion& question)
{
  return question["type"] + "/" + question["related_id"];
}

JsonValue ReportCounter(const SampleQuestion& question)
{
  JsonValue answer;
  answer.Set("success", 1);
  answer.Set("cnt",
             question.addToCounter(CounterName(question), ParseHelper::TryParseInt(question["cnt"], 0)));
  return answer;
}

JsonValue SumCounter(const SampleQuestion& question)
{
  JsonValue answer;
  answer.Set("cnt", question.addToCounter(CounterName(question), 0));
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
