#include <cstdlib>

#include "data/GamePrefs.h"
#include "data/UIConfigHelper.h"
#include "engine/files/Settings.h"
#include "engine/kit/FilmStrip.h"
#include "tests/activities/DigPlayer.h"

using namespace vessa;

namespace {

constexpr Vec2Int screens[] = {{1080, 1920}, {1080, 2400}, {1536, 2048}};

// Returns the first picture of a buried thing on a layer of the window: "things" while the thing lies on the
// board, "flights" while it flies. Null if there is none.
const SceneObject* FindPicture(const SceneObject& window, const char* layer)
{
  const auto& pictures = window.Find(layer)->GetChildren();
  return pictures.empty() ? nullptr : pictures.front().get();
}

}  // namespace

// When all blocks above a thing are broken, its picture pauses, then flies to its place above the board.
TEST(DigGame, FoundThingsFlyToTheirPlaceAboveTheBoard)
{
  for (const Vec2Int size : screens) {
    SCOPED_TRACE(size.x * 10000 + size.y);
    DigPlayer player(CommonActivityType::dig, {.size = size});
    ASSERT_TRUE(player.GoHome());
    ASSERT_NO_FATAL_FAILURE(player.Begin());
    player.Game().SetTokens(100);
    player.Open();
    player.Wait(1);
    const SceneObject& window = *player.App().Find(player.GetWindowName());
    const dig::DigThing thing = player.Game().GetBoard().things[0];
    for (const MyVector2Int cell : thing.cells)
      player.App().Tap(player.MiddleOf(*player.FindBlock(cell)));
    const SceneObject* const lying = FindPicture(window, "things");
    const Vec2 from = player.MiddleOf(*lying);
    const auto cell = [&](MyVector2Int place) {
      return window.Find(Format("shadow_{0}_{1}", place.x, place.y));
    };
    Vec2 middle;
    for (const MyVector2Int place : thing.cells)
      middle = middle + player.MiddleOf(*cell(place)) / float(thing.cells.size());
    EXPECT_LT((from - middle).Length(), 4);
    ASSERT_TRUE(player.WaitFor([&] { return FindPicture(window, "flights"); }));
    EXPECT_LT((player.MiddleOf(*FindPicture(window, "flights")) - from).Length(), 4);
    Vec2 last;
    while (const SceneObject* const flying = FindPicture(window, "flights")) {
      last = player.MiddleOf(*flying);
      player.App().Step();
    }
    const auto& place = *window.GetAllBelow<dig::TargetListItem>().at(0);
    EXPECT_LT((last - player.MiddleOf(place.GetIcon())).Length(), 4);
    EXPECT_TRUE(place.GetIcon().IsActive());
  }
}

// Ten touches within a second: each block must start to break in the frame in which its touch ends.
TEST(DigGame, BlocksBreakAsSoonAsATouchEnds)
{
  DigPlayer player(CommonActivityType::dig);
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  auto& save = static_cast<dig::DigActivityMemoryData&>(player.Game()).save;
  save.curLevelIndex = 11;
  save.token = 100;
  player.Open();
  player.Wait(1);
  const std::vector<MyVector2Int> cells = player.GetCells();
  for (int i = 0; i < 10; ++i) {
    const Vec2 place = player.MiddleOf(*player.FindBlock(cells[std::size_t(i)]));
    player.App().SendTouch(i, TouchPhase::Began, place);
    player.Wait(0.09f);
    player.App().SendTouch(i, TouchPhase::Ended, place);
    player.App().Step();
    EXPECT_TRUE(player.Game().IsBroken(cells[std::size_t(i)])) << i;
    const SceneObject* const block = player.FindBlock(cells[std::size_t(i)]);
    EXPECT_FALSE(block->Find("figure")) << i << ": it breaks above all others";
  }
}

// Draws film strips of both digging games into the folder for temporary files (GAME-WIDTHxHEIGHT.png) for
// visual checks. "./test full" draws all screen sizes.
TEST(DigFilmStrips, AreDrawnForVisualChecks)
{
  const char* const languages[] = {"en", "de", "ja"};
  for (int i = 0; i < (std::getenv("FULL_TESTS") ? 3 : 1); ++i) {
    const Vec2Int size = screens[i];
    for (const CommonActivityType type : {CommonActivityType::dig, CommonActivityType::season_dig}) {
      DigPlayer player(type, {.drawing = Drawing::Headless, .size = size, .pixelScale = 0.5f}, [&] {
        Settings::Set("language", languages[i]);
        UIConfigHelper::SetDarkSwitch(i > 0);
      });
      ASSERT_TRUE(player.GoHome());
      ASSERT_NO_FATAL_FAILURE(player.Begin());
      player.Game().SetTokens(100);
      player.Open();
      player.Wait(1);
      FilmStrip strip(player.App(), 0.25f, 8, 400);
      strip.Record(0.1f);
      for (const dig::DigThing& thing : std::vector(player.Game().GetBoard().things)) {
        for (const MyVector2Int cell : thing.cells)
          player.App().Tap(player.MiddleOf(*player.FindBlock(cell)));
        strip.Record(1);
      }
      strip.Record(4);
      EXPECT_TRUE(strip.Save(testing::TempDir() +
                             Format("{0}-{1}x{2}.png", ZephTools::GetEnumName(type), size.x, size.y)));
    }
  }
}
