#include "sample/SampleContent.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "framework/AppConst.h"

namespace vessa {

namespace {

using Kind = JsonValue::Kind;

// A member that an object in the JSON files may have. Kind::Null allows any type.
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

// Marks a text that is replaced by the record of a picture, such as "picture:owl".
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
      throw std::runtime_error(where + ": unknown member \"" + name + "\"");
    if (rule->kind != Kind::Null && rule->kind != value.GetKind())
      throw std::runtime_error(where + ": \"" + name + "\" has the wrong type");
  }
}

// Returns null if the file doesn't exist. Throws if it isn't valid JSON.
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

// Adds the URLs of an animated picture's bundles, which are beside its other files. Does nothing for other
// pictures.
void AddBundles(JsonValue& record)
{
  constexpr int animate = 3;
  if (record["picType"].GetInteger() != animate)
    return;
  JsonValue assets = record["picAssets"];
  const std::string file = record["picName"].GetText() + ".aba";
  for (const auto& [asset, beginning] :
       {std::pair("picAb", ""), {"picFaLine", "fa_line_"}, {"picFaColor", "fa_color_"}}) {
    assets.Set(asset, JsonValue::Object{{"url", "vessa/1.0/pictures/" + (beginning + file)}});
  }
  record.Set("picAssets", assets);
}

// Describes the collection or story to which a picture belongs. Text keys of stories look like "owl.1.title".
JsonValue MakeFeatureInfo(const SampleCollection& feature, int number)
{
  JsonValue info = JsonValue::Object{{"featureId", feature.id},
                                     {"featureType", feature.featureType},
                                     {"featurePicName", feature.titleKey},
                                     {"featureBadgePath", feature.record["badgePicPath"]}};
  if (!feature.story.empty()) {
    const std::string page = feature.story + "." + std::to_string(number) + ".";
    info.Set("featurePicName", page + "title");
    info.Set("featureStoryDescBrief", page + "brief");
    info.Set("featureStoryDesc", page + "text");
  }
  return info;
}

// Appends a mark to all URLs of a picture. So a copy of the picture has URLs of its own, which lead to the
// same files.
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
  const bool isRead = Log::Guard("The content of the built-in server is invalid", [&] {
    const JsonValue server = ReadJson(content.read, "server.json");
    Check(server, serverRules, "server.json");
    for (const JsonValue& element : server["classes"].GetElements())
      Check(element, classRules, "server.json, classes");
    server.ReadInto(content);
    content.ReadPictures("pictures.json", true);
    content.ReadPictures("living.json", true);
    content.ReadPictures("named.json", false);
    content.Index();
    content.CheckPictures();
    content.ReadFeatures();
    const JsonValue sets = ReadJson(content.read, "api/collection.json");
    for (const JsonValue& record : sets["list"].GetElements())
      record.ReadInto(content.sets.emplace_back(SampleCollection{record}));
    content.Index();  // again, because ReadFeatures() removes pictures from the daily ones
  });
  return isRead ? std::optional(std::move(content)) : std::nullopt;
}

void SampleContent::ReadPictures(const std::string& path, bool areListed)
{
  const JsonValue list = ReadList(read, path, pictureRules);
  const JsonValue settings = ReadJson(read, "pictureSettings.json");
  for (const JsonValue& element : list.GetElements()) {
    SamplePicture& picture = pictures.emplace_back(SamplePicture{.record = element,
                                                                 .name = element["picName"].GetText(),
                                                                 .className = element["picClass"].GetText(),
                                                                 .isListed = areListed});
    element.ReadInto(picture);
    for (const char* const own : {"day", "isDaily", "appearance", "season", "largeThumbnail"})
      picture.record.Remove(own);
    AddBundles(picture.record);
    for (const auto& [name, value] : settings[picture.name].GetMembers())
      picture.record.Set(name, value);
  }
}

// Stores in each picture to which collection or story it belongs. Reward pictures are removed from the lists,
// or players could paint them before earning them.
void SampleContent::ReadFeatures()
{
  const JsonValue all = ReadList(read, "features.json", featureRules);
  for (const JsonValue& record : all.GetElements()) {
    ExpandPictures(record, {});  // throws if a picture doesn't exist
    SampleCollection& feature =
        features.emplace_back(SampleCollection{record, record["featureId"].GetText()});
    record.ReadInto(feature);
    int number = 0;
    const auto tell = [&](const std::string& text) -> SamplePicture& {
      SamplePicture& picture = pictures[m_byName.at(text.substr(pictureMark.size()))];
      picture.record.Set("picFeatureInfo", MakeFeatureInfo(feature, ++number));
      return picture;
    };
    for (const std::string& text : feature.pics) {
      if (SamplePicture& picture = tell(text); !picture.isListed)
        // Pictures outside the lists belong to no tab of the gallery, so they get the class of collections.
        picture.record.Set("picClass", AppConst::kFeaturePicClass);
    }
    for (const JsonValue& reward : record["rewardList"].GetElements()) {
      if (reward.Has("extraInfo")) {
        SamplePicture& prize = tell(reward["extraInfo"].GetText());
        prize.isListed = prize.isDaily = false;
      }
    }
  }
}

void SampleContent::CheckPictures()
{
  for (const SamplePicture& picture : pictures) {
    const std::string where = "The picture " + picture.name;
    if (FindPicture(picture.name) != &picture)
      throw std::runtime_error(where + " is listed twice");
    if (picture.isListed &&
        std::ranges::find(classes, picture.className, &SampleClass::name) == classes.end())
      throw std::runtime_error(where + ": no class is called " + picture.className);
    if (picture.day < 0)
      throw std::runtime_error(where + ": \"day\" is below 0");
  }
}

void SampleContent::Index()
{
  m_byName.clear();
  for (int i = 0; i < int(pictures.size()); ++i)
    m_byName.emplace(pictures[i].name, i);
  calendar.Spread(pictures);
}

void SampleContent::Multiply(int pictureCount)
{
  auto originals = std::move(pictures);
  // Animated pictures aren't repeated, because their scenes refer to them by name.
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
  // Keeps pictures that a short list leaves out, because collections, jigsaws and stories refer to them.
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

JsonValue SampleContent::GetRecord(const SamplePicture& picture, DateTime today) const
{
  JsonValue record = picture.record;
  record.Set("picUnlockDate", calendar.GetDate(picture, today).ToString("yyyyMMdd"));
  record.Set("picExpireDate", "99991231");
  return record;
}

JsonValue SampleContent::GetRecordOfDay(DateTime day) const
{
  const std::optional<int> place = calendar.FindOfDay(day);
  return place ? GetRecord(pictures[*place].name + day.ToString("_yyyyMMdd"), day) : JsonValue();
}

// A name with a date means the picture of that day, which can have a larger thumbnail. Finds the picture even
// if the day has another one by now, so that players can still open what they have painted.
JsonValue SampleContent::GetRecord(const std::string& name, DateTime today) const
{
  if (const SamplePicture* const picture = FindPicture(name))
    return GetRecord(*picture, today);
  const std::size_t mark = std::min(name.rfind('_'), name.size());
  const SamplePicture* const picture = FindPicture(name.substr(0, mark));
  DateTime day;
  if (!picture || !DateTime::Parse(name.substr(mark + 1), "yyyyMMdd", day))
    return {};
  JsonValue record = GetRecord(*picture, day);
  if (!picture->largeThumbnail.empty()) {
    JsonValue assets = record["picAssets"];
    assets.Set("picThumbnail", JsonValue::Object{{"url", picture->largeThumbnail}});
    record.Set("picAssets", assets);
  }
  const std::string date = day.ToString("yyyyMMdd");
  record.Set("picName", name);
  record.Set("picUnlockDate", date);
  record.Set("picUnlockType", "");
  MarkAddresses(record, "?day=" + date);
  return record;
}

JsonValue SampleContent::GetDocument(const std::string& path, DateTime today) const
{
  return ExpandPictures(ReadJson(read, path), today);
}

JsonValue SampleContent::ExpandPictures(JsonValue value, DateTime today) const
{
  if (value.IsText()) {
    const std::string& text = value.GetText();
    if (!text.starts_with(pictureMark))
      return ResolveDay(text, today);
    const std::string name = text.substr(pictureMark.size());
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
