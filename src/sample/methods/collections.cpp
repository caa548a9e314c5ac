#include <algorithm>
#include <ranges>

#include "framework/tools/ParseHelper.h"
#include "sample/SampleMethod.h"

namespace vessa::methods {

namespace {

using Collections = std::vector<SampleCollection>;

JsonValue GetRecord(const SampleQuestion& question, const SampleCollection& collection)
{
  JsonValue record = question.content.ExpandPictures(collection.record, question.today);
  DateTime firstDay;
  if (!collection.opensDaily || !DateTime::Parse(question["register_date"], "yyyyMMdd", firstDay))
    return record;
  JsonValue pictures = JsonValue::List();
  for (JsonValue picture : record["pics"].GetElements()) {
    picture.Set("picVipUnlockDate", firstDay.AddDays(double(pictures.GetSize())).ToString("yyyyMMdd"));
    pictures.Add(std::move(picture));
  }
  record.Set("pics", std::move(pictures));
  return record;
}

// Returns up to ten collections, beginning at the requested offset.
JsonValue GetPart(const SampleQuestion& question, const Collections& all, const char* listName)
{
  constexpr int entriesOnPage = 10;
  const int offset = std::clamp(ParseHelper::TryParseInt(question["offset"], 0), 0, int(all.size()));
  const int end = std::min(offset + entriesOnPage, int(all.size()));
  JsonValue list = JsonValue::List();
  for (int i = offset; i < end; ++i)
    list.Add(GetRecord(question, all[i]));
  return JsonValue::Object{
      {"isEnd", end == int(all.size())}, {listName, list}, {"featureLength", end - offset}};
}

Collections PutNewestFirst(const SampleQuestion& question, Collections all)
{
  std::ranges::stable_sort(all, std::greater(), [&](const SampleCollection& collection) {
    return ResolveDay(collection.unlockDate, question.today);
  });
  return all;
}

JsonValue Find(const SampleQuestion& question, const Collections& all, const char* param)
{
  const auto found = std::ranges::find(all, question[param], &SampleCollection::id);
  return found == all.end() ? JsonValue() : GetRecord(question, *found);
}

JsonValue ListFeatures(const SampleQuestion& question)
{
  return GetPart(question, PutNewestFirst(question, question.content.features), "featureList");
}

JsonValue FindFeature(const SampleQuestion& question)
{
  const JsonValue feature = Find(question, question.content.features, "feature_id");
  return feature.IsNull() ? feature : JsonValue::Object{{"feature", feature}};
}

// Places six small sets after each large one. A large set fills a row, and six small ones fill whole rows in
// two and in three columns.
JsonValue ListSets(const SampleQuestion& question)
{
  constexpr int between = 6;
  int big = 0, small = 0;
  std::multimap<int, SampleCollection> lines;
  for (const SampleCollection& set : PutNewestFirst(question, question.content.sets))
    lines.emplace(set.isFeature == 1 ? 2 * big++ : 2 * (small++ / between) + 1, set);
  Collections sets;
  std::ranges::copy(lines | std::views::values, std::back_inserter(sets));
  return GetPart(question, sets, "list");
}

JsonValue FindSet(const SampleQuestion& question)
{
  return Find(question, question.content.sets, "id");
}

}  // namespace

std::vector<SampleMethod> collections()
{
  return {
      {"getFeatureConfig", "GET", "v1", {"offset"}, &ListFeatures},
      {"getTargetFeatureConfig", "GET", "v1", {"feature_id"}, &FindFeature},
      {"collection", "POST", "v1", {"offset"}, &ListSets},
      {"findCollection", "POST", "v1", {"id"}, &FindSet},
  };
}

}  // namespace vessa::methods
