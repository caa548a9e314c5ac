#include <algorithm>

#include "engine/Format.h"
#include "sample/SampleMethod.h"
#include "sample/SampleRounds.h"

namespace vessa::methods {

namespace {

// What a bulletin invites to.
struct Invitation {
  std::string action;
  std::string picture;  // a finished one; empty: none
  std::string title, text;
};

// They take turns.
Invitation FindStory(const SampleContent& content, DateTime day)
{
  constexpr int story = 2;
  std::vector<JsonValue> stories;
  std::ranges::copy_if(content.features, std::back_inserter(stories),
                       [](const JsonValue& feature) { return feature["featureType"].GetInteger() == story; });
  if (stories.empty())
    return {};
  const JsonValue& next = stories[SampleRounds::GetRound(day) % stories.size()];
  const JsonValue picture = content.ExpandPictures(next["pics"].GetElements()[0], day);
  return {next["featureId"].GetText(), picture["picName"].GetText(), next["titleKey"].GetText(),
          next["descKey"].GetText()};
}

// The newest one that suits the whole week and costs no video.
Invitation FindPicture(const SampleContent& content, DateTime day)
{
  DateTime newest;
  std::string name;
  for (const SamplePicture& picture : content.pictures) {
    const DateTime date = content.GetDate(picture, day);
    if (picture.isDaily && picture.season.empty() && picture.record["picUnlockType"].GetText().empty() &&
        date > newest) {
      newest = date;
      name = picture.name;
    }
  }
  return {name, name, "Picture of the week", "It has come to the gallery this week."};
}

// Each fortnight has five, as long as "days" says, with the newest first. All wait for the player's fifth
// day.
struct Row {
  int number;
  int type;
  const char* action;
  int firstDay, days;
  const char *title, *text, *button, *color;
  const char* background;  // among "bulletin_pics"; empty: the board's own
  const char* picture;     // a finished one; empty: none
  int alertDays, alertPerDays;
  int event = 0;  // to which it invites, in the rounds of that one
  Invitation (*find)(const SampleContent& content, DateTime day) = nullptr;  // in place of what stands here
  int turn = -1;                                                             // among the classes of pictures
};
constexpr Row rows[] = {
    {5, 13, "", 8, 6, "Something is hidden here", "An event is under way. It ends in {0}.", "Have a look",
     "255,145,118", "beach", "sunken-castle", 1, 1, SampleRounds::dig},
    {5, 13, "", 8, 6, "One big nest", "All players fill it together. It ends in {0}.", "Have a look",
     "255,200,87", "nest", "early-rooster", 1, 1, SampleRounds::egg},
    {4, 12, "glass", 5, 7, "Six windows full of light", "Have you ever stood in an old church",
     "Paint a window", "127,202,164", "", "", 0, 1},
    {3, 10, "", 2, 6, "", "", "Paint it", "199,178,245", "evening", "", 2, 3, 0, &FindPicture},
    {2, 3, "", 0, 14, "", "", "Begin the story", "255,200,87", "forest", "", 0, 1, 0, &FindStory},
    {1, 4, "14", 0, 14, "Into the sea", "Turtles, octopuses and a whale that sings wait under water.",
     "Dive in", "141,211,240", "sea", "quiet-turtle", 1, 1, 0, nullptr, 0},
    {1, 4, "59", 0, 14, "Up in the air", "Parrots, owls and swans: all of them hold still for you.",
     "Have a look", "127,202,164", "forest", "palm-parrot", 1, 1, 0, nullptr, 1},
    {1, 4, "88", 0, 14, "All aboard", "By train, by tram or by balloon: where shall it go?", "Have a look",
     "255,145,118", "", "bridge-train", 1, 1, 0, nullptr, 2},
    {1, 4, "6", 0, 14, "Something sweet", "Cakes, pancakes and ice cream, and not one crumb.", "Have a look",
     "255,200,87", "", "strawberry-cake", 1, 1, 0, nullptr, 3}};
constexpr int turns = 4;

JsonValue GetImage(const std::string& path)
{
  JsonValue image;
  image.Set("path", path);
  return image;
}

// Null: the lists have nothing of the kind.
JsonValue GetBulletin(const SampleContent& lists, const Row& row, int round)
{
  constexpr char pattern[] = "yyyy-MM-dd-HH-mm-ss";
  constexpr char fromFifthDay[] = R"([{"logic": "and", "op": ">=", "field": "active_day", "value": 5}])";
  const DateTime first = SampleRounds::GetStart(round).AddDays(row.firstDay);
  Invitation invitation =
      row.find ? row.find(lists, first) : Invitation{row.action, row.picture, row.title, row.text};
  if (row.event > 0)
    invitation.action = std::to_string(SampleRounds::GetId(round, row.event));
  if (invitation.action.empty())
    return {};
  JsonValue content;
  content.Set("title_key", invitation.title);
  content.Set("desc_key", invitation.text);
  content.Set("btn_key", row.button);
  content.Set("btn_color", row.color);
  content.Set("alert_days", row.alertDays);
  content.Set("alert_per_days", row.alertPerDays);
  JsonValue images;
  if (*row.background)
    images.Set("img_bg", GetImage(Format("vessa/1.0/bulletin_pics/{0}.png", row.background)));
  if (!invitation.picture.empty())
    images.Set("img_content", GetImage(Format("vessa/1.0/pictures/{0}.painted.png", invitation.picture)));
  JsonValue answer;
  answer.Set("id", SampleRounds::GetId(round, row.number));
  answer.Set("actionType", std::to_string(row.type));
  answer.Set("action", invitation.action);
  answer.Set("start", first.ToString(pattern));
  answer.Set("end", first.AddDays(row.days).ToString(pattern));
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
    for (const Row& row : rows) {
      if ((row.event > 0 && row.event != SampleRounds::GetEvent(round)) ||
          (row.turn >= 0 && row.turn != round % turns))
        continue;
      if (JsonValue bulletin = GetBulletin(question.content, row, round); !bulletin.IsNull())
        list.Add(std::move(bulletin));
    }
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
