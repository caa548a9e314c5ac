#include <algorithm>

#include "engine/base/Format.h"
#include "sample/SampleMethod.h"

namespace vessa::methods {

namespace {

// Returns a news item about a collection. Its ID is the date on which the collection appeared, so it is a new
// item each year.
JsonValue MakeNews(const SampleCollection& collection, DateTime today, const std::string& image,
                   const char* button, const std::string& link)
{
  return JsonValue::Object{{"newsId", std::atoi(ResolveDay(collection.unlockDate, today).c_str())},
                           {"picId", image},
                           {"filePath", Format("vessa/1.0/news/{0}.jpg", image)},
                           {"title", collection.titleKey},
                           {"desc", collection.descKey},
                           {"buttonText", button},
                           {"deepLink", link}};
}

// Returns the prepared news if the content has any, otherwise items about the newest collections and sets.
JsonValue GetNews(const SampleQuestion& question)
{
  constexpr std::size_t most = 4;
  const JsonValue own = question.content.GetDocument("api/getNewsConfig.json", question.today);
  if (!own.IsNull())
    return own;
  JsonValue::List all;
  for (const SampleCollection& feature : question.content.features)
    all.push_back(MakeNews(feature, question.today, "news-" + feature.id,
                           feature.IsStory() ? "Read" : "Paint",
                           "page:feature:" + feature.id + (feature.IsStory() ? ":story" : "")));
  for (const SampleCollection& set : question.content.sets)
    all.push_back(MakeNews(set, question.today, "news-set-" + set.id, "Paint", "page:sets:" + set.id));
  std::ranges::stable_sort(all, std::greater(),
                           [](const JsonValue& news) { return news["newsId"].GetInteger(); });
  all.resize(std::min(all.size(), most));
  return JsonValue::Object{{"newsList", std::move(all)}};
}

}  // namespace

std::vector<SampleMethod> news()
{
  return {{"getNewsConfig", "GET", "v1", {}, &GetNews}};
}

}  // namespace vessa::methods
