#include "engine/base/Format.h"
#include "framework/tools/ParseHelper.h"
#include "sample/SampleMethod.h"
#include "sample/SampleRounds.h"

namespace vessa::methods {

// Returns the current season's garden, but none on the first two days of play.
static JsonValue GetSeason(const SampleQuestion& question)
{
  constexpr int firstDay = 3;
  constexpr char pattern[] = "yyyy-MM-dd-HH-mm-ss";
  const int number = SampleRounds::GetSeason(question.today);
  const DateTime begin = SampleRounds::GetGardenStart(question.today);
  JsonValue list = JsonValue::List();
  if (ParseHelper::TryParseInt(question["game_actDay"], 0) >= firstDay && number >= 1 &&
      question.today >= begin) {
    JsonValue content;
    content.Set("season_number", number);
    content.Set("season_main_package", Format("season{0}", number));
    content.Set("season_common_package", "season");
    JsonValue season;
    season.Set("start", begin.ToString(pattern));
    season.Set("end", SampleRounds::GetGardenEnd(question.today).ToString(pattern));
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
