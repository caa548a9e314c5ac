#include "engine/Format.h"
#include "sample/SampleMethod.h"
#include "sample/SampleRounds.h"

namespace vessa::methods {

namespace {

// Each fortnight has the same five, as long as "days" says. All wait for the player's fifth day.
struct Row {
  int number;
  int type;
  const char* action;
  int firstDay, days;
  const char *title, *text, *button, *color;
  const char* background;  // among "bulletin_pics"; empty: the board's own
  const char* picture;     // a finished one; empty: none
  int alertDays, alertPerDays;
};
constexpr Row rows[] = {
    {1, 4, "14", 0, 14, "Into the sea", "Turtles, octopuses and a whale that sings wait under water.",
     "Dive in", "141,211,240", "sea", "quiet-turtle", 1, 1},
    {2, 3, "night-flight", 0, 14, "The owl who could not sleep",
     "A story in four pictures, for quiet evenings.", "Begin the story", "255,200,87", "forest", "owl-wide-awake",
     0, 1},
    {3, 10, "drifting-jellyfish", 2, 6, "Picture of the week", "She has no bones and no hurry.", "Paint it",
     "199,178,245", "evening", "drifting-jellyfish", 2, 3},
    {4, 12, "glass", 5, 7, "Six windows full of light", "Have you ever stood in an old church",
     "Paint a window", "127,202,164", "", "", 0, 1},
    {5, 13, "", 8, 6, "Something is hidden here", "An event is under way. It lasts for a few days only.",
     "Have a look", "255,145,118", "beach", "letter-in-a-shell", 1, 1}};

JsonValue GetImage(const std::string& path)
{
  JsonValue image;
  image.Set("path", path);
  return image;
}

JsonValue GetBulletin(const Row& bulletin, int round, DateTime start)
{
  constexpr char pattern[] = "yyyy-MM-dd-HH-mm-ss";
  constexpr char fromFifthDay[] = R"([{"logic": "and", "op": ">=", "field": "active_day", "value": 5}])";
  const DateTime first = start.AddDays(bulletin.firstDay);
  JsonValue content;
  content.Set("title_key", bulletin.title);
  content.Set("desc_key", bulletin.text);
  content.Set("btn_key", bulletin.button);
  content.Set("btn_color", bulletin.color);
  content.Set("alert_days", bulletin.alertDays);
  content.Set("alert_per_days", bulletin.alertPerDays);
  JsonValue images;
  if (*bulletin.background)
    images.Set("img_bg", GetImage(Format("vessa/1.0/bulletin_pics/{0}.png", bulletin.background)));
  if (*bulletin.picture)
    images.Set("img_content", GetImage(Format("vessa/1.0/pictures/{0}.painted.png", bulletin.picture)));
  JsonValue answer;
  answer.Set("id", SampleRounds::GetId(round, bulletin.number));
  answer.Set("actionType", std::to_string(bulletin.type));
  // Two events take turns, see activities.cpp.
  answer.Set("action", *bulletin.action ? std::string(bulletin.action)
                                        : std::to_string(SampleRounds::GetId(round, 1 + round % 2)));
  answer.Set("start", first.ToString(pattern));
  answer.Set("end", first.AddDays(bulletin.days).ToString(pattern));
  answer.Set("content", ToJson(content));
  answer.Set("trigger", fromFifthDay);
  answer.Set("asset", images);
  return answer;
}

// Clients ask once a run, and may run for long: the next fortnight stands there too.
JsonValue GetBulletins(const SampleQuestion& question)
{
  const int present = SampleRounds::GetRound(question.today);
  JsonValue list = JsonValue::List();
  for (const int round : {present, present + 1}) {
    for (const Row& bulletin : rows)
      list.Add(GetBulletin(bulletin, round, SampleRounds::GetStart(round)));
  }
  JsonValue document;
  document.Set("length", int(list.GetSize()));
  document.Set("bulletins", list);
  return document;
}

}  // namespace

std::vector<SampleMethod> bulletins()
{
  return {{"alert", "POST", "v1", {"time_zone"}, &GetBulletins}};
}

}  // namespace vessa::methods
