#include "sample/SampleApi.h"

#include <algorithm>
#include <functional>
#include <random>
#include <set>

#include "engine/Codec.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "framework/ParseHelper.h"

namespace vessa {

struct SampleApi::Question {
  const SampleContent& content;
  const SampleRequest& request;
  DateTime today;
  std::function<std::int64_t(const std::string& name, std::int64_t count)> addToCounter;

  const std::string& operator[](std::string_view param) const { return request.Get(param); }
};

namespace {

using Question = SampleApi::Question;

constexpr int featuresOnPage = 10;
constexpr int recommendations = 12;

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

JsonValue MakeList(const Question& question, const std::vector<const SamplePicture*>& pictures)
{
  JsonValue list = JsonValue::List();
  for (const SamplePicture* const picture : pictures)
    list.Add(question.content.GetRecord(*picture, question.today));
  return list;
}

JsonValue MakePage(const Question& question, const std::vector<const SamplePicture*>& pictures, bool isEnd)
{
  JsonValue page;
  page.Set("isEnd", isEnd);
  page.Set("picList", MakeList(question, pictures));
  page.Set("picLength", pictures.size());
  return page;
}

// The newest first; those of one day as the content has them.
template <class Filter>
std::vector<const SamplePicture*> FindPictures(const Question& question, Filter filter)
{
  std::vector<std::pair<DateTime, const SamplePicture*>> found;
  for (const SamplePicture& picture : question.content.pictures) {
    const DateTime date = question.content.GetDate(picture, question.today);
    if (filter(picture, date))
      found.emplace_back(date, &picture);
  }
  std::ranges::stable_sort(found, std::greater(), &decltype(found)::value_type::first);
  std::vector<const SamplePicture*> pictures;
  for (const auto& [date, picture] : found)
    pictures.push_back(picture);
  return pictures;
}

std::set<std::string> GetClasses(const Question& question, std::string_view param)
{
  std::set<std::string> classes;
  for (const std::string& name : ReadNames(question[param])) {
    if (const SamplePicture* const picture = question.content.FindPicture(name))
      classes.insert(picture->className);
  }
  return classes;
}

// Others each time: first of the classes that were asked for, then of those that the player likes. What he
// has just painted comes late, what he has seen or blocked only where there is nothing else.
std::vector<const SamplePicture*> ChooseForYou(const Question& question,
                                               std::vector<const SamplePicture*> pictures)
{
  std::erase_if(pictures, [](const SamplePicture* picture) { return picture->className == "Jigsaw"; });
  std::ranges::shuffle(pictures, std::mt19937(unsigned(question.addToCounter("for you", 1))));
  const auto asked = ReadNames(question["initial_content_prefer"]),
             shown = ReadNames(question["recent_show"]), blocked = ReadNames(question["recent_block"]),
             painted = ReadNames(question["recent_complete"]);
  const auto liked = GetClasses(question, "recent_like"), disliked = GetClasses(question, "recent_block"),
             just = GetClasses(question, "recent_complete");
  const auto getRank = [&](const SamplePicture* picture) {
    const std::string &name = picture->name, &picClass = picture->className;
    return blocked.contains(name)        ? 7
           : painted.contains(name)      ? 6
           : shown.contains(name)        ? 5
           : asked.contains(picClass)    ? 0
           : disliked.contains(picClass) ? 4
           : liked.contains(picClass)    ? 1
           : just.contains(picClass)     ? 3
                                         : 2;
  };
  std::ranges::stable_sort(pictures, {}, getRank);
  pictures.resize(std::min<std::size_t>(question.content.pageSize, pictures.size()));
  return pictures;
}

// A page holds whole days, since the next one is asked for from the day before its last picture.
JsonValue ListGallery(const Question& question)
{
  constexpr int all = 0, forYou = 1000;
  const int classId = ParseHelper::TryParseInt(question["pic_type_id"], -1);
  const DateTime start = ReadDate(question["start_date"], question.today);
  const auto picClass = std::ranges::find(question.content.classes, classId, &SampleClass::id);
  const bool isKnown = picClass != question.content.classes.end();
  auto pictures = FindPictures(question, [&](const SamplePicture& picture, DateTime date) {
    const bool isMember =
        classId == all || classId == forYou || (isKnown && picture.className == picClass->name);
    return isMember && date <= start;
  });
  if (classId == forYou)
    pictures = ChooseForYou(question, std::move(pictures));
  const auto getDate = [&](std::size_t i) { return question.content.GetDate(*pictures[i], question.today); };
  std::size_t count = std::min<std::size_t>(question.content.pageSize, pictures.size());
  while (count > 0 && count < pictures.size() && getDate(count) == getDate(count - 1))
    ++count;
  const bool isEnd = count == pictures.size() || classId == forYou;
  pictures.resize(count);
  return MakePage(question, pictures, isEnd);
}

JsonValue ListDaily(const Question& question)
{
  const DateTime newest = ReadDate(question["start_date"], question.today);
  const DateTime oldest = ReadDate(question["end_date"], question.today);
  bool hasOlder = false;
  const auto pictures = FindPictures(question, [&](const SamplePicture& picture, DateTime date) {
    hasOlder |= picture.isDaily && date < oldest;
    return picture.isDaily && date <= newest && date >= oldest;
  });
  return MakePage(question, pictures, !hasOlder);
}

JsonValue ListTargets(const Question& question)
{
  const auto names = ReadNames(question["pic_list"]);
  return MakePage(question,
                  FindPictures(question, [&](const SamplePicture& picture,
                                             DateTime) { return names.contains(picture.name); }),
                  true);
}

JsonValue ListFeatures(const Question& question)
{
  const auto& features = question.content.features;
  const int offset = std::clamp(ParseHelper::TryParseInt(question["offset"], 0), 0, int(features.size()));
  const int end = std::min(offset + featuresOnPage, int(features.size()));
  JsonValue list = JsonValue::List();
  for (int i = offset; i < end; ++i)
    list.Add(question.content.ExpandPictures(features[i], question.today));
  JsonValue page;
  page.Set("isEnd", end == int(features.size()));
  page.Set("featureList", std::move(list));
  page.Set("featureLength", end - offset);
  return page;
}

JsonValue GetFeature(const Question& question)
{
  for (const JsonValue& feature : question.content.features) {
    if (feature["featureId"].GetText() != question["feature_id"])
      continue;
    JsonValue answer;
    answer.Set("feature", question.content.ExpandPictures(feature, question.today));
    return answer;
  }
  return {};
}

JsonValue FindCollection(const Question& question)
{
  const JsonValue all = question.content.GetDocument("api/collection.json", question.today);
  for (const JsonValue& collection : all["list"].GetElements()) {
    if (collection["id"].ToText() == question["id"])
      return collection;
  }
  return {};
}

// Those of the setting, as "pet_open_switch=B;checkin_test=0".
void ReadOwnSwitches(JsonValue& switches)
{
  const std::string own = Settings::Get("switches");
  for (const std::string_view entry : ParseHelper::Split(own, ';')) {
    const std::size_t equals = entry.find('=');
    if (equals != entry.npos)
      switches.Set(std::string(ParseHelper::Trim(entry.substr(0, equals))), entry.substr(equals + 1));
  }
}

// The classes stand among the remote switches.
JsonValue GetSwitches(const Question& question)
{
  std::vector<std::string> ids, entries;
  for (const SampleClass& picClass : question.content.classes) {
    ids.push_back(std::to_string(picClass.id));
    if (picClass.id != 0)
      entries.push_back(picClass.name + "," + ids.back());
  }
  JsonValue switches;
  switches.Set("classification", ParseHelper::ParseListToString(ids, ","));
  switches.Set("tagid", ParseHelper::ParseListToString(entries, "|"));
  for (const auto& [name, value] : question.content.switches)
    switches.Set(name, value);
  ReadOwnSwitches(switches);
  return switches;
}

// Only the version where the client has these texts already.
JsonValue GetTexts(const Question& question)
{
  const std::string language(SafeName(question["language_key"]));
  JsonValue texts = question.content.GetDocument("texts/" + language + ".json", question.today);
  if (!texts.Has("version"))
    texts.Set("version", "0");
  if (texts["version"].ToText() == question["language_version"] && question["forece_get"] != "1")
    texts.Remove("language");
  return texts;
}

// The newest others of the same class.
JsonValue Recommend(const Question& question)
{
  const SamplePicture* const origin = question.content.FindPicture(question["recent"]);
  auto pictures = FindPictures(question, [&](const SamplePicture& picture, DateTime) {
    return origin && &picture != origin && picture.className == origin->className;
  });
  pictures.resize(std::min<std::size_t>(pictures.size(), recommendations));
  JsonValue answer = MakePage(question, pictures, true);
  answer.Set("mysteryPicList", JsonValue::List());
  return answer;
}

JsonValue RecommendForPlayer(const Question& question)
{
  const Decoded packed = Base64::Decode(question["finished"]);
  const auto finished = ReadNames(packed ? Gzip::Unpack(packed.bytes, 1 << 20).bytes : "");
  auto pictures = FindPictures(
      question, [&](const SamplePicture& picture, DateTime) { return !finished.contains(picture.name); });
  pictures.resize(std::min<std::size_t>(pictures.size(), recommendations));
  return MakePage(question, pictures, true);
}

JsonValue GetGroup(const Question& question)
{
  JsonValue answer;
  answer.Set("groupId", int(std::uint8_t(Md5::Digest(question["user_id"])[0]) % 100));
  return answer;
}

std::string CounterName(const Question& question)
{
  return question["type"] + "/" + question["related_id"];
}

JsonValue ReportCounter(const Question& question)
{
  JsonValue answer;
  answer.Set("success", 1);
  answer.Set("cnt",
             question.addToCounter(CounterName(question), ParseHelper::TryParseInt(question["cnt"], 0)));
  return answer;
}

JsonValue SumCounter(const Question& question)
{
  JsonValue answer;
  answer.Set("cnt", question.addToCounter(CounterName(question), 0));
  return answer;
}

struct Method {
  std::string_view name;
  std::string_view verb;
  std::string_view version;
  std::vector<std::string_view> params;            // beside those that all methods have
  JsonValue (*answer)(const Question&) = nullptr;  // without one it is always that of the content's file
};

const std::vector<Method> methods{
    {"gallery",
     "POST",
     "v1",
     {"pic_type", "pic_type_id", "start_date", "hide_finish", "first_request"},
     &ListGallery},
    {"getDailyList", "GET", "v1", {"start_date", "end_date"}, &ListDaily},
    {"getGroupConfig", "GET", "v1", {"language_key"}, &GetSwitches},
    {"getBannerConfig", "GET", "v1"},
    {"getLanguage", "GET", "v1", {"language_key", "language_version", "forece_get"}, &GetTexts},
    {"getNewsConfig", "GET", "v1"},
    {"getFeatureConfig", "GET", "v1", {"offset"}, &ListFeatures},
    {"getTargetFeatureConfig", "GET", "v1", {"feature_id"}, &GetFeature},
    {"collection", "POST", "v1", {"offset"}},
    {"findCollection", "POST", "v1", {"id"}, &FindCollection},
    {"getTargetPicList", "POST", "v1", {"pic_list"}, &ListTargets},
    {"faq", "POST", "v1", {"language_key"}},
    {"recommendHot", "POST", "v1"},
    {"getDeeplinkPicConfig", "GET", "v1", {"event_id"}},
    {"recordDeeplinkReward", "GET", "v1", {"event_id"}},
    {"guideComment", "GET", "v1", {"sdk_version", "version_code"}},
    {"userCampaign", "GET", "v1"},
    {"recommend", "POST", "v2", {"uid", "recent", "recent_complete", "recent_click"}, &Recommend},
    {"customRecommend", "POST", "v1", {"data_type", "finished"}, &RecommendForPlayer},
    {"groupId", "POST", "v1", {"cKey"}, &GetGroup},
    {"alert", "POST", "v1", {"time_zone"}},
    {"flip", "POST", "v1", {"time_zone"}},
    {"commonConfig", "POST", "v1", {"type"}},
    {"activityCommon", "POST", "v1"},
    {"counterSum", "POST", "v1", {"type", "related_id"}, &SumCounter},
    {"counterReport", "POST", "v1", {"type", "related_id", "cnt"}, &ReportCounter},
    {"adStrategy", "POST", "v1"},
};

constexpr std::string_view commonParams[] = {"os_type",   "game_ver",    "register_ver", "register_date",
                                             "game_date", "game_actDay", "group_id",     "channel",
                                             "user_id",   "install_ts"};

// Empty: nothing is wrong.
std::string FindMistake(const Method& method, const std::string& version, const SampleRequest& request)
{
  if (request.verb != method.verb)
    return "only " + std::string(method.verb);
  if (version != method.version)
    return "only " + std::string(method.version);
  std::vector<std::string_view> needed(std::begin(commonParams), std::end(commonParams));
  needed.insert(needed.end(), method.params.begin(), method.params.end());
  for (const std::string_view param : needed) {
    if (!request.Has(param))
      return "without " + std::string(param);
  }
  return "";
}

}  // namespace

SampleApi::Answer SampleApi::Call(const SampleRequest& request, DateTime today)
{
  // /normalApi/VERSION/METHOD
  const std::size_t last = request.path.rfind('/');
  const std::size_t before = last == 0 ? 0 : request.path.rfind('/', last - 1);
  const auto method = std::ranges::find(methods, request.path.substr(last + 1), &Method::name);
  if (method == methods.end())
    return {.status = 404, .error = "no such method"};
  const std::string version = request.path.substr(before + 1, last - before - 1);
  if (const std::string mistake = FindMistake(*method, version, request); !mistake.empty())
    return {.status = 400, .error = std::string(method->name) + ": " + mistake};

  // Asked for a later day, it answers as it will then.
  const DateTime day = std::max(today, ReadDate(request.Get("start_date"), today));
  const Question question{m_content, request, day, [this](const std::string& name, std::int64_t count) {
                            return AddToCounter(name, count);
                          }};
  if (method->answer)
    return {.data = method->answer(question)};
  return {.data = m_content.GetDocument("api/" + std::string(method->name) + ".json", day)};
}

std::int64_t SampleApi::AddToCounter(const std::string& name, std::int64_t count)
{
  const std::lock_guard lock(m_mutex);
  return m_counters[name] += count;
}

}  // namespace vessa
