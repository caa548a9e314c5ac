#include <algorithm>
#include <map>
#include <random>
#include <set>

#include "engine/base/Codec.h"
#include "framework/AppConst.h"
#include "framework/tools/ParseHelper.h"
#include "sample/SamplePages.h"

namespace vessa::methods {

using namespace SamplePages;

namespace {

constexpr std::size_t recommendations = 12;

DateTime ReadDate(const std::string& text, DateTime fallback)
{
  DateTime date = fallback;
  DateTime::Parse(text, "yyyyMMdd", date);
  return date;
}

std::set<std::string> ReadNames(std::string_view text)
{
  const auto names = ParseHelper::Split(text, ',');
  return {names.begin(), names.end()};
}

std::set<std::string> ReadFinished(const SampleQuestion& question)
{
  const Decoded packed = Base64::Decode(question["finished"]);
  return ReadNames(packed ? Gzip::Unpack(packed.bytes, 1 << 20).bytes : "");
}

std::set<std::string> GetClasses(const SampleQuestion& question, std::string_view param)
{
  std::set<std::string> classes;
  for (const std::string& name : ReadNames(question[param])) {
    if (const SamplePicture* const picture = question.content.FindPicture(name))
      classes.insert(picture->className);
  }
  return classes;
}

// Chooses unfinished pictures for the player, in a different order for each request. Classes that the player
// has asked for come first, then liked ones. Pictures that the player has just seen, blocked or painted come
// last, as do those of other seasons.
std::vector<const SamplePicture*> ChooseForYou(const SampleQuestion& question,
                                               std::vector<const SamplePicture*> pictures)
{
  std::erase_if(pictures, [finished = ReadFinished(question)](const SamplePicture* picture) {
    return picture->className == "Jigsaw" || finished.contains(picture->name);
  });
  std::ranges::shuffle(pictures, std::mt19937(unsigned(question.addToCounter("for you", 1))));
  const auto asked = ReadNames(question["initial_content_prefer"]),
             shown = ReadNames(question["recent_show"]), blocked = ReadNames(question["recent_block"]),
             painted = ReadNames(question["recent_complete"]);
  const auto liked = GetClasses(question, "recent_like"), disliked = GetClasses(question, "recent_block"),
             just = GetClasses(question, "recent_complete");
  const auto getRank = [&](const SamplePicture* picture) {
    const std::string &name = picture->name, &picClass = picture->className;
    if (blocked.contains(name))
      return 8;
    if (painted.contains(name))
      return 7;
    if (shown.contains(name))
      return 6;
    if (!SampleCalendar::SuitsDay(*picture, question.today))
      return 5;
    if (asked.contains(picClass))
      return 0;
    if (disliked.contains(picClass))
      return 4;
    if (liked.contains(picClass))
      return 1;
    return just.contains(picClass) ? 3 : 2;
  };
  std::ranges::stable_sort(pictures, {}, getRank);
  pictures.resize(std::min<std::size_t>(question.content.pageSize, pictures.size()));
  return pictures;
}

// Returns the number of pictures on a page. A page contains whole days, because clients request the next one
// from the day before its last picture.
std::size_t CountOfPage(const SampleQuestion& question, const Pictures& pictures)
{
  const auto getDate = [&](std::size_t i) {
    return question.content.calendar.GetDate(*pictures[i], question.today);
  };
  std::size_t count = std::min<std::size_t>(question.content.pageSize, pictures.size());
  while (count > 0 && count < pictures.size() && getDate(count) == getDate(count - 1))
    ++count;
  return count;
}

JsonValue ListGallery(const SampleQuestion& question)
{
  using namespace AppConst;
  const int classId = ParseHelper::TryParseInt(question["pic_type_id"], -1);
  const DateTime start = ReadDate(question["start_date"], question.today);
  const auto picClass = std::ranges::find(question.content.classes, classId, &SampleClass::id);
  const bool isKnown = picClass != question.content.classes.end();
  auto pictures = FindPictures(question, [&](const SamplePicture& picture, DateTime date) {
    const bool isMember = classId == kPicClassId_All || classId == kPicClassId_ForYou ||
                          (isKnown && picture.className == picClass->name);
    return isMember && date <= start;
  });
  if (classId == kPicClassId_ForYou)
    pictures = ChooseForYou(question, std::move(pictures));
  const std::size_t count = CountOfPage(question, pictures);
  const bool isEnd = count == pictures.size() || classId == kPicClassId_ForYou;
  pictures.resize(count);
  return MakePage(question, pictures, isEnd);
}

JsonValue ListDaily(const SampleQuestion& question)
{
  static const DateTime firstDay(2020, 4, 25);
  const DateTime newest = ReadDate(question["start_date"], question.today);
  const DateTime oldest = ReadDate(question["end_date"], question.today);
  // The list ends at firstDay. Only a client whose date is earlier gets pictures of earlier days.
  const DateTime last = question.today < firstDay ? oldest : std::max(oldest, firstDay);
  JsonValue records = JsonValue::List();
  for (DateTime day = newest; day >= last; day = day.AddDays(-1)) {
    if (JsonValue record = question.content.GetRecordOfDay(day); !record.IsNull())
      records.Add(std::move(record));
  }
  return MakePage(std::move(records), oldest <= firstDay);
}

// Returns the requested pictures. Adds all other pieces of a requested jigsaw, because the client may not
// have them in its lists.
JsonValue ListTargets(const SampleQuestion& question)
{
  std::set<std::string> names, jigsaws;
  JsonValue records = JsonValue::List();
  for (const std::string_view name : ParseHelper::Split(question["pic_list"], ',')) {
    JsonValue record = question.content.GetRecord(std::string(name), question.today);
    if (record.IsNull() || !names.emplace(name).second)
      continue;
    jigsaws.insert(record["picJigsawId"].GetText());
    // A name that isn't in the catalogue contains a date. Such a picture of a day gets the daily class,
    // whatever its own class is.
    if (!question.content.FindPicture(std::string(name)))
      record.Set("picClass", AppConst::kDailyPicClass);
    records.Add(std::move(record));
  }
  jigsaws.erase("");
  for (const SamplePicture& picture : question.content.pictures) {
    if (jigsaws.contains(picture.record["picJigsawId"].GetText()) && !names.contains(picture.name))
      records.Add(question.content.GetRecord(picture, question.today));
  }
  return MakePage(std::move(records), true);
}

// Returns the picture of the gallery that somebody has painted, maybe as a daily picture. Clients don't
// recognise it in that case, because the name of a daily picture contains a date.
const SamplePicture* FindPainted(const SampleQuestion& question, const std::string& name)
{
  return question.content.FindPicture(name.substr(0, name.rfind('_')));
}

// Returns the newest pictures of the same class as the picture "recent", followed by all others. Those of
// other seasons come last. The list is that long because clients leave out what the player has painted.
JsonValue Recommend(const SampleQuestion& question)
{
  const SamplePicture* const recent = FindPainted(question, question["recent"]);
  std::set<const SamplePicture*> painted = {recent};
  for (const std::string& name : ReadNames(question["recent_complete"]))
    painted.insert(FindPainted(question, name));
  auto pictures = FindPictures(question, [&](const SamplePicture& picture, DateTime) {
    return picture.className != "Jigsaw" && !painted.contains(&picture);
  });
  std::ranges::stable_sort(pictures, {}, [&](const SamplePicture* picture) {
    return std::pair(!SampleCalendar::SuitsDay(*picture, question.today),
                     recent && picture->className != recent->className);
  });
  JsonValue answer = MakePage(question, pictures, true);
  answer.Set("mysteryPicList", JsonValue::List());
  return answer;
}

// Returns unfinished pictures, different ones each day. Classes that the player paints often get more of
// them. Pictures on the first page of the gallery come last, because the player sees them anyway.
JsonValue RecommendForPlayer(const SampleQuestion& question)
{
  std::set<const SamplePicture*> painted;
  std::map<std::string, int> paintedOfClass, listedOfClass;
  for (const std::string& name : ReadFinished(question)) {
    const SamplePicture* const picture = FindPainted(question, name);
    if (picture && painted.insert(picture).second)
      ++paintedOfClass[picture->className];
  }
  Pictures pictures = FindPictures(question, [](const SamplePicture&, DateTime) { return true; });
  const auto older = pictures.begin() + std::ptrdiff_t(CountOfPage(question, pictures));
  std::shuffle(older, pictures.end(), std::mt19937(unsigned((question.today - DateTime()).Days())));
  const auto newest = std::rotate(pictures.begin(), older, pictures.end());
  std::multimap<std::pair<bool, double>, const SamplePicture*> ranks;  // the best picture is the first
  for (auto next = pictures.begin(); next != pictures.end(); ++next) {
    const SamplePicture& picture = **next;
    // A single piece of a jigsaw isn't attractive by itself.
    if (picture.className == "Jigsaw" || painted.contains(&picture) ||
        !SampleCalendar::SuitsDay(picture, question.today))
      continue;
    // Because of the square, even a class that is painted all the time doesn't fill the list.
    const double place = ++listedOfClass[picture.className];
    ranks.emplace(std::pair(next >= newest, place * place / (1 + paintedOfClass[picture.className])),
                  &picture);
  }
  pictures.clear();
  for (const auto& [rank, picture] : ranks) {
    if (pictures.size() < recommendations)
      pictures.push_back(picture);
  }
  return MakePage(question, pictures, true);
}

// Returns popular pictures, which are different ones each day. There are many, because clients leave out what
// the player has painted. Those on the first page of the gallery are left out: the gallery inserts the
// popular pictures into that page, where they would appear twice.
JsonValue RecommendHot(const SampleQuestion& question)
{
  JsonValue answer = question.content.GetDocument("api/recommendHot.json", question.today);
  if (answer.IsNull())
    return answer;
  Pictures pictures = FindPictures(question, [](const SamplePicture&, DateTime) { return true; });
  pictures.erase(pictures.begin(), pictures.begin() + std::ptrdiff_t(CountOfPage(question, pictures)));
  std::erase_if(pictures, [](const SamplePicture* picture) {
    return picture->className == "Jigsaw" || !picture->season.empty();
  });
  std::ranges::shuffle(pictures, std::mt19937(unsigned((question.today - DateTime()).Days())));
  JsonValue images = JsonValue::List();
  for (const SamplePicture* const picture : pictures) {
    const auto picClass = std::ranges::find(question.content.classes, picture->className, &SampleClass::name);
    images.Add(JsonValue::Object{
        {"pic_id", picture->name},
        {"score", 1 - double(images.GetSize()) / double(pictures.size())},
        {"unlock_type", ParseHelper::TryParseInt(picture->record["picUnlockType"].GetText(), 0)},
        {"category_ids", JsonValue::List{picClass->id}}});
  }
  answer.Set("images", std::move(images));
  return answer;
}

}  // namespace

std::vector<SampleMethod> pictures()
{
  return {
      {"gallery",
       "POST",
       "v1",
       {"pic_type", "pic_type_id", "start_date", "hide_finish", "first_request"},
       &ListGallery},
      {"getDailyList", "GET", "v1", {"start_date", "end_date"}, &ListDaily},
      {"getTargetPicList", "POST", "v1", {"pic_list"}, &ListTargets},
      {"recommendHot", "POST", "v1", {}, &RecommendHot},
      {"recommend", "POST", "v2", {"uid", "recent", "recent_complete", "recent_click"}, &Recommend},
      {"customRecommend", "POST", "v1", {"data_type", "finished"}, &RecommendForPlayer},
  };
}

}  // namespace vessa::methods
