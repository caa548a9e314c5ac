#include "sample/SampleMethod.h"
#include "sample/SampleRounds.h"

namespace vessa::methods {

// Returns the sets of cards for the present and the next round. With both, the next round can start without a
// new request. The rounds use the sets in turn.
static JsonValue GetFlips(const SampleQuestion& question)
{
  constexpr char fromSixthDay[] = R"([{"logic": "and", "op": ">=", "field": "active_day", "value": 6}])";
  const JsonValue sets = question.content.GetDocument("activities/flip.json", question.today);
  const int present = SampleRounds::GetRound(question.today);
  JsonValue flips = JsonValue::List();
  for (int round = present; round <= present + 1 && sets.GetSize() > 0; ++round) {
    const JsonValue& set = sets.GetElements()[std::size_t(round) % sets.GetSize()];
    JsonValue content, flip;
    content.Set("title_key", set["title"]);
    flip.Set("id", SampleRounds::GetId(round, SampleRounds::cards));
    flip.Set("start", SampleRounds::GetStart(round).ToString("yyyy-MM-dd"));
    flip.Set("end", SampleRounds::GetStart(round + 1).ToString("yyyy-MM-dd"));
    flip.Set("content", ToJson(content));
    flip.Set("trigger", fromSixthDay);
    flip.Set("pics", set["pics"]);
    flip.Set("rewardImgs", set["rewardImgs"]);
    flips.Add(flip);
  }
  JsonValue document;
  document.Set("flips", flips);
  return document;
}

std::vector<SampleMethod> flip()
{
  return {{"flip", "POST", "v1", {"time_zone"}, &GetFlips}};
}

}  // namespace vessa::methods
