#include "engine/Format.h"
#include "sample/SampleMethod.h"

namespace vessa::methods {

namespace {

constexpr int roundDays = 14;

// Two kinds of the same turn take it fortnight by fortnight.
constexpr struct {
  const char* name;
  int number;
  int turn;  // of two; -1: all of them
} kinds[] = {
    {"dig", 1, 0}, {"egg", 2, 1}, {"season_roll", 3, -1}, {"season_flip", 4, -1}, {"season_dig", 5, -1}};

// As ActivityNetConfig has it. What a kind wants to know stands in activities/KIND.json.
JsonValue GetActivity(const SampleQuestion& question, const char* kind, int id, DateTime start)
{
  constexpr char afterFirstPicture[] = R"([{"logic": "and", "op": ">=", "field": "finish_cnt", "value": 1}])";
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
  activity.Set("end", start.AddDays(roundDays).ToString(pattern));
  activity.Set("config_json", JsonValue::List{file});
  activity.Set("trigger", afterFirstPicture);
  activity.Set("asset", "v1");
  return activity;
}

// Whatever day it is, a round is under way.
JsonValue GetActivities(const SampleQuestion& question)
{
  const DateTime first(2024, 1, 1);
  const int round = int((question.today - first).TotalDays()) / roundDays;
  const DateTime start = first.AddDays(double(round * roundDays));
  JsonValue list = JsonValue::List();
  for (const auto& kind : kinds) {
    if (kind.turn < 0 || kind.turn == round % 2)
      list.Add(GetActivity(question, kind.name, round * 10 + kind.number, start));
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
