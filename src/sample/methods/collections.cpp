#include <algorithm>

#include "framework/ParseHelper.h"
#include "sample/SampleMethod.h"

namespace vessa::methods {

namespace {

constexpr int entriesOnPage = 10;

// The part of a list that was asked for.
template <class List, class Make>
JsonValue MakePart(const SampleQuestion& question, const List& all, const char* listName, const Make& make)
{
  const int offset = std::clamp(ParseHelper::TryParseInt(question["offset"], 0), 0, int(all.size()));
  const int end = std::min(offset + entriesOnPage, int(all.size()));
  JsonValue list = JsonValue::List();
  for (int i = offset; i < end; ++i)
    list.Add(make(all[i]));
  JsonValue page;
  page.Set("isEnd", end == int(all.size()));
  page.Set(listName, std::move(list));
  page.Set("featureLength", end - offset);
  return page;
}

JsonValue MakeFeature(const SampleQuestion& question, const JsonValue& feature)
{
  JsonValue expanded = question.content.ExpandPictures(feature, question.today);
  DateTime firstDay;
  if (!feature["opensDaily"].GetBool() || !DateTime::Parse(question["register_date"], "yyyyMMdd", firstDay))
    return expanded;
  JsonValue pictures = JsonValue::List();
  for (JsonValue picture : expanded["pics"].GetElements()) {
    const int day = int(pictures.GetElements().size());
    picture.Set("picVipUnlockDate", firstDay.AddDays(day).ToString("yyyyMMdd"));
    pictures.Add(std::move(picture));
  }
  expanded.Set("pics", std::move(pictures));
  return expanded;
}

void PutNewestFirst(std::vector<JsonValue>& all)
{
  std::ranges::stable_sort(all, std::greater(),
                           [](const JsonValue& one) { return one["unlockDate"].GetText(); });
}

JsonValue ListFeatures(const SampleQuestion& question)
{
  std::vector<JsonValue> features;
  for (const JsonValue& feature : question.content.features)
    features.push_back(MakeFeature(question, feature));
  PutNewestFirst(features);
  return MakePart(question, features, "featureList", [](const JsonValue& feature) { return feature; });
}

JsonValue GetFeature(const SampleQuestion& question)
{
  for (const JsonValue& feature : question.content.features) {
    if (feature["featureId"].GetText() != question["feature_id"])
      continue;
    JsonValue answer;
    answer.Set("feature", MakeFeature(question, feature));
    return answer;
  }
  return {};
}

JsonValue ListCollections(const SampleQuestion& question)
{
  const JsonValue all = question.content.GetDocument("api/collection.json", question.today);
  std::vector<JsonValue> big, small, sets;
  for (const JsonValue& set : all["list"].GetElements())
    (set["isFeature"].GetInteger() == 1 ? big : small).push_back(set);
  PutNewestFirst(big);
  PutNewestFirst(small);
  // A big one fills a line. Six between them fill theirs, in two columns and in three.
  constexpr std::size_t between = 6;
  for (std::size_t i = 0; i < std::max(big.size(), (small.size() + between - 1) / between); ++i) {
    if (i < big.size())
      sets.push_back(big[i]);
    for (std::size_t j = i * between; j < std::min((i + 1) * between, small.size()); ++j)
      sets.push_back(small[j]);
  }
  return MakePart(question, sets, "list", [](const JsonValue& set) { return set; });
}

JsonValue FindCollection(const SampleQuestion& question)
{
  const JsonValue all = question.content.GetDocument("api/collection.json", question.today);
  for (const JsonValue& collection : all["list"].GetElements()) {
    if (collection["id"].ToText() == question["id"])
      return collection;
  }
  return {};
}

}  // namespace

std::vector<SampleMethod> collections()
{
  return {
      {"getFeatureConfig", "GET", "v1", {"offset"}, &ListFeatures},
      {"getTargetFeatureConfig", "GET", "v1", {"feature_id"}, &GetFeature},
      {"collection", "POST", "v1", {"offset"}, &ListCollections},
      {"findCollection", "POST", "v1", {"id"}, &FindCollection},
  };
}

}  // namespace vessa::methods
