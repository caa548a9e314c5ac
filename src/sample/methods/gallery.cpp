#include "framework/tools/ParseHelper.h"
#include "sample/SampleMethod.h"

namespace vessa::methods {

// Whoever comes back for the third day has seen the first pictures, and is invited to more.
static JsonValue GetBanners(const SampleQuestion& question)
{
  constexpr int firstDay = 3;
  if (ParseHelper::TryParseInt(question["game_actDay"], 0) >= firstDay)
    return question.content.GetDocument("api/getBannerConfig.json", question.today);
  JsonValue none;
  none.Set("bannerList", JsonValue::List());
  return none;
}

std::vector<SampleMethod> gallery()
{
  return {{"getBannerConfig", "GET", "v1", {}, &GetBanners}};
}

}  // namespace vessa::methods
