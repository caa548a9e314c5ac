#include "engine/Format.h"
#include "framework/ParseHelper.h"
#include "sample/SampleMethod.h"

namespace vessa::methods {

// Each quarter has its season, from the second week on; the tables of the package "Season" count them alike.
// Whoever comes back for the third day is invited.
static JsonValue GetSeason(const SampleQuestion& question)
{
  constexpr int firstDay = 3, firstYear = 2025;
  constexpr char pattern[] = "yyyy-MM-dd-HH-mm-ss";
  const int year = question.today.Year(), quarter = (question.today.Month() - 1) / 3;
  const DateTime begin(year, quarter * 3 + 1, 8), end = DateTime(year, quarter * 3 + 1, 1).AddMonths(3);
  JsonValue list = JsonValue::List();
  if (ParseHelper::TryParseInt(question["game_actDay"], 0) >= firstDay && year >= firstYear &&
      question.today >= begin) {
    const int number = (year - firstYear) * 4 + quarter + 1;
    JsonValue content;
    content.Set("season_number", number);
    content.Set("season_main_package", Format("season{0}", number));
    content.Set("season_common_package", "season");
    JsonValue season;
    season.Set("start", begin.ToString(pattern));
    season.Set("end", end.AddSeconds(-60).ToString(pattern));
    season.Set("id", number);
    season.Set("type", "season");
    season.Set("config_json", "");
    season.Set("content", content);
    season.Set("extra_info", "");
    list.Add(season);
  }
  JsonValue document;
  document.Set("length", int(list.GetSize()));
  document.Set("list", list);
  return document;
}

std::vector<SampleMethod> season()
{
  return {{"commonConfig", "POST", "v1", {"type"}, &GetSeason}};
}

}  // namespace vessa::methods
