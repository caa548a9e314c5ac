#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/base/Format.h"
#include "framework/tools/ParseHelper.h"
#include "sample/SampleMethod.h"
#include "sample/SampleRounds.h"

namespace vessa::methods {

namespace {

// The kinds of events. Events of the garden have the garden's rounds of two weeks.
constexpr struct {
  const char* name;
  int number;
  bool isOfGarden = true;
} kinds[] = {{"dig", SampleRounds::dig, false},
             {"egg", SampleRounds::egg, false},
             {"season_roll", 3},
             {"season_flip", 4},
             {"season_dig", 5}};

constexpr char afterFirstPicture[] = R"([{"logic": "and", "op": ">=", "field": "finish_cnt", "value": 1}])";
// Games of the garden start on the player's third day, like the garden itself.
constexpr char fromThirdDay[] = R"([{"logic": "and", "op": ">=", "field": "active_day", "value": 3}])";

// A period in which an event runs. The event's ID depends on the number.
struct Round {
  int number = 0;
  int turn = 0;  // higher by one than for the previous event of the same kind; decides the prize pictures
  DateTime start, end;
};

// Returns the garden's current round, or nullopt while the garden is closed. The last round is longer or
// shorter than two weeks, so that it ends with the garden.
std::optional<Round> GetGardenRound(DateTime today)
{
  const DateTime garden = SampleRounds::GetGardenStart(today), end = SampleRounds::GetGardenEnd(today);
  if (today < garden)
    return {};
  const int last = int(std::lround((end - garden).TotalDays() / SampleRounds::days)) - 1;
  const int fortnight = std::min((today - garden).Days() / SampleRounds::days, last);
  const DateTime start = garden.AddDays(fortnight * SampleRounds::days);
  // The last round of each season has the turn 6 * season, because the ninth season has only four rounds.
  const int turn = SampleRounds::GetSeason(today) * 6 - (last - fortnight);
  return Round{SampleRounds::GetRound(start), turn, start,
               fortnight == last ? end : start.AddDays(SampleRounds::days)};
}

Round GetTurn(int number)
{
  return {number, number / 2, SampleRounds::GetStart(number), SampleRounds::GetStart(number + 1)};
}

// Returns an event in the format of ActivityNetConfig. The settings of each kind are in activities/KIND.json.
// There, "prizes" lists a value that occurs in the other settings, followed by those that replace it. They
// take turns from event to event.
JsonValue GetActivity(const SampleQuestion& question, const char* kind, int id, const Round& round,
                      const char* trigger)
{
  constexpr char pattern[] = "yyyy-MM-dd-HH-mm-ss";
  const JsonValue settings =
      question.content.GetDocument(Format("activities/{0}.json", kind), question.today);
  std::string content = settings.IsNull() ? "" : ToJson(settings);
  if (const JsonValue prizes = settings["prizes"]; prizes.GetSize() > 0)
    content = ParseHelper::Replace(content, ToJson(prizes[0]),
                                   ToJson(prizes[std::size_t(round.turn) % prizes.GetSize()]));
  JsonValue file;
  file.Set("file_name", kind);
  file.Set("content", content);
  JsonValue activity;
  activity.Set("id", id);
  activity.Set("type", kind);
  activity.Set("start", round.start.ToString(pattern));
  activity.Set("end", round.end.ToString(pattern));
  activity.Set("config_json", JsonValue::List{file});
  activity.Set("trigger", trigger);
  activity.Set("asset", "v1");
  return activity;
}

// Clients request the events once a day. So the answer also contains the event of the next round, which can
// then start in time.
JsonValue GetActivities(const SampleQuestion& question)
{
  const int present = SampleRounds::GetRound(question.today);
  const std::optional<Round> ofGarden = GetGardenRound(question.today);
  JsonValue list = JsonValue::List();
  for (const auto& kind : kinds) {
    if (kind.isOfGarden && !ofGarden)
      continue;
    const bool isNow = kind.number == SampleRounds::GetEvent(present);
    const Round round = kind.isOfGarden ? *ofGarden : GetTurn(isNow ? present : present + 1);
    list.Add(GetActivity(question, kind.name, SampleRounds::GetId(round.number, kind.number), round,
                         kind.isOfGarden ? fromThirdDay : afterFirstPicture));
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
