#include "sample/SampleContent.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "engine/Log.h"
#include "engine/Resources.h"
#include "framework/ParseHelper.h"

namespace vessa {

namespace {

using Kind = JsonValue::Kind;

// What an object may have. Of the kind "Null" is whatever is there.
struct Rule {
  std::string_view member;
  Kind kind;
  bool isNeeded = false;
};

constexpr Rule serverRules[] = {
    {"pageSize", Kind::Integer}, {"classes", Kind::List, true}, {"switches", Kind::Object}};
constexpr Rule classRules[] = {{"id", Kind::Integer, true}, {"name", Kind::Text, true}};
constexpr Rule pictureRules[] = {
    {"picName", Kind::Text, true},     {"picType", Kind::Integer},      {"picClass", Kind::Text, true},
    {"picAssets", Kind::Object, true}, {"day", Kind::Integer, true},    {"isDaily", Kind::Bool},
    {"picUnlockType", Kind::Text},     {"picUnlockNumber", Kind::Text}, {"picJigsawId", Kind::Text},
    {"picOrder", Kind::Integer},       {"picTags", Kind::Text},         {"picExtraType", Kind::Integer},
    {"picSettings", Kind::Object},     {"picBadge", Kind::List},        {"picFeatureInfo", Kind::Object},
    {"appearance", Kind::Object},      {"season", Kind::Text},          {"largeThumbnail", Kind::Text}};
constexpr Rule featureRules[] = {{"featureId", Kind::Text, true},   {"featureType", Kind::Integer},
                                 {"featureLength", Kind::Integer},  {"titleKey", Kind::Text, true},
                                 {"descKey", Kind::Text},           {"showPicRow", Kind::Integer},
                                 {"rowOrder", Kind::Integer},       {"listPicPath", Kind::Text, true},
                                 {"listPicHeight", Kind::Null},     {"detailPicPath", Kind::Text, true},
                                 {"isShowProcess", Kind::Integer},  {"outerLink", Kind::Text},
                                 {"authorHeadPicPath", Kind::Text}, {"authorName", Kind::Text},
                                 {"badgePicPath", Kind::Text},      {"pics", Kind::List, true},
                                 {"rewardList", Kind::List},        {"groupInfo", Kind::Text},
                                 {"unlockDate", Kind::Text},        {"story", Kind::Text},
                                 {"opensDaily", Kind::Bool}};

// From one day to another; the short ones first, since they have fewer days to choose from.
struct Season {
  std::string_view name;
  YearlyDay first;
  int length;
  int feast = 0, feastDays = 0;  // days that have its pictures in any case, counted from the first
};
constexpr Season seasons[] = {{"valentine", {208}, 7, 6, 1},
                              {"newyear", {1228}, 8, 3, 1},
                              {"halloween", {1018}, 14, 13, 1},
                              {"carnival", {-58, true}, 12, 10, 1},
                              {"christmas", {1201}, 26, 23, 2},
                              {"easter", {-14, true}, 22, 14, 2},
                              {"autumn", {915}, 70},
                              {"winter", {1201}, 90},
                              {"spring", {301}, 90},
                              {"summer", {601}, 90}};

// Before the name of a picture, in place of its record.
constexpr std::string_view pictureMark = "picture:";

void Check(const JsonValue& object, std::span<const Rule> rules, const std::string& where)
{
  if (!object.IsObject())
    throw std::runtime_error(where + " is no object");
  for (const Rule& rule : rules) {
    if (rule.isNeeded && !object.Has(rule.member))
      throw std::runtime_error(where + " has no \"" + std::string(rule.member) + "\"");
  }
  for (const auto& [name, value] : object.GetMembers()) {
    const auto rule = std::ranges::find(rules, name, &Rule::member);
    if (rule == rules.end())
      throw std::runtime_error(where + ": nobody knows \"" + name + "\"");
    if (rule->kind != Kind::Null && rule->kind != value.GetKind())
      throw std::runtime_error(where + ": \"" + name + "\" is of the wrong kind");
  }
}

// Null: there is no such file.
JsonValue ReadJson(const SampleContent::ReadFile& read, const std::string& path)
{
  JsonValue json;
  std::string reason;
  const auto text = read(path);
  if (text && !FromJson(*text, json, &reason))
    throw std::runtime_error(path + ": " + reason);
  return json;
}

JsonValue ReadList(const SampleContent::ReadFile& read, const std::string& path, std::span<const Rule> rules)
{
  JsonValue list = ReadJson(read, path);
  if (!list.IsList() && !list.IsNull())
    throw std::runtime_error(path + " is no list");
  int number = 0;
  for (const JsonValue& element : list.GetElements())
    Check(element, rules, path + ", element " + std::to_string(++number));
  return list;
}

// The bundles of a living picture lie beside its other files.
void AddBundles(JsonValue& record)
{
  constexpr int animate = 3;
  if (record["picType"].GetInteger() != animate)
    return;
  JsonValue assets = record["picAssets"];
  const std::string file = record["picName"].GetText() + ".aba";
  for (const auto& [asset, beginning] :
       {std::pair("picAb", ""), {"picFaLine", "fa_line_"}, {"picFaColor", "fa_color_"}}) {
    JsonValue bundle;
    bundle.Set("url", "vessa/1.0/pictures/" + (beginning + file));
    assets.Set(asset, bundle);
  }
  record.Set("picAssets", assets);
}

SamplePicture MakePicture(const JsonValue& element, bool isListed)
{
  SamplePicture picture{.record = element,
                        .name = element["picName"].GetText(),
                        .className = element["picClass"].GetText(),
                        .day = int(element["day"].GetInteger()),
                        .isDaily = element["isDaily"].GetBool(),
                        .isListed = isListed,
                        .season = element["season"].GetText(),
                        .largeThumbnail = element["largeThumbnail"].GetText()};
  for (const char* const own : {"day", "isDaily", "appearance", "season", "largeThumbnail"})
    picture.record.Remove(own);
  AddBundles(picture.record);
  return picture;
}

// To what its picture belongs. The texts of a story have keys such as "owl.1.title".
JsonValue MakeFeatureInfo(const JsonValue& feature, int number)
{
  JsonValue info;
  info.Set("featureId", feature["featureId"]);
  info.Set("featureType", feature["featureType"].GetInteger());
  info.Set("featurePicName", feature["titleKey"]);
  if (const std::string& story = feature["story"].GetText(); !story.empty()) {
    const std::string page = story + "." + std::to_string(number) + ".";
    info.Set("featurePicName", page + "title");
    info.Set("featureStoryDescBrief", page + "brief");
    info.Set("featureStoryDesc", page + "text");
  }
  return info;
}

int CountDays(DateTime date)
{
  return int(date.Ticks() / TimeSpan::ticksPerSecond / 86400);
}

// Gives each file of a picture an address of its own, though it is the same file.
void MarkAddresses(JsonValue& record, const std::string& mark)
{
  const JsonValue assets = record["picAssets"];
  JsonValue marked = JsonValue::Object();
  for (const auto& [name, asset] : assets.GetMembers()) {
    JsonValue& copy = marked.Set(name, asset);
    if (const std::string& url = asset["url"].GetText(); !url.empty())
      copy.Set("url", url + mark);
  }
  record.Set("picAssets", marked);
}

}  // namespace

std::optional<std::string> SampleContent::ReadShipped(const std::string& path)
{
  return Resources::ReadBytes("sample/" + path);
}

std::optional<SampleContent> SampleContent::Load(ReadFile read)
{
  SampleContent content;
  content.read = std::move(read);
  const bool isRead = Log::Guard("The sample server's content has a mistake", [&] {
    const JsonValue server = ReadJson(content.read, "server.json");
    Check(server, serverRules, "server.json");
    for (const JsonValue& element : server["classes"].GetElements())
      Check(element, classRules, "server.json, classes");
    server["classes"].ReadInto(content.classes);
    server["switches"].ReadInto(content.switches);
    content.pageSize = int(server["pageSize"].GetInteger(content.pageSize));

    content.ReadPictures("pictures.json", true);
    content.ReadPictures("living.json", true);
    content.ReadPictures("named.json", false);
    content.Index();
    content.CheckPictures();
    content.ReadFeatures();
    content.Index();  // some have left the lists
  });
  return isRead ? std::optional(std::move(content)) : std::nullopt;
}

void SampleContent::ReadPictures(const std::string& path, bool areListed)
{
  const JsonValue list = ReadList(read, path, pictureRules);
  const JsonValue settings = ReadJson(read, "pictureSettings.json");
  for (const JsonValue& element : list.GetElements()) {
    SamplePicture& picture = pictures.emplace_back(MakePicture(element, areListed));
    if (settings.Has(picture.name))
      picture.record.Set("picSettings", settings[picture.name]);
  }
}

// Its pictures tell to which they belong. What it promises stands in no list, or it could be painted before.
void SampleContent::ReadFeatures()
{
  const JsonValue all = ReadList(read, "features.json", featureRules);
  features.assign(all.GetElements().begin(), all.GetElements().end());
  for (const JsonValue& feature : features) {
    ExpandPictures(feature, {});  // names what it doesn't find
    std::vector<std::string> names;
    for (const JsonValue& name : feature["pics"].GetElements())
      names.push_back(name.GetText());
    const std::size_t count = names.size();
    for (const JsonValue& reward : feature["rewardList"].GetElements()) {
      if (reward.Has("extraInfo"))
        names.push_back(reward["extraInfo"].GetText());
    }
    for (std::size_t i = 0; i < names.size(); ++i) {
      SamplePicture& picture = pictures[m_byName.at(names[i].substr(pictureMark.size()))];
      picture.record.Set("picFeatureInfo", MakeFeatureInfo(feature, int(i) + 1));
      if (i >= count)
        picture.isListed = picture.isDaily = false;
      else if (!picture.isListed)
        picture.record.Set("picClass", "Feature");  // it stands in no other tab
    }
  }
}

void SampleContent::CheckPictures()
{
  for (const SamplePicture& picture : pictures) {
    const std::string where = "The picture " + picture.name;
    if (FindPicture(picture.name) != &picture)
      throw std::runtime_error(where + " is there twice");
    if (picture.isListed &&
        std::ranges::find(classes, picture.className, &SampleClass::name) == classes.end())
      throw std::runtime_error(where + ": no class is called " + picture.className);
    if (picture.day < 0)
      throw std::runtime_error(where + ": \"day\" is below 0");
    if (!picture.season.empty() &&
        std::ranges::find(seasons, picture.season, &Season::name) == std::end(seasons))
      throw std::runtime_error(where + ": no season is called " + picture.season);
  }
}

void SampleContent::Index()
{
  m_byName.clear();
  for (int i = 0; i < int(pictures.size()); ++i) {
    m_byName.emplace(pictures[i].name, i);
    cycle = std::max(cycle, pictures[i].day + 1);
  }
  SpreadOverSeasons();
  m_dailyOnes.clear();
  for (int i = 0; i < int(pictures.size()); ++i) {
    if (pictures[i].isDaily && pictures[i].season.empty())
      m_dailyOnes.push_back(i);
  }
  std::ranges::stable_sort(m_dailyOnes, {}, [this](int i) { return pictures[i].day; });
  SpreadOverRounds();
}

// All have their turn before one comes again. That takes whole cycles, each in the order of the lists: so a
// turn stays as far from the day on which the lists bring the picture.
void SampleContent::SpreadOverRounds()
{
  const int count = int(m_dailyOnes.size()), rounds = count / cycle;
  if (rounds < 2)
    return;
  std::vector<int> turns;
  for (int round = 0; round < rounds; ++round) {
    for (int day = 0; day < cycle; ++day)
      turns.push_back(m_dailyOnes[(day * rounds + round) * count / (rounds * cycle)]);
  }
  m_dailyOnes = std::move(turns);
}

// A day of the year as a number that is easy to read: 1224.
static int NumberOf(DateTime day)
{
  return day.Month() * 100 + day.Day();
}

// Easter Sunday: the one after the first full moon of spring, as the church reckons it.
static DateTime GetEaster(int year)
{
  const int century = year / 100, yearOfMoon = year % 19;
  const int shift = century - century / 4 - (8 * century + 13) / 25;
  int fullMoon = (19 * yearOfMoon + shift + 15) % 30;  // days after 21 March
  if (fullMoon == 29 || (fullMoon == 28 && yearOfMoon > 10))
    --fullMoon;
  const DateTime moon = DateTime(year, 3, 21).AddDays(fullMoon);
  return moon.AddDays(7 - moon.DayOfWeek());
}

DateTime YearlyDay::In(int year) const
{
  return isFromEaster ? GetEaster(year).AddDays(number) : DateTime(year, number / 100, number % 100);
}

DateTime YearlyDay::FindLast(DateTime today) const
{
  const DateTime day = In(today.Year());
  return day <= today ? day : In(today.Year() - 1);
}

static YearlyDay GetDay(const Season& season, int number)
{
  constexpr int anyYear = 2025;  // without a leap day
  if (season.first.isFromEaster)
    return {season.first.number + number, true};
  return {NumberOf(season.first.In(anyYear).AddDays(number))};
}

// Each picture of a season appears in it, on the same day of it in each year, and if it can be one of the
// days, it has a day of its own there: the lists have it before. Feasts get the last ones.
void SampleContent::SpreadOverSeasons()
{
  constexpr int lead = 7;
  m_seasonalOnes.clear();
  for (const Season& season : seasons) {
    std::vector<int> daily;
    std::vector<std::vector<SamplePicture*>> others;  // the pieces of a jigsaw stay together
    std::string lastJigsaw;
    for (int i = 0; i < int(pictures.size()); ++i) {
      if (pictures[i].season != season.name)
        continue;
      if (pictures[i].isDaily) {
        daily.push_back(i);
        continue;
      }
      const std::string& jigsaw = pictures[i].record["picJigsawId"].GetText();
      if (jigsaw.empty() || std::exchange(lastJigsaw, jigsaw) != jigsaw)
        others.emplace_back();
      others.back().push_back(&pictures[i]);
    }
    const auto spread = [&](int i, int count) { return season.length * (2 * i + 1) / (2 * count); };
    const int count = int(daily.size());
    for (int i = count - 1; i >= 0; --i) {
      const int dayOfFeast = count - 1 - i;
      int day = dayOfFeast < season.feastDays ? season.feast + dayOfFeast : spread(i, count);
      for (int tries = 0; !m_seasonalOnes.emplace(GetDay(season, day), daily[i]).second; ++tries) {
        if (tries == season.length)
          throw std::runtime_error("more pictures than days: " + std::string(season.name));
        day = (day + 1) % season.length;
      }
      pictures[daily[i]].dayInLists = GetDay(season, std::max(0, day - lead));
    }
    for (int i = 0; i < int(others.size()); ++i) {
      for (SamplePicture* const picture : others[i])
        picture->dayInLists = GetDay(season, spread(i, int(others.size())));
    }
  }
}

void SampleContent::Multiply(int pictureCount)
{
  auto originals = std::move(pictures);
  // Scenes know their pictures by name, so the living ones stay alone.
  const auto canHaveCopies = [](const SamplePicture& picture) {
    return picture.isListed && picture.className != "Animated";
  };
  const auto others = std::ranges::stable_partition(originals, canHaveCopies);
  pictures.clear();
  const int count = int(originals.size() - others.size());
  for (int i = 0; i < pictureCount; ++i) {
    SamplePicture& picture = pictures.emplace_back(originals[i % count]);
    const int copy = i / count;
    if (copy == 0)
      continue;
    picture.name += "_" + std::to_string(copy);
    picture.isDaily = false;
    picture.record.Set("picName", picture.name);
    if (const std::string& jigsaw = picture.record["picJigsawId"].GetText(); !jigsaw.empty())
      picture.record.Set("picJigsawId", jigsaw + "_" + std::to_string(copy));
    MarkAddresses(picture.record, "?copy=" + std::to_string(copy));
  }
  // Collections, jigsaws and stories name those that short lists leave out.
  for (int i = std::max(pictureCount, 0); i < count; ++i) {
    SamplePicture& picture = pictures.emplace_back(std::move(originals[i]));
    picture.isListed = picture.isDaily = false;
  }
  std::ranges::move(others, std::back_inserter(pictures));
  Index();
}

const SamplePicture* SampleContent::FindPicture(const std::string& name) const
{
  const auto found = m_byName.find(name);
  return found == m_byName.end() ? nullptr : &pictures[found->second];
}

bool SampleContent::SuitsDay(const SamplePicture& picture, DateTime day) const
{
  const auto season = std::ranges::find(seasons, picture.season, &Season::name);
  if (season == std::end(seasons))
    return true;
  return day.Date() < season->first.FindLast(day).AddDays(season->length);
}

DateTime SampleContent::GetDate(const SamplePicture& picture, DateTime today) const
{
  if (picture.dayInLists)
    return picture.dayInLists->FindLast(today);
  const int age = (CountDays(today) - picture.day) % cycle;
  return today.Date().AddDays(-(age < 0 ? age + cycle : age));
}

JsonValue SampleContent::GetRecord(const SamplePicture& picture, DateTime today) const
{
  JsonValue record = picture.record;
  record.Set("picUnlockDate", GetDate(picture, today).ToString("yyyyMMdd"));
  record.Set("picExpireDate", "99991231");
  return record;
}

// A picture as that of a day, under a name of its own. It is seen large.
static JsonValue NameByDay(JsonValue record, const SamplePicture& picture, DateTime day)
{
  if (!picture.largeThumbnail.empty()) {
    JsonValue assets = record["picAssets"], thumbnail;
    thumbnail.Set("url", picture.largeThumbnail);
    assets.Set("picThumbnail", thumbnail);
    record.Set("picAssets", assets);
  }
  const std::string date = day.ToString("yyyyMMdd");
  record.Set("picName", record["picName"].GetText() + "_" + date);
  record.Set("picUnlockDate", date);
  record.Set("picUnlockType", "");
  MarkAddresses(record, "?day=" + date);
  return record;
}

// Where a feast that moves takes the day of another picture, that comes right after it.
std::optional<int> SampleContent::FindOfSeason(DateTime day) const
{
  const auto find = [&](YearlyDay wanted) {
    const auto found = m_seasonalOnes.find(wanted);
    return found == m_seasonalOnes.end() ? std::nullopt : std::optional(found->second);
  };
  const auto findMoving = [&](DateTime date) {
    return find({(date.Date() - GetEaster(date.Year())).Days(), true});
  };
  if (const auto moving = findMoving(day))
    return moving;
  do {
    if (const auto fixed = find({NumberOf(day)}))
      return fixed;
    day = day.AddDays(-1);
  } while (findMoving(day));
  return {};
}

// When the lists bring a drawing anew, its turn as picture of the day is half a cycle away.
JsonValue SampleContent::GetRecordOfDay(DateTime day) const
{
  const std::optional<int> ofSeason = FindOfSeason(day);
  const int count = int(m_dailyOnes.size());
  if (!ofSeason && count == 0)
    return {};
  const SamplePicture& picture =
      pictures[ofSeason ? *ofSeason : m_dailyOnes[(CountDays(day) + std::min(count, cycle) / 2) % count]];
  return NameByDay(GetRecord(picture, day), picture, day);
}

JsonValue SampleContent::GetRecord(const std::string& name, DateTime today) const
{
  if (const SamplePicture* const picture = FindPicture(name))
    return GetRecord(*picture, today);
  // One of a day, which may have another one since the lists have changed: who painted it still finds it.
  const std::size_t mark = name.rfind('_');
  DateTime day;
  if (mark == std::string::npos || !DateTime::Parse(name.substr(mark + 1), "yyyyMMdd", day))
    return {};
  const SamplePicture* const picture = FindPicture(name.substr(0, mark));
  return picture ? NameByDay(GetRecord(*picture, day), *picture, day) : JsonValue();
}

JsonValue SampleContent::GetDocument(const std::string& path, DateTime today) const
{
  return ExpandPictures(ReadJson(read, path), today);
}

// Nothing: that is no such day.
static std::optional<DateTime> ReadRelativeDay(const std::string& text, DateTime today)
{
  constexpr std::string_view lastMark = "last ", todayMark = "today";
  constexpr std::size_t dateLength = 5;
  DateTime day = today;
  std::size_t read = todayMark.size();
  if (text.starts_with(lastMark) && DateTime::Parse(text.substr(lastMark.size(), dateLength), "MM-dd", day)) {
    day = YearlyDay{NumberOf(day)}.FindLast(today);
    read = lastMark.size() + dateLength;
  } else if (!text.starts_with(todayMark)) {
    return {};
  }
  constexpr int none = std::numeric_limits<int>::min();
  const int days = text.size() == read ? 0 : ParseHelper::TryParseInt(text.substr(read), none);
  return days == none ? std::nullopt : std::optional(day.AddDays(days));
}

JsonValue SampleContent::ExpandPictures(JsonValue value, DateTime today) const
{
  if (const auto day = ReadRelativeDay(value.GetText(), today))
    return day->ToString("yyyyMMdd");
  if (value.IsText() && value.GetText().starts_with(pictureMark)) {
    const std::string name = value.GetText().substr(pictureMark.size());
    const SamplePicture* const picture = FindPicture(name);
    if (!picture)
      throw std::runtime_error("no picture is called " + name);
    return GetRecord(*picture, today);
  }
  JsonValue expanded = value;
  if (value.IsList()) {
    expanded = JsonValue::List();
    for (const JsonValue& element : value.GetElements())
      expanded.Add(ExpandPictures(element, today));
  }
  for (const auto& [name, member] : value.GetMembers())
    expanded.Set(name, ExpandPictures(member, today));
  return expanded;
}

}  // namespace vessa
