#include <algorithm>

#include "engine/Format.h"
#include "sample/SampleMethod.h"

namespace vessa::methods {

namespace {

// A collection, a story or a set, with an image of its own.
struct News {
  std::string day;  // on which it came; so its number is another one in each year
  std::string image;
  std::string title, text, button, link;
};

void AddFeatures(const SampleQuestion& question, std::vector<News>& all)
{
  constexpr int story = 2;
  for (const JsonValue& feature : question.content.features) {
    const std::string& id = feature["featureId"].GetText();
    const bool isStory = feature["featureType"].GetInteger() == story;
    all.push_back({question.content.ExpandPictures(feature["unlockDate"], question.today).GetText(),
                   "news-" + id, feature["titleKey"].GetText(), feature["descKey"].GetText(),
                   isStory ? "Read" : "Paint", "page:feature:" + id + (isStory ? ":story" : "")});
  }
}

void AddSets(const SampleQuestion& question, std::vector<News>& all)
{
  const JsonValue sets = question.content.GetDocument("api/collection.json", question.today);
  for (const JsonValue& set : sets["list"].GetElements()) {
    const std::string& id = set["id"].GetText();
    all.push_back({set["unlockDate"].GetText(), "news-set-" + id, set["titleKey"].GetText(),
                   set["descKey"].GetText(), "Paint", "page:sets:" + id});
  }
}

// What has come last, unless the content names its own.
JsonValue GetNews(const SampleQuestion& question)
{
  constexpr std::size_t most = 4;
  JsonValue answer = question.content.GetDocument("api/getNewsConfig.json", question.today);
  if (!answer.IsNull())
    return answer;
  std::vector<News> all;
  AddFeatures(question, all);
  AddSets(question, all);
  std::ranges::stable_sort(all, std::greater(), &News::day);
  all.resize(std::min(all.size(), most));
  JsonValue list = JsonValue::List();
  for (const News& news : all) {
    JsonValue item;
    item.Set("newsId", std::atoi(news.day.c_str()));
    item.Set("picId", news.image);
    item.Set("filePath", Format("vessa/1.0/news/{0}.jpg", news.image));
    item.Set("title", news.title);
    item.Set("desc", news.text);
    item.Set("buttonText", news.button);
    item.Set("deepLink", news.link);
    list.Add(std::move(item));
  }
  answer.Set("newsList", list);
  return answer;
}

}  // namespace

std::vector<SampleMethod> news()
{
  return {{"getNewsConfig", "GET", "v1", {}, &GetNews}};
}

}  // namespace vessa::methods
