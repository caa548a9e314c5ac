#include <map>

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "framework/events/Common.h"
#include "framework/time/TimeManager.h"
#include "rewards/signin/SignIn.h"
#include "rewards/signin/SignRounds.h"
#include "tests/rewards/RewardRun.h"
#include "tests/rewards/Wealth.h"

using namespace vessa;

static std::string GetProp(const Image& icon)
{
  for (const auto& [sprite, prop] :
       {std::pair("reward/hint", "Hints"), {"reward/token", "VideoToken"}, {"reward/bucket", "Bucket"}}) {
    if (std::shared_ptr<Sprite> known; FromText(sprite, known) && known == icon.GetSprite())
      return prop;
  }
  return "";
}

// Checks in on 60 days in a row. Each day must give what its house shows. The last round of the check-in is
// repeated in that time, so the player already has its prize pictures.
TEST(CheckIn, EachDayPaysTheRewardItShows)
{
  RewardRun run;
  TimeManager& clock = *TimeManager::Instance();
  clock.UpdateTime(std::uint64_t(DateTime(2026, 3, 2, 12).ToUnixSeconds()));
  for (int i = 0; i < 60 && !testing::Test::HasFailure(); ++i) {
    SCOPED_TRACE(i);
    clock.AddDateCount(1);
    run.Wait(1);
    UIManager::Instance()->ShowWindow("SignWindow");
    run.Wait(0.5f);
    const int day = DataHelper::GetCurrentSignRoundData()->todaySignDayOrder;
    const SceneObject& house = *run.app.Find("SignWindow/day" + std::to_string(day));
    Wealth expected = Wealth::OfPlayer();
    const SceneObject* const count = house.Find("numTxt");
    ASSERT_EQ(count == nullptr, day % 7 == 0) << "towers tell nothing";
    if (count)
      expected.props[GetProp(*house.Find("icon")->Get<Image>())] +=
          std::stoi(count->Get<Text>()->GetText().substr(std::string("×").size()));
    EXPECT_TRUE(DataHelper::TryToSign(day, *DataHelper::GetAvailableSignReward(day)));
    if (count) {
      EXPECT_EQ(Wealth::OfPlayer(), expected);
    }
    UIManager::Instance()->HideWindow("SignWindow");
    run.Wait(0.5f);
  }
}
