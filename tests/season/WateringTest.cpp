#include <cstdlib>

#include "engine/animation/SkeletonGraphic.h"
#include "engine/drawing/Mesh.h"
#include "engine/kit/FilmStrip.h"
#include "tests/season/Gardener.h"

using namespace vessa;

namespace {

const DateTime now(2026, 12, 10, 15, 0, 0);

struct Waterer : Gardener {
  explicit Waterer(PlayerOptions options = {}, DateTime day = now) : Gardener(day, std::move(options))
  {
    BeginInGarden();
  }
  Skeleton& FindSkeleton(const char* place)
  {
    for (SkeletonGraphic* const figure : App().Find(place)->GetAllBelow<SkeletonGraphic>()) {
      if (figure->GetObject().IsActiveInTree())
        return *figure->GetSkeleton();
    }
    throw std::runtime_error(place);
  }
  Skeleton& GetCan() { return FindSkeleton("btnWatering"); }
  Skeleton& GetFlower() { return FindSkeleton("flowerRoot"); }
  void Sow(int flower)
  {
    Record().GetFlower(flower);
    Record().SowFlower(flower);
    GetFlowers().SwitchFlowerById(flower);
    Wait(1);
    GetFlowers().SowCurrentFlower();
    Wait(4);
  }
};

std::map<std::string, Vec3> GetPlaces(const Skeleton& skeleton, std::string_view only = {})
{
  std::map<std::string, Vec3> places;
  for (const SkeletonData::Bone& bone : skeleton.GetData()->bones) {
    if (only.empty() || bone.name == only)
      places[bone.name] = skeleton.GetBonePlace(bone.name)->origin;
  }
  return places;
}

// Returns the longest distance that any bone has moved.
float Compare(const std::map<std::string, Vec3>& from, const std::map<std::string, Vec3>& to)
{
  float longest = 0;
  for (const auto& [bone, place] : from)
    longest = std::max(longest, (to.at(bone) - place).Length());
  return longest;
}

}  // namespace

// Steps of 0.4 ms are so short that even the fastest movement is less than one unit. A longer distance is a
// jump between two animations.
TEST(Watering, AnimationsJoinWithoutJumps)
{
  constexpr float step = 0.0004f;
  Waterer player;
  const bool isFull = std::getenv("FULL_TESTS") != nullptr;
  for (int flower = 82; flower <= (isFull ? 85 : 82); ++flower) {
    ASSERT_NO_FATAL_FAILURE(player.Sow(flower));
    for (int phase = 2; phase <= 4; ++phase) {
      SCOPED_TRACE(std::to_string(flower) + ", phase " + std::to_string(phase));
      player.Record().AddNpkCount(100, GetNpkWay::editor);
      if (!isFull && phase < 4) {
        player.Record().AddFlowerExp(flower, 100);
        continue;
      }
      player.GetFlowers().ShowAsStored();
      player.App().Tap("btnWatering");
      const Ref<Skeleton> pot = &player.GetFlower(), can = &player.GetCan();
      auto lastPot = GetPlaces(*pot), lastCan = GetPlaces(*can, "can");
      float longest = 0;
      for (int i = 0; i < int(3.5f / step); ++i) {
        player.App().Step(step);
        ASSERT_TRUE(pot && can);
        const auto nextPot = GetPlaces(*pot), nextCan = GetPlaces(*can, "can");
        longest = std::max({longest, Compare(lastPot, nextPot), Compare(lastCan, nextCan)});
        lastPot = nextPot;
        lastCan = nextCan;
      }
      EXPECT_LT(longest, 1);
      EXPECT_EQ(pot->GetAnimation(0), Format("Level{0}_Idle", phase));
      player.Wait(6);
      player.FollowGuide();
      ASSERT_TRUE(player.GoHome());
      player.Enter();
      player.GetFlowers().SwitchFlowerById(flower);
      player.Wait(1);
    }
  }
}

TEST(Watering, StartsAtOnceAndIsSkippedByATouch)
{
  Waterer player;
  player.Record().AddNpkCount(500, GetNpkWay::editor);
  const auto countDrops = [&] {
    Mesh mesh;
    player.GetCan().MakeMesh(mesh, {});
    return mesh.vertices.size();
  };
  const std::size_t atRest = countDrops();
  player.App().Tap("btnWatering");
  const int flower = player.GetShownFlower();
  const int level = player.Record().GetFlowerData(flower)->Level;
  EXPECT_TRUE(player.WaitFor([&] { return countDrops() > atRest; }, 0.1f));
  EXPECT_EQ(player.GetFlower().GetAnimation(0), Format("Level{0}_Idle", level - 1)) << "it still drinks";
  player.TapMiddle();
  player.Wait(0.1f);
  EXPECT_EQ(player.GetFlower().GetAnimation(0), Format("Level{0}_Idle", level));

  // The player leaves the garden during the animation. On the next visit, the flower must have grown.
  player.Wait(5);
  player.Touch("btnWatering");
  ASSERT_TRUE(player.GoHome());
  player.Enter();
  EXPECT_EQ(player.GetFlower().GetAnimation(0), Format("Level{0}_Idle", level + 1));
}

// Draws a row of pictures for each flower, from seed to bloom, for visual checks. Runs only if the
// environment variable VESSA_SHEETS names a folder.
TEST(WateringFilmStrips, AreDrawnForVisualChecks)
{
  const char* const folder = std::getenv("VESSA_SHEETS");
  if (!folder)
    GTEST_SKIP() << "nobody looks";
  const Vec2Int screens[] = {{1080, 1920}, {1536, 2048}};
  for (const Vec2Int& size : screens) {
    for (const int season : {7, 8}) {
      const DateTime day(2026, season == 7 ? 9 : 12, 20, 15, 0, 0);
      Waterer player({.drawing = Drawing::Headless, .size = size, .pixelScale = 0.25f}, day);
      FilmStrip strip(player.App(), 0.5f, 24, 200);
      std::vector<int> flowers{season * 10 + 2, season * 10 + 3, season * 10 + 4, season * 10 + 5};
      flowers.insert(flowers.end(), {1, 2, 3});
      for (const int flower : flowers) {
        player.Record().GetFlower(flower);
        player.Record().SowFlower(flower);
        player.GetFlowers().SwitchFlowerById(flower);
        player.Wait(2);
        player.App().Tap("btnSow");
        strip.Record(3);
        for (int phase = 2; phase <= 4; ++phase) {
          player.Record().AddNpkCount(100, GetNpkWay::editor);
          player.App().Tap("btnWatering");
          strip.Record(3);
          player.Wait(phase == 4 ? 9 : 4);
        }
        player.Record().GatherProgressReward(0);  // so that no guide to this reward appears
        player.Record().RecordClickCollectionGuide();
        ASSERT_TRUE(player.GoHome());
        player.Enter();
        player.Wait(1);
      }
      EXPECT_TRUE(strip.Save(Format("{0}/flowers-{1}-{2}.png", folder, season, size.x)));
    }
  }
}
