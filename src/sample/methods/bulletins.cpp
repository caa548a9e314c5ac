#include <ranges>

#include "engine/base/Format.h"
#include "sample/SampleMethod.h"
#include "sample/SampleRounds.h"
#include "support/NetBulletinDataProxy.h"

namespace vessa::methods {

namespace {

// The part of a notice that clients get as a JSON text.
struct NoticeContent {
  std::string title_key, desc_key, btn_key, btn_color;
  int alert_days = 0, alert_per_days = 1;
};
REFLECT(NoticeContent, title_key, desc_key, btn_key, btn_color, alert_days, alert_per_days)

// A notice from bulletins.json, which contains several lists. Each round of two weeks has one notice from
// each list, in turn. Lists for events must have the order of SampleRounds::GetEvent(). All notices appear
// from the player's fifth day on. Lists are numbered from the last one, so a new list must be the first;
// otherwise players would see old notices as new ones.
struct Notice {
  BulletinType type{};
  // what the notice's button opens; chosen automatically for events, cards, stories and pictures
  std::string action;
  int firstDay = 0, days = SampleRounds::days;
  std::string background;  // name in "bulletin_pics"; empty: the board's default
  std::string picture;     // name of a picture that the notice shows painted; empty: none
  NoticeContent content;
};
REFLECT(Notice, type, action, firstDay, days, background, picture, content)

// Makes the notice invite to a story. The stories take turns from round to round.
void InviteToStory(const SampleContent& content, DateTime day, Notice& notice)
{
  auto stories = content.features | std::views::filter(&SampleCollection::IsStory);
  const std::size_t count = std::ranges::distance(stories);
  if (count == 0)
    return;
  const SampleCollection& next = *std::ranges::next(stories.begin(), SampleRounds::GetRound(day) % count);
  notice.action = next.id;
  notice.picture = content.ExpandPictures(next.pics.front(), day)["picName"].GetText();
  notice.content.title_key = next.titleKey;
  notice.content.desc_key = next.descKey;
}

// Makes the notice invite to the newest daily picture that suits any season and doesn't cost a video.
void InviteToPicture(const SampleContent& content, DateTime day, Notice& notice)
{
  DateTime newest;
  for (const SamplePicture& picture : content.pictures) {
    const DateTime date = content.calendar.GetDate(picture, day);
    if (picture.isDaily && picture.season.empty() && picture.record["picUnlockType"].GetText().empty() &&
        date > newest) {
      newest = date;
      notice.action = notice.picture = picture.name;
    }
  }
}

// Makes the notice invite to the card event of this round.
void InviteToCards(const SampleContent& content, DateTime day, int round, Notice& notice)
{
  const JsonValue sets = content.GetDocument("activities/flip.json", day);
  if (sets.GetSize() == 0)
    return;
  const JsonValue& set = sets.GetElements()[std::size_t(round) % sets.GetSize()];
  notice.action = std::to_string(SampleRounds::GetId(round, SampleRounds::cards));
  notice.picture = set["pics"].GetElements()[0]["picName"].GetText();
  notice.content.title_key = set["title"].GetText();
}

// Returns null if there is nothing to invite to.
JsonValue GetBulletin(const SampleContent& lists, Notice notice, int round, int number)
{
  constexpr char pattern[] = "yyyy-MM-dd-HH-mm-ss";
  constexpr char fromFifthDay[] = R"([{"logic": "and", "op": ">=", "field": "active_day", "value": 5}])";
  const DateTime first = SampleRounds::GetStart(round).AddDays(notice.firstDay);
  if (notice.type == BulletinType::Activity)
    notice.action = std::to_string(SampleRounds::GetId(round, SampleRounds::GetEvent(round)));
  else if (notice.type == BulletinType::FlipCard)
    InviteToCards(lists, first, round, notice);
  else if (notice.type == BulletinType::Story)
    InviteToStory(lists, first, notice);
  else if (notice.type == BulletinType::Pic)
    InviteToPicture(lists, first, notice);
  if (notice.action.empty())
    return {};
  JsonValue images;
  if (!notice.background.empty())
    images.Set("img_bg",
               JsonValue::Object{{"path", Format("vessa/1.0/bulletin_pics/{0}.png", notice.background)}});
  if (!notice.picture.empty())
    images.Set("img_content",
               JsonValue::Object{{"path", Format("vessa/1.0/pictures/{0}.painted.png", notice.picture)}});
  return JsonValue::Object{{"id", SampleRounds::GetId(round, number)},
                           {"actionType", std::to_string(int(notice.type))},
                           {"action", notice.action},
                           {"start", first.ToString(pattern)},
                           {"end", first.AddDays(notice.days).ToString(pattern)},
                           {"content", ToJson(notice.content)},
                           {"trigger", fromFifthDay},
                           {"asset", images}};
}

// Clients request the notices once a day. So the answer also contains the next round, whose notices can then
// appear in time.
JsonValue GetBulletins(const SampleQuestion& question)
{
  std::vector<std::vector<Notice>> notices;
  question.content.GetDocument("bulletins.json", question.today).ReadInto(notices);
  const int present = SampleRounds::GetRound(question.today);
  JsonValue list = JsonValue::List();
  for (const int round : {present, present + 1}) {
    int number = int(notices.size());
    for (const std::vector<Notice>& inTurn : notices) {
      JsonValue bulletin =
          GetBulletin(question.content, inTurn[std::size_t(round) % inTurn.size()], round, number--);
      if (!bulletin.IsNull())
        list.Add(std::move(bulletin));
    }
  }
  return JsonValue::Object{{"length", int(list.GetSize())}, {"bulletins", list}};
}

}  // namespace

std::vector<SampleMethod> bulletins()
{
  return {{"alert", "POST", "v1", {"time_zone"}, &GetBulletins}};
}

}  // namespace vessa::methods
