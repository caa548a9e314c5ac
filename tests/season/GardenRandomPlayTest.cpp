#include <cstdlib>

#include "engine/base/Random.h"
#include "engine/kit/RandomPlayer.h"
#include "framework/time/TimeManager.h"
#include "tests/play/GoHome.h"
#include "tests/season/Gardener.h"

using namespace vessa;

namespace {

const DateTime december(2026, 12, 10, 15, 0, 0);

// A player whose visits to the garden are disturbed at random: a link opens a picture, the season ends, or
// progress arrives from another device.
struct GardenVisitor : Gardener {
  using Gardener::Gardener;

  void Disturb()
  {
    SeasonSaveData cloud = Record().GetSaveData();
    switch (Random::Range(0, 6)) {
      case 0:
        OpenPictureByLink();
        break;
      case 1:  // one second before the season ends
        TimeManager::Instance()->SetTime(DateTime(2026, 12, 31, 23, 58, 59));
        break;
      case 2:  // one second before midnight
        TimeManager::Instance()->SetTime(TimeManager::Instance()->GetDate().AddDays(1).AddSeconds(-1));
        break;
      case 3:
        for (SeasonFlowerSaveData& flower : cloud.FlowerDataList)
          flower.Level = 4;
        cloud.npkCount += 100;
        Record().MergeData(ToJson(cloud));
        break;
      case 4:
        App().SendKey("Escape");
        break;
      default:
        break;
    }
  }
  void ExpectGardenAsStored()
  {
    Enter();
    Wait(1);
    const int flower = GetShownFlower();
    const SeasonFlowerSaveData* const data = Record().GetFlowerData(flower);
    ASSERT_TRUE(data);
    EXPECT_EQ(GetFlowers().GetUnsownId(), 0);
    EXPECT_EQ(App().Find("SeasonMainWindow/goFinished")->IsActive(), Record().IsFlowerFinished(flower));
    EXPECT_EQ(App().Find("SeasonMainWindow/nutrients/propCount")->Get<Text>()->GetText(),
              std::to_string(std::min(999, Record().GetNpkCount())));
  }
};

}  // namespace

// After random visits, the garden must still work and show the saved state. "./test full" plays 300 visits,
// otherwise 20.
TEST(Garden, WindowMatchesTheSavedStateAfterRandomPlay)
{
  const int seeds = std::getenv("FULL_TESTS") ? 30 : 2;
  for (int seed = 1; seed <= seeds; ++seed) {
    GardenVisitor visitor(december);
    Random::Seed(seed);
    ASSERT_TRUE(visitor.GoHome());
    for (int visit = 0; visit < 10; ++visit) {
      SCOPED_TRACE("seed " + std::to_string(seed) + ", visit " + std::to_string(visit));
      TimeManager::Instance()->SetTime(december.AddMinutes(visit));
      ASSERT_NO_FATAL_FAILURE(visitor.BeginSeason());
      visitor.Record().AddNpkCount(Random::Range(0, 80), GetNpkWay::editor);
      visitor.Enter();
      RandomPlayer random(visitor.App(), {.drag = 1, .pinch = 0, .wheel = 0, .back = 0});
      for (int i = 0; i < 6; ++i) {
        const char* const things[] = {"btnWatering", "btnSow",  "btnArrowRight",
                                      "btn_collect", "level_1", "ButtonGuide/hand"};
        if (const SceneObject* const thing = visitor.App().Find(things[Random::Range(0, 6)]))
          visitor.App().Tap(visitor.MiddleOf(*thing));
        visitor.Wait(float(Random::Range(0, 90)) / 60);
      }
      visitor.Disturb();
      random.Play(60);
      random.LiftAll();
      visitor.Wait(2);

      ASSERT_TRUE(visitor.GoHome()) << "it ends in "
                                    << UIManager::Instance()->GetCurrentTopWindow()->GetClass().name;
      EXPECT_TRUE(SeesPopUps(visitor));
      ASSERT_TRUE(visitor.GoHome());
      EXPECT_EQ(DataHelper::GetPropCount_Show(PropType::Hint), DataHelper::GetPropCount(PropType::Hint));
      TimeManager::Instance()->SetTime(december.AddMinutes(visit));
      ASSERT_NO_FATAL_FAILURE(visitor.BeginSeason());
      ASSERT_NO_FATAL_FAILURE(visitor.ExpectGardenAsStored());
      ASSERT_TRUE(visitor.GoHome());
    }
  }
}
