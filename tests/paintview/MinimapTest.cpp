/*
 * Tests the small map that appears while the player is zoomed in. Show moves the view to a place
 * and zoom and waits, after which the tests look at the card of the map. They check that its frame
 * marks the visible part of the picture, that it comes and goes at the right time, and that
 * painting many rooms doesn't redraw it for each one. For the last check, the fixture gathers the
 * textures and frames of all changes.
 */
#include <set>

#include "engine/base/Clock.h"
#include "engine/scene/Camera.h"
#include "framework/events/Paint.h"
#include "paintview/PaintDragCtrl.h"
#include "paintview/PaintMinimap.h"
#include "tests/paintview/PaintScreen.h"

using namespace vessa;

namespace {

struct MinimapTest : testing::Test, Tracked {
  void Show(Vec2 place, float zoom)
  {
    screen.Controller().GetSide<PaintDragCtrl>()->TweenFocusWithScale(Vec3(place), zoom, nullptr);
    screen.Wait(0.5f);
  }
  SceneObject& Card() { return *screen.app.Find("minimap/card"); }
  void OnStateChanged(const MinimapStateChangedArgs& args)
  {
    // The set keeps the textures alive. A new one therefore can't get the address of an old one
    // and be taken for it.
    maps.insert(args.minimapTexture);
    frames.insert(Clock::FrameNumber());
  }

  PaintScreen screen;
  std::set<std::shared_ptr<Texture>> maps;  // all textures that the map has shown
  std::set<std::int64_t> frames;            // numbers of the frames in which the map changed
};

}  // namespace

TEST_F(MinimapTest, FrameMatchesTheVisiblePartOfThePicture)
{
  for (const bool isTall : {false, true}) {
    screen.Open({.rooms = 30, .width = 1024, .height = isTall ? 2048 : 1024});
    EXPECT_FALSE(Card().IsActive());
    for (const Vec2 place : {Vec2{0, 0}, Vec2{-3, 2}, Vec2{3, -4}}) {
      for (const float zoom : {3.0f, 9.0f}) {
        Show(place, zoom);
        ASSERT_TRUE(Card().IsActive());
        const Rect map = PlaceOnScreen(*Card().Find("texture")),
                   frame = PlaceOnScreen(*Card().Find("viewport"));
        EXPECT_NEAR(std::max(map.width, map.height), 240, 0.5f);
        EXPECT_NEAR(map.width / map.height, isTall ? 0.5f : 1, 0.01f);
        // The corners of the frame in the map must match the corners of the screen.
        const auto corners = screen.Controller().GetScreenCorners();
        const Rect picture = Rect::Between(corners[0], corners[2]);
        // Turns a place in the map into a place on the screen. If the picture reaches from -540 to
        // 1620, it is 2160 wide. A frame from 60 to 180 in a map of 240 then gives 0 and 1080, the
        // edges of the screen.
        const Vec2 low = (frame.Min() - map.Min()) / map.Size() * picture.Size() + picture.Min(),
                   high = (frame.Max() - map.Min()) / map.Size() * picture.Size() + picture.Min();
        // How many screen pixels of the picture each pixel of the map stands for.
        const float pixel = picture.width / map.width;
        EXPECT_NEAR(low.x, 0, pixel);
        EXPECT_NEAR(low.y, 0, pixel);
        EXPECT_NEAR(high.x, 1080, pixel);
        EXPECT_NEAR(high.y, 1920, pixel);
      }
    }
    // The next picture must start without a visible card, so this one is closed completely.
    screen.Controller().ResetPaint();
    UIManager::Instance()->HideWindow("Panel_PaintView", false);
    screen.Wait(0.5f);
  }
}

TEST_F(MinimapTest, IsShownBrieflyWhenZoomedIn)
{
  screen.Open({.rooms = 30, .colours = 1, .width = 1024, .height = 1024});
  // The map appears from a zoom of exactly 3.
  Show({0, 0}, 2.99f);
  EXPECT_FALSE(Card().IsActive());
  Show({0, 0}, 3);
  EXPECT_TRUE(Card().IsActive());
  screen.Palette().SelectItemByGroupId(1, true);
  const std::size_t remaining = screen.Controller().GetRemainRoomsInGroup(1).size();
  // All rooms have the chosen colour, so whichever lies under the card is painted if the touch
  // gets through.
  screen.app.Tap(PlaceOnScreen(Card()).Center());
  EXPECT_LT(screen.Controller().GetRemainRoomsInGroup(1).size(), remaining) << "touches go through";
  screen.Wait(1.3f);
  EXPECT_FALSE(Card().IsActive());
}

TEST_F(MinimapTest, IsNotRedrawnForEveryPaintedArea)
{
  screen.Open({.rooms = 100, .colours = 1, .width = 1024, .height = 1024});
  Show({0, 0}, 3);
  PaintSetting::Get().AllowPaintTween = false;
  // Subscribes only after zooming in, so that just the changes caused by painting are counted.
  GameResponse::Paint::onMinimapStateChanged.Subscribe(this, &MinimapTest::OnStateChanged);
  ASSERT_TRUE(screen.Controller().PaintRoomGroup(1, false, {}));
  screen.Wait(0.1f);
  // As many textures as frames means that the map was redrawn at most once per frame, even if many
  // rooms were painted in it.
  EXPECT_EQ(maps.size(), frames.size());
  EXPECT_LE(maps.size(), 5u) << "late workers fill a colour in several frames";
}
