#include "framework/tools/ParseHelper.h"
#include "sample/SampleMethod.h"

namespace vessa::methods {

// Returns no banners on the first two days of play, because new players first look at the pictures.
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
