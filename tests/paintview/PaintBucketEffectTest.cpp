/*
 * Drives the paint bucket effect on a real painting screen and counts what it paints. A test opens
 * a picture through PaintScreen, starts a colour with Start and steps the app until the effect
 * stops playing, while the handler of onPaintRoom adds up the paintings of each area by ID.
 * Pictures opened one after another in a test share the app and, by default, the save name, so
 * Close has to run between them. The last test records frames of the effect for a check by eye.
 */
#include <algorithm>
#include <cstdlib>
#include <map>
#include <random>

#include "data/FileHelper.h"
#include "engine/kit/FilmStrip.h"
#include "framework/GameStatus.h"
#include "framework/events/Paint.h"
#include "paintview/PaintBucketEffectController.h"
#include "paintview/PaintDragCtrl.h"
#include "tests/paint/LivingSamples.h"
#include "tests/paintview/PaintScreen.h"

using namespace vessa;

namespace {

struct PaintBucketEffect : testing::Test, Tracked {
  explicit PaintBucketEffect(const RunOptions& options = {}) : screen(options)
  {
    GameResponse::Paint::onPaintRoom.Subscribe(this, &PaintBucketEffect::OnPaintRoom);
  }
  void OnPaintRoom(const PaintRoomArgs& args) { ++painted[args.roomID]; }
  PaintController& Controller() { return screen.Controller(); }
  PaintBucketEffectController& Effect() { return *Controller().GetSide<PaintBucketEffectController>(); }
  // Brings the app back to a state in which the next Open finds no progress. The name is read
  // before ResetPaint, while the picture is still the current one. The wait lets the file work
  // finish, because the next picture may be saved under the same name.
  void Close()
  {
    const std::string name = Controller().GetCurrentPicNameID();
    Controller().ResetPaint();
    UIManager::Instance()->HideWindow("Panel_PaintView", false);
    FileHelper::DeletePicSaveDataAndTex(name);
    Files::WaitForAll();
  }
  bool Start(int groupID) { return Controller().PaintRoomGroup(groupID, true, {0, -6}); }

  PaintScreen screen;
  // Maps a room's ID to the number of times it was painted, so a double painting shows up as 2.
  std::map<int, int> painted;
};

}  // namespace

TEST_F(PaintBucketEffect, PaintsEachAreaOfTheColourOnce)
{
  for (const int rooms : {1, 12, 200}) {
    SCOPED_TRACE(rooms);
    painted.clear();
    // For rooms = 1 this makes two areas in two colours, so the bucket leaves one unpainted. For
    // 12 it makes 13 areas of a single colour, and the bucket finishes the picture.
    screen.Open({.rooms = rooms + 1, .colours = rooms == 1 ? 2 : 1, .width = 1024, .height = 1024});
    const auto& group = *Controller().GetCurrentPaintTextureData()->roomGroups[0];
    ASSERT_TRUE(Start(group.groupID));
    EXPECT_FALSE(Start(group.groupID)) << "one at a time";
    // Start paints nothing by itself. The areas are painted in later frames, when the drops land.
    EXPECT_TRUE(painted.empty());
    ASSERT_TRUE(screen.app.StepUntil([&] { return !Effect().IsPlaying(); }));
    EXPECT_EQ(painted.size(), group.rooms.size());
    for (const auto& [room, times] : painted)
      EXPECT_EQ(times, 1) << room;
    Close();
  }
}

TEST_F(PaintBucketEffect, ContinuesAfterAPause)
{
  screen.Open({.rooms = 40, .colours = 1, .width = 512, .height = 512});
  ASSERT_TRUE(Start(1));
  screen.Wait(0.6f);
  // The number painted so far is not checked. It matters only that three seconds of pause add
  // nothing to it.
  const std::size_t before = painted.size();
  screen.app.SetPaused(true);
  screen.Wait(3);
  EXPECT_EQ(painted.size(), before);
  screen.app.SetPaused(false);
  ASSERT_TRUE(screen.app.StepUntil([&] { return !Effect().IsPlaying(); }));
  EXPECT_EQ(painted.size(), 40u);
}

TEST_F(PaintBucketEffect, GroupsAreasIntoALimitedNumberOfDrops)
{
  screen.Open({.rooms = 200, .colours = 1, .width = 2048, .height = 2048});
  const auto rooms = Controller().GetRemainRoomsInGroup(1);
  // The last argument is the limit for the number of clusters. With 200 rooms in at most 15
  // clusters, some cluster has to hold 14 rooms or more.
  const auto clusters = PaintBucketEffectController::PartitionRooms(rooms, 2048, 15);
  EXPECT_LE(clusters.size(), 15u);
  std::size_t count = 0;
  for (const auto& cluster : clusters) {
    count += cluster.rooms.size();
    // The drop aims at the target room, which must be the one with the largest radius in its
    // cluster.
    for (const Room* room : cluster.rooms)
      EXPECT_LE(room->centerGridRadius, cluster.targetRoom->centerGridRadius);
  }
  EXPECT_EQ(count, rooms.size());
  // A limit above the number of rooms leaves nothing to merge, so 200 rooms give 200 clusters.
  EXPECT_EQ(PaintBucketEffectController::PartitionRooms(rooms, 2048, 1000).size(), rooms.size());
}

// An area of an animated picture comes to life only after the bucket's last drop of paint in it has spread.
TEST_F(PaintBucketEffect, StartsAnimatedPartsAfterTheirLastDrop)
{
  const int orders = std::getenv("FULL_TESTS") ? 50 : 1;  // number of random colour orders for each picture
  for (const std::string& name : living::ListSamples()) {
    for (int seed = 0; seed < orders; ++seed) {
      SCOPED_TRACE(name + " " + std::to_string(seed));
      screen.Open(living::ReadServed(name + ".npic"), name);
      ASSERT_TRUE(living::LoadScene(screen.app, name));
      // The entry at index i lists the rooms of the area at index i in GetAreas, so both lists
      // must keep the same order.
      const auto areas = living::FindRoomsOfAreas();
      std::vector<int> colours;
      for (const RoomGroupPtr& group : Controller().GetCurrentPaintTextureData()->roomGroups)
        colours.push_back(group->groupID);
      // The seed is part of the trace, so a failing order can be repeated.
      std::ranges::shuffle(colours, std::mt19937(seed));
      for (const int colour : colours) {
        ASSERT_TRUE(Start(colour));
        const bool hasLanded = screen.app.StepUntil([&] {
          for (std::size_t i = 0; i < areas.size(); ++i) {
            const APAreaMark& area = *APAnimationController::Instance()->GetAreas()[i];
            // This is compared in every frame and in both directions: an area that wakes too early
            // fails, and so does one that still sleeps after all its rooms have spread. ASSERT
            // can't be used here, since it returns nothing and the lambda returns a bool.
            EXPECT_EQ(area.IsAwake(), std::ranges::all_of(areas[i], &living::HasSpread))
                << area.GetObject().name;
          }
          return !Effect().IsPlaying();
        });
        // Stops at the first colour with a failed check, so that the remaining colours don't
        // repeat the message.
        ASSERT_TRUE(hasLanded && !HasFailure());
      }
      ASSERT_TRUE(screen.app.StepUntil([&] {
        return std::ranges::all_of(APAnimationController::Instance()->GetAreas(), &APAreaMark::IsAwake);
      }));
      Close();
    }
  }
}

// The picture is closed while the bucket's drops of paint are flying. They must not paint in the next
// picture, which must accept touches.
TEST_F(PaintBucketEffect, PaintsNothingInTheNextPicture)
{
  // These are different moments of the effect, so closing meets it in different stages.
  for (const float seconds : {0.1f, 0.5f, 0.8f, 1.2f}) {
    SCOPED_TRACE(seconds);
    screen.Open({.rooms = 40, .colours = 1, .width = 512, .height = 512});
    ASSERT_TRUE(Start(1));
    screen.Wait(seconds);
    Close();
    EXPECT_FALSE(GameStatus::isPlayingPaintBucketEffect);
    painted.clear();
    // Another seed and size give a different picture, in which room IDs of the first one can exist
    // too.
    screen.Open({.rooms = 12, .colours = 1, .width = 512, .height = 512, .seed = 2});
    // Gives a drop that survived the closing time to land and be counted.
    screen.Wait(2);
    EXPECT_TRUE(painted.empty());
    screen.Palette().SelectItemByGroupId(1, true);
    screen.Wait(0.5f);
    screen.Touch(*Controller().GetRemainRoomsInGroup(1)[0]);
    screen.Wait(0.2f);
    // The count covers both the idle wait and the touch, so the touched room must be the only one
    // painted.
    EXPECT_EQ(painted.size(), 1u);
    Close();
  }
}

TEST(PaintBucketEffectScreenshots, SaveAFilmStripForVisualChecks)
{
  if (!GetSheetFolder())
    GTEST_SKIP();
  // The fixture would build its screen with default options, so this test makes its own.
  PaintScreen screen({.drawing = Drawing::Headless});
  screen.OpenBuiltin("cottage");
  ASSERT_TRUE(screen.Controller().PaintRoomGroup(3, true, {0, -7}));
  FilmStrip strip(screen.app, 0.1f, 8, 360);
  strip.Record(2.3f);
  EXPECT_TRUE(strip.Save(std::string(GetSheetFolder()) + "/fly-in.png"));
}
