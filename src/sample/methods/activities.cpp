#include "engine/Format.h"
#include "sample/SampleMethod.h"
#include "sample/SampleRounds.h"

namespace vessa::methods {

namespace {

// Two kinds of the same turn take it fortnight by fortnight.
constexpr struct {
  const char* name;
  int number;
  int turn;  // of two; -1: all of them
} kinds[] = {
    {"dig", 1, 0}, {"egg", 2, 1}, {"season_roll", 3, -1}, {"season_flip", 4, -1}, {"season_dig", 5, -1}};

constexpr char afterFirstPicture[] = R"([{"logic": "and", "op": ">=", "field": "finish_cnt", "value": 1}])";
// The garden's games wait for the garden.
constexpr char fromThirdDay[] = R"([{"logic": "and", "op": ">=", "field": "active_day", "value": 3}])";

// As ActivityNetConfig has it. What a kind wants to know stands in activities/KIND.json.
JsonValue GetActivity(const SampleQuestion& question, const char* kind, int id, DateTime start,
                      const char* trigger)
{
  constexpr char pattern[] = "yyyy-MM-dd-HH-mm-ss";
  const JsonValue settings =
      question.content.GetDocument(Format("activities/{0}.json", kind), question.today);
  JsonValue file;
  file.Set("file_name", kind);
  file.Set("content", settings.IsNull() ? "" : ToJson(settings));
  JsonValue activity;
  activity.Set("id", id);
  activity.Set("type", kind);
  activity.Set("start", start.ToString(pattern));
  activity.Set("end", start.AddDays(SampleRounds::days).ToString(pattern));
  activity.Set("config_json", JsonValue::List{file});
  activity.Set("trigger", trigger);
  activity.Set("asset", "v1");
  return activity;
}

JsonValue GetActivities(const SampleQuestion& question)
{
  const int round = SampleRounds::GetRound(question.today);
  const DateTime start = SampleRounds::GetStart(round);
  JsonValue list = JsonValue::List();
  for (const auto& kind : kinds) {
    if (kind.turn < 0 || kind.turn == round % 2)
      list.Add(GetActivity(question, kind.name, SampleRounds::GetId(round, kind.number), start,
                           kind.turn < 0 ? fromThirdDay : afterFirstPicture));
  }
  JsonValue document;
  document.Set("length", int(list.GetSize()));
  document.Set("list", list);
  return document;
}

}  // namespace

std::vector<SampleMethod> activities()
{
  return {{"activityCommon", "POST", "v1", {}, &GetActivities}};
}

}  // namespace vessa::methods
