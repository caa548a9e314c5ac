#include <algorithm>

#include "framework/ParseHelper.h"
#include "sample/SampleMethod.h"

namespace vessa::methods {

namespace {

constexpr int featuresOnPage = 10;

JsonValue ListFeatures(const SampleQuestion& question)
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

JsonValue GetFeature(const SampleQuestion& question)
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
      {"collection", "POST", "v1", {"offset"}},
      {"findCollection", "POST", "v1", {"id"}, &FindCollection},
  };
}

}  // namespace vessa::methods
