#include <cstdlib>
#include <optional>
#include <set>

#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/kit/LastingFolder.h"
#include "tests/activities/EasterGame.h"
#include "tests/analytics/Reports.h"

using namespace vessa;
using At = MySliderScrollRectItem::Place;

namespace {

std::string Describe(const EasterGameRecord& record)
{
  return ToJson(record);
}

// Checks that each sticker lies where the saved record says, and that all other stickers are in the slider.
void ExpectTruth(const EasterGame& game)
{
  std::set<int> placed;
  const SceneObject& layer = game.Panel().GetObject().Find("picture")->Get<EggPicture>()->GetStickers();
  for (const StickerRecord& record : game.Record().stickerRecords) {
    EXPECT_TRUE(placed.insert(record.index).second) << record.index << " is there twice";
    const MySliderScrollRectItem& item = game.Sticker(record.index);
    EXPECT_EQ(item.GetPlace(), At::Egg) << record.index;
    EXPECT_LT((item.GetPositionIn(layer) - record.GetV2()).Length(), 0.5f) << record.index;
    EXPECT_EQ(item.GetObject().GetSiblingIndex(), int(placed.size()) - 1) << "the last one lies on top";
  }
  const auto items = game.Window().GetAllBelow<MySliderScrollRectItem>();
  EXPECT_EQ(items.size(), 11u);
  std::set<int> cells;
  for (const MySliderScrollRectItem* const item : items) {
    EXPECT_EQ(item->GetPlace() == At::Egg, placed.contains(item->GetId())) << item->GetId();
    if (item->GetPlace() != At::Slider)
      continue;
    EXPECT_EQ(item->GetObject().GetPosition(), Vec2()) << item->GetId();
    const SceneObject& cell = *item->GetObject().GetParent()->GetParent();
    EXPECT_TRUE(cell.IsActive());
    EXPECT_TRUE(cells.insert(int(cell.GetPosition().x)).second) << "two in one cell";
  }
  // The stickers in the slider lie side by side without gaps.
  EXPECT_EQ(cells.size() + placed.size(), items.size());
  if (!cells.empty()) {
    EXPECT_EQ(*cells.rbegin() - *cells.begin(), 215 * (int(cells.size()) - 1));
  }
}

// A finger with random moves. Three of four touches start on a sticker.
struct Finger {
  int id;
  bool isDown = false;
  Vec2 position{};
  int held = -1;  // id of the dragged sticker, -1 if none
  Vec2 grip{};

  void Play(EasterGame& game)
  {
    const Vec2 screen = Application::GetScreenSize();
    const auto random = [&] {
      return Vec2(float(Random::Range(0, int(screen.x))), float(Random::Range(0, int(screen.y) - 200)));
    };
    if (!isDown) {
      position = random();
      if (Random::Range(0, 4) > 0) {
        const Vec2 sticker = PlaceOnScreen(game.Sticker(Random::Range(0, 11)).GetObject()).Center();
        position = {std::clamp(sticker.x, 1.0f, screen.x - 1), std::clamp(sticker.y, 1.0f, screen.y - 1)};
      }
      game.app.SendTouch(id, TouchPhase::Began, position);
      isDown = true;
    } else if (Random::Range(0, 4) == 0) {
      game.app.SendTouch(id, Random::Range(0, 5) == 0 ? TouchPhase::Cancelled : TouchPhase::Ended, position);
      isDown = false;
    } else {
      position = Random::Range(0, 2)
                     ? random()
                     : Vec2(std::clamp(position.x + float(Random::Range(-90, 90)), 1.0f, screen.x),
                            std::clamp(position.y + float(Random::Range(-90, 90)), 1.0f, screen.y));
      game.app.SendTouch(id, TouchPhase::Moved, position);
    }
  }
  // Checks that a dragged sticker keeps its distance to the finger.
  void Check(const EasterGame& game)
  {
    const engine::Touch* const touch = Input::FindTouch(id);
    const auto items = game.Window().GetAllBelow<MySliderScrollRectItem>();
    const auto item = std::ranges::find_if(items, [&](const MySliderScrollRectItem* each) {
      return touch && each->IsHeld() && each->GetTouchId() == id;
    });
    const int old = std::exchange(held, item == items.end() ? -1 : (*item)->GetId());
    if (held < 0)
      return;
    const Vec2 distance = PlaceOnScreen((*item)->GetObject()).Center() - touch->position;
    if (held == old)
      EXPECT_LT((distance - grip).Length(), 1) << "sticker " << held;
    else
      EXPECT_LT(distance.Length(), 280) << "it was touched there";  // half the size of the largest sticker
    grip = distance;
  }
};

}  // namespace

// Plays randomly with two fingers, including cancelled touches, pauses, resets, tab changes and scrolling.
// Dragged stickers must follow their finger, and the window must show the saved egg.
TEST(EasterGame, StickersFollowTheFingerAndAreSaved)
{
  Random::Seed(3);
  const LastingFolder folder;
  const int actions = std::getenv("FULL_TESTS") ? 1000 : 150;
  std::optional<EasterGame> game;
  const auto start = [&] {
    game.reset();
    game.emplace(RunOptions{.dataFolder = folder.path});
    for (const int sticker : {5, 6, 9, 10})
      EasterEggMemoryData::MarkRemoveAd(SelectType::Sticker, sticker);
    game->Open();
    ExpectTruth(*game);
  };
  start();
  int lifted = 0, placed = 0;
  for (int i = 0; i < actions && !testing::Test::HasFailure(); ++i) {
    SCOPED_TRACE(i);
    std::array<Finger, 2> fingers{{{0}, {1}}};
    if (Random::Range(0, 3) > 0)
      game->app.Tap("EasterEggGamePanel/txt_unSelected_sticker/back");
    for (int step = 0; step < 12 || fingers[0].isDown || fingers[1].isDown; ++step) {
      for (Finger& finger : fingers) {
        if (finger.id == 0 || i % 2)
          finger.Play(*game);
      }
      game->app.Step();
      fingers[0].Check(*game);
      fingers[1].Check(*game);
      lifted += fingers[0].held >= 0;
      if (Random::Range(0, 40) == 0)
        game->Panel().GetObject().Find("sheet")->Get<EasterEggFlags>()->Open(SelectType(Random::Range(0, 4)));
      if (Random::Range(0, 80) == 0) {
        game->app.SetPaused(true);
        game->app.Step();
        game->app.SetPaused(false);
      }
      if (Random::Range(0, 300) == 0)
        game->Panel().ResetGame();
      if (!game->IsOpen())
        break;
    }
    StepFor(game->app, 1.5f);
    if (!game->IsOpen()) {  // a random touch has closed the window
      for (const Finger& finger : fingers)
        game->app.SendTouch(finger.id, TouchPhase::Cancelled, finger.position);
      StepFor(game->app, 1);
      ASSERT_NO_FATAL_FAILURE(game->Open());
    }
    UIManager::Instance()->HideWindow("Panel_CommonDownPopView", false);
    ExpectTruth(*game);
    placed = std::max(placed, int(game->Record().stickerRecords.size()));
    if (i % 50 == 49) {
      const std::string egg = Describe(game->Record());
      start();
      EXPECT_EQ(Describe(game->Record()), egg);
    }
  }
  EXPECT_GT(lifted, actions / 4);
  EXPECT_GT(placed, 4);
}

// Checks at which object the guide's hand points. Each story starts a new game and lists the player's
// actions, each with the object that the hand points at afterwards ("" for no hand).
TEST(EasterGame, GuidePointsToFunctionsNotUsedYet)
{
  using Story = std::vector<std::pair<std::string, std::string>>;
  const std::string color = "egg_select_item_color", face = "egg_select_item_emoji",
                    pattern = "egg_select_item_pattern", sticker = "itemRoot_sticker_0",
                    stickers = "txt_unSelected_sticker", faces = "txt_unSelected_emoji",
                    patterns = "txt_unSelected_pattern";
  const Story stories[] = {
      // The player follows the hand from the first colour to the first pattern.
      {{"open", color},
       {"color 2", stickers},
       {"tab sticker", sticker},
       {"sticker 0", faces},
       {"tab emoji", face},
       {"emoji 1", patterns},
       {"tab pattern", pattern},
       {"pattern 0", ""},
       {"color 1", ""},
       {"close", ""},
       {"open", ""}},
      // The player finds functions before the hand shows them. The hand skips what is already known.
      {{"open", color},
       {"tab pattern", pattern},
       {"pattern 1", ""},
       {"tab color", ""},
       {"color 0", stickers},
       {"tab sticker", sticker},
       {"tab emoji", face},
       {"emoji 0", ""}},
      // The player closes the window and resets the egg in between.
      {{"open", color},
       {"close", ""},
       {"open", ""},
       {"color 3", stickers},
       {"reset", stickers},
       {"color 3", ""},
       {"tab sticker", sticker},
       {"close", ""},
       {"open", ""}},
  };
  for (const Story& story : stories) {
    EasterGame game({}, false);
    std::set<std::string> seen;
    std::string last;
    for (const auto& [action, place] : story) {
      SCOPED_TRACE(action);
      const std::string word = action.substr(0, action.find(' ')), rest = action.substr(action.find(' ') + 1);
      if (word == "open")
        ASSERT_NO_FATAL_FAILURE(game.Open());
      else if (word == "close")
        game.app.SendKey("Escape");
      else if (word == "tab")
        game.OpenTab(rest);
      else if (word == "reset")
        game.Panel().ResetGame();
      else if (word == "sticker")
        game.app.Tap(PlaceOnScreen(game.Sticker(std::stoi(rest)).GetObject()).Center());
      else
        game.Choose(word, std::stoi(rest));
      StepFor(game.app, 1);

      const auto* const hand = UIManager::Instance()->GetWindow<ButtonGuide>();
      std::string pointsAt;
      for (const std::string& name : {color, face, pattern, sticker, stickers, faces, patterns}) {
        const SceneObject* const object = game.app.Find("EasterEggGamePanel/" + name);
        if (hand && hand->IsShown() && object && object->IsActiveInTree() &&
            PlaceOnScreen(*object).Contains(PlaceOnScreen(*hand->GetObject().Find("hand")).Center()))
          pointsAt = name;
      }
      EXPECT_EQ(pointsAt, place);
      EXPECT_EQ(hand && hand->IsShown(), !place.empty()) << "it points at nothing";
      if (!pointsAt.empty() && pointsAt != last) {
        EXPECT_TRUE(seen.insert(pointsAt).second) << "once more";
      }
      last = pointsAt;
    }
  }
}

TEST(EasterGame, TouchesDecorateTheEggAndACompleteEggIsCelebrated)
{
  EasterGame game;
  ASSERT_NO_FATAL_FAILURE(game.Open());
  const EggPicture& picture = *game.Window().Find("picture")->Get<EggPicture>();
  game.Choose("color", 2);
  EXPECT_EQ(game.Record().baseColorIndex, 2);
  EXPECT_TRUE(picture.IsDipping());
  game.Choose("color", 2);  // A second touch on the same colour changes nothing.
  EXPECT_EQ(game.Record().baseColorIndex, 2);
  game.Choose("color", 0);  // ends the animation of the previous colour change
  EXPECT_EQ(game.Record().baseColorIndex, 0);
  game.OpenTab("pattern");
  game.Choose("pattern", 3);
  EXPECT_EQ(game.Record().patternIndex, 3);
  EXPECT_TRUE(picture.GetObject().Find("first")->Get<Image>()->IsActive()) << "it shows at once";
  StepFor(game.app, 1);
  EXPECT_FALSE(picture.IsDipping());
  game.Choose("pattern", 3);  // touching the chosen pattern again removes it
  EXPECT_EQ(game.Record().patternIndex, -1);
  game.Choose("pattern", 1);

  // The egg is complete when all kinds of decorations are on it. That is celebrated once, even if a dragged
  // sticker completes it.
  game.OpenTab("emoji");
  game.Choose("emoji", 1);
  EXPECT_FALSE(game.Record().haveFinishedOnce);
  game.OpenTab("sticker");
  const Vec2 sticker = PlaceOnScreen(game.Sticker(1).GetObject()).Center();
  game.app.Drag(sticker, sticker + Vec2(0, 900));
  EXPECT_TRUE(game.Record().haveFinishedOnce);
  EXPECT_FALSE(game.Window().Find("obj_effect")->GetChildren().empty());

  // A sticker that is dropped outside the egg's picture moves back into it.
  StepFor(game.app, 1);
  const Vec2 there = PlaceOnScreen(game.Sticker(1).GetObject()).Center();
  game.app.Drag(there, {5, 1900});
  StepFor(game.app, 1);
  const Rect square = PlaceOnScreen(picture.GetObject());
  const Rect whole = PlaceOnScreen(*game.Sticker(1).GetObject().Find("picture"));
  EXPECT_NEAR(whole.x, square.x, 1);
  EXPECT_NEAR(whole.Max().y, square.Max().y, 1);
}

// After its video, a locked decoration is available on all eggs. The player chooses it with another touch.
TEST(EasterGame, VideosUnlockDecorations)
{
  static int videos;
  static bool isWatched;
  videos = 0;
  EasterGame game;
  ScreenOpeners::PlayVideo.Replace([](const ScreenOpeners::VideoRequest& video) {
    ++videos;
    if (isWatched)
      video.onWatched();
    video.onEnd(isWatched);
  });
  ASSERT_NO_FATAL_FAILURE(game.Open());
  const auto isLocked = [&] {
    return game.Window()
        .Find("ess_color")
        ->GetAllBelow<EggSelectItem>()[4]
        ->GetObject()
        .Find("mask_ad")
        ->IsActive();
  };
  for (const bool watches : {false, true}) {
    isWatched = watches;
    EXPECT_TRUE(isLocked());
    game.Choose("color", 4);
    EXPECT_EQ(game.Record().baseColorIndex, -1);
  }
  EXPECT_EQ(videos, 2);
  EXPECT_FALSE(isLocked());
  game.Choose("color", 4);
  EXPECT_EQ(game.Record().baseColorIndex, 4);

  // A locked sticker can't be dragged out. Dragging it scrolls the slider.
  game.OpenTab("sticker");
  isWatched = false;
  const Vec2 wreath = PlaceOnScreen(game.Sticker(5).GetObject()).Center();
  game.app.Drag({540, wreath.y}, {0, wreath.y});
  StepFor(game.app, 1);
  const Vec2 seen = PlaceOnScreen(game.Sticker(5).GetObject()).Center();
  EXPECT_LT(seen.x, wreath.x - 100);
  game.app.Drag(seen, seen + Vec2(0, 800));
  EXPECT_TRUE(game.Record().stickerRecords.empty());
  game.app.Tap(PlaceOnScreen(game.Sticker(5).GetObject()).Center());
  EXPECT_EQ(videos, 3);
  EXPECT_TRUE(game.Record().stickerRecords.empty());

  game.app.SendKey("Escape");
  StepFor(game.app, 1);
  ASSERT_NO_FATAL_FAILURE(game.Open(6));  // there are 4 scenes, so number 6 opens scene 2
  EXPECT_EQ(game.Record().sceneIndex, 2);
  EXPECT_FALSE(isLocked());
  EXPECT_EQ(EasterEggMemoryData::GetRecord(0).baseColorIndex, 4);
}

// The saved egg uses decorations that this package doesn't have, for example after an update or because the
// file is damaged. They must not be shown, but stay saved.
TEST(EasterGame, HidesUnknownDecorationsButKeepsThemSaved)
{
  EasterGame game;
  EasterGameRecord& egg = EasterEggMemoryData::GetRecord(3);
  egg.baseColorIndex = 99;
  egg.patternIndex = -7;
  egg.expressionIndex = 1;
  egg.stickerRecords = {{.index = 40}, {.index = -1}, {.index = 2, .deltaPos = {10, 20}}};
  ASSERT_NO_FATAL_FAILURE(game.Open(3));
  EXPECT_EQ(game.Sticker(2).GetPlace(), At::Egg);
  game.OpenTab("pattern");
  game.Choose("pattern", 0);
  EXPECT_EQ(egg.patternIndex, 0);
  EXPECT_EQ(egg.stickerRecords.size(), 3u) << "another package can bring them back";
}

// Touching the same decoration again is reported only if the egg has another pattern by then.
TEST(EasterGame, ReportsWhichDecorationsAreTried)
{
  EasterGame game;
  ASSERT_NO_FATAL_FAILURE(game.Open(1));
  Reports reports;
  reports.Take();
  game.Choose("color", 0);
  game.Choose("color", 1);
  game.Choose("color", 0);
  game.OpenTab("pattern");
  game.Choose("pattern", 2);
  game.OpenTab("color");
  game.Choose("color", 0);
  game.app.SendKey("Escape");
  StepFor(game.app, 1);
  std::string expected;
  for (const char* const report :
       {R"("clk_objects","e_object":"color: 1")", R"("clk_objects","e_object":"color: 2")", R"("clk_tag")",
        R"("clk_objects","e_object":"pattern: 3")", R"("clk_tag")", R"("clk_objects","e_object":"color: 1")",
        R"("clk_back","e_object":"pic_id: 2")"})
    expected += std::string("act_easteregg_activity_funnel {\"e_action\":") + report + "}\n";
  EXPECT_EQ(reports.Take(), expected);
}
