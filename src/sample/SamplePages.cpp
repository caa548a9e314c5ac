#include "sample/SamplePages.h"

#include <algorithm>

namespace vessa::SamplePages {

JsonValue MakePage(const SampleQuestion& question, const Pictures& pictures, bool isEnd)
{
  JsonValue records = JsonValue::List();
  for (const SamplePicture* const picture : pictures)
    records.Add(question.content.GetRecord(*picture, question.today));
  return MakePage(std::move(records), isEnd);
}

JsonValue MakePage(JsonValue records, bool isEnd)
{
  JsonValue page;
  page.Set("isEnd", isEnd);
  page.Set("picLength", records.GetElements().size());
  page.Set("picList", std::move(records));
  return page;
}

Pictures FindPictures(const SampleQuestion& question,
                      const std::function<bool(const SamplePicture& picture, DateTime date)>& filter)
{
  std::vector<std::pair<DateTime, const SamplePicture*>> found;
  for (const SamplePicture& picture : question.content.pictures) {
    if (!picture.isListed)
      continue;
    const DateTime date = question.content.calendar.GetDate(picture, question.today);
    if (filter(picture, date))
      found.emplace_back(date, &picture);
  }
  std::ranges::stable_sort(found, std::greater(), &decltype(found)::value_type::first);
  Pictures pictures;
  for (const auto& [date, picture] : found)
    pictures.push_back(picture);
  return pictures;
}

}  // namespace vessa::SamplePages
