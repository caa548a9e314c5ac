/*
 * Checks the look and movement of the cards on a CardBoard, in a scene that has nothing but a
 * background and the board. Table builds this scene. The tests advance the app in steps of their
 * own choice, so they control the frame rate, and they judge the cards by their places on the
 * screen. The last test records pictures instead.
 */
#include <gtest/gtest.h>

#include "activities/cards/CardBoard.h"
#include "activities/cards/Panel_CardView.h"
#include "app/Modules.h"
#include "engine/app/Application.h"
#include "engine/base/Format.h"
#include "engine/kit/FilmStrip.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "sample/OpenAllPackages.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

struct Table {
  explicit Table(RunOptions options = {}) : app(std::move(options))
  {
    // The layout below uses components and templates of the game, so modules and packages must be
    // ready before it is made.
    RegisterModules();
    UIManager::Instance();
    OpenAllPackages();
    Templates::SetText("ui/Table", R"(<object name="Table" rect="fill"><Canvas order="100"/>
      <object name="bg" rect="fill"><Image color="@background"/></object>
      <object name="board" template="ui/CardBoard" rect="fill 80, fill 380 380"><CardBoard cardTemplate="FlipCard"/></object></object>)");
    SceneObject& table = *Templates::Make("ui/Table", Scenes::Root());
    board = table.Find("board")->Get<CardBoard>();
  }

  // Gives the place at this moment, also in the middle of an animation. Take it before Deal to
  // learn where the card will lie.
  Vec2 Find(int card) const { return PlaceOnScreen(board->GetCard(card).GetObject()).Center(); }

  Application app;
  // Belongs to the scene and is valid only as long as app lives.
  CardBoard* board = nullptr;
};

}  // namespace

// At any frame rate, a card's face may appear or disappear only while the card is turned edge-on.
TEST(Cards, SwitchSidesOnlyWhenSeenFromTheEdge)
{
  for (const float rate : {30.0f, 120.0f}) {
    SCOPED_TRACE(rate);
    Table table;
    table.board->SetCount(1);
    PlayingCard& card = table.board->GetCard(0);
    const SceneObject &front = *card.GetObject().Find("front"), &sides = *card.GetObject().Find("sides");
    int changes = 0;
    for (int turn = 0; turn < 2; ++turn) {
      table.app.Step(0.013f);
      card.Turn();
      float seconds = 0;
      // The loop header refreshes wasShown, so this also happens after the continue, and each
      // change is compared with the frame directly before it.
      for (bool wasShown = front.IsActive(); seconds < 0.5f; wasShown = front.IsActive()) {
        table.app.Step(1 / rate);
        seconds += 1 / rate;
        if (front.IsActive() == wasShown)
          continue;
        ++changes;
        // At most 2% of the width may be visible when the face switches. At 30 frames per second a
        // frame takes 33 ms and could easily skip the edge-on moment, so the card has to be narrow
        // in the very frame of the switch.
        EXPECT_LT(sides.GetScale().x, 0.02f);
      }
      EXPECT_FLOAT_EQ(sides.GetScale().x, 1);
      EXPECT_EQ(front.IsActive(), card.IsFaceUp());
    }
    // One change for each of the two turns. A flickering face would give more, a face that never
    // switches fewer.
    EXPECT_EQ(changes, 2);
  }
}

TEST(Cards, AreDealtFromTheMiddleEquallyFastAtAnyFrameRate)
{
  float lasted = 0;
  for (const float rate : {30.0f, 120.0f}) {
    SCOPED_TRACE(rate);
    Table table;
    table.board->SetCount(9);
    std::vector<Vec2> places;
    for (int i = 0; i < 9; ++i)
      places.push_back(table.Find(i));
    bool hasEnded = false;
    table.board->Deal([&] { hasEnded = true; });
    float seconds = 0;
    // The limit of 10 seconds ends the loop if the deal never reports its end.
    for (; !hasEnded && seconds < 10; seconds += 1 / rate) {
      table.app.Step(1 / rate);
      // In this span all cards must be gathered around the resting place of card 4, the middle one
      // of nine.
      if (seconds > 1.6f && seconds < 1.9f) {
        for (int i = 0; i < 9; ++i)
          EXPECT_LT((table.Find(i) - places[4]).Length(), 4) << i;
      }
    }
    // The first rate has nothing to compare with, so it is compared with itself. The second may
    // differ by 0.05 seconds, a little more than one frame at 30 per second.
    EXPECT_NEAR(seconds, lasted > 0 ? lasted : seconds, 0.05f);
    lasted = seconds;
    for (int i = 0; i < 9; ++i)
      EXPECT_LT((table.Find(i) - places[std::size_t(i)]).Length(), 0.1f) << i;
  }
}

TEST(Cards, TouchWhileDealingOnlyEndsTheAnimation)
{
  Table table;
  table.board->SetCount(8);
  // Taken while the card is at rest, so both taps below hit the spot where it lies after the deal.
  const Vec2 place = table.Find(2);
  struct : Tracked {
    void Count(int) { ++touches; }
    int touches = 0;
  } player;
  // The struct has no name, so decltype is needed to refer to its method.
  table.board->onTouch.Subscribe(&player, &decltype(player)::Count);
  int ends = 0;
  table.board->Deal([&] { ++ends; });
  // enough frames for the deal to start, even if background threads are slow
  for (int frame = 0; frame < 60; ++frame)
    table.app.Step();
  // The first tap runs the callback and puts the cards in place, but isn't reported as a touch.
  // The second tap at the same spot is reported, and must not run the callback again.
  table.app.Tap(place);
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(player.touches, 0);
  EXPECT_LT((table.Find(2) - place).Length(), 0.1f);
  EXPECT_FALSE(table.board->GetCard(2).IsFaceUp());
  table.app.Tap(place);
  EXPECT_EQ(player.touches, 1);
  EXPECT_EQ(ends, 1);
}

TEST(Cards, UpTo24FitOnTheBoardWithoutOverlapping)
{
  for (const Vec2Int size : {Vec2Int{1080, 1920}, Vec2Int{1080, 2400}, Vec2Int{1536, 2048}}) {
    Table table({.size = size});
    for (const int count : {1, 2, 8, 9, 16, 24, 25, 300}) {
      SCOPED_TRACE(Format("{0} on {1} x {2}", count, size.x, size.y));
      table.board->SetCount(count);
      const Rect room = PlaceOnScreen(table.board->GetObject());
      Rect last;
      for (int i = 0; i < count; ++i) {
        const Rect card = PlaceOnScreen(table.board->GetCard(i).GetObject());
        EXPECT_GT(card.width, 120);
        EXPECT_GE(card.x, room.x - 1);
        EXPECT_LE(card.Max().x, room.Max().x + 1);
        // Here y grows upwards. A card must lie to the right of the one before it or, in a new
        // row, entirely below it.
        EXPECT_TRUE(i == 0 || card.x >= last.Max().x || card.Max().y <= last.y) << i;
        last = card;
      }
      // Up to 24 cards, the last one stays above the lower edge of the board. With 25 or more, the
      // cards still keep a width over 120, and the last one has to lie beyond that edge.
      EXPECT_EQ(last.y >= room.y - 1, count <= 24);
    }
  }
}

// Draws film strips of the card animations into the folder for temporary files, for visual checks.
TEST(CardFilmStrips, AreDrawnForVisualChecks)
{
  Table table({.drawing = Drawing::Headless, .pixelScale = 0.5f});
  table.board->SetCount(8);
  FilmStrip strip(table.app, 0.1f, 12, 200);
  // The light starts from the callback at the end of the deal, so one recording shows both.
  table.board->Deal([&] { table.board->PlayLight(); });
  strip.Record(4);
  table.board->Turn({0, 3, 5});
  strip.Record(1);
  // Only the writing of the file is checked. Whether the animation looks right must be judged by
  // eye.
  EXPECT_TRUE(strip.Save(testing::TempDir() + "cards.png"));

  FilmStrip view(table.app, 0.1f, 12, 200);
  PlayingCard& card = table.board->GetCard(3);
  card.ShowPresent({.ItemType = PropType::Hint, .ItemNum = 3});
  // The view is recorded with both ways of leaving it: first without a gift through the close
  // button, then with a gift through claminBtn.
  Panel_CardView::ShowView(table.board, {.card = &card, .button = "Paint"});
  view.Record(2);
  table.app.Tap("Panel_CardView/closeBtn");
  view.Record(1.2f);
  Panel_CardView::ShowView(table.board, {.card = &card, .button = "Paint", .gift = "flipGift"});
  view.Record(2);
  table.app.Tap("Panel_CardView/claminBtn");
  view.Record(2);
  EXPECT_TRUE(view.Save(testing::TempDir() + "card-view.png"));
}
