#include "sample/SamplePages.h"

#include <algorithm>

namespace vessa::SamplePages {

JsonValue MakePage(const SampleQuestion& question, const Pictures& pictures, bool isEnd)
{
  JsonValue page;
  page.Set("isEnd", isEnd);
  JsonValue& list = page.Set("picList", JsonValue::List());
  for (const SamplePicture* const picture : pictures)
    list.Add(question.content.GetRecord(*picture, question.today));
  page.Set("picLength", pictures.size());
  return page;
}

Pictures FindPictures(const SampleQuestion& question,
                      const std::function<bool(const SamplePicture& picture, DateTime date)>& filter)
{
  std::vector<std::pair<DateTime, const SamplePicture*>> found;
  for (const SamplePicture& picture : question.content.pictures) {
    if (!picture.isListed)
      continue;
    const DateTime date = question.content.GetDate(picture, question.today);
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
