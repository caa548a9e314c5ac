/*
 * Plays through one run of the game and checks that the picture stands still on the screen when
 * one window hands it to the next: from painting to the finish panel, from there back to the main
 * window, and from an unfinished painting straight back. For each change the test keeps the last
 * screenshot before it and compares it with the first one after it. The steps build on one
 * another, because the whole run shares one application.
 */
#include <cmath>

#include "engine/kit/StepFor.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

// Returns the average difference within a part of the screen, with the second picture moved by "shift".
double GetDifference(const Pixels& one, const Pixels& other, const RectInt& part, Vec2Int shift)
{
  double sum = 0;
  for (int y = part.y; y < part.y + part.height; ++y) {
    const std::uint8_t* const line = one.At(part.x, y);
    const std::uint8_t* const otherLine = other.At(part.x + shift.x, y + shift.y);
    for (int i = 0; i < part.width * 4; ++i)
      sum += std::abs(line[i] - otherLine[i]);
  }
  // The sum includes the fourth byte of the pixels, but the divisor counts three. Where the fourth
  // bytes are equal in both screenshots they add nothing, and the result is the average per colour
  // channel.
  return sum / (part.width * part.height * 3);
}

// Expects the painting at the same position in both screenshots: moving one of them by a pixel must increase
// the difference. Checks two parts inside the painting, since the screens differ around it.
void ExpectNoJump(const Pixels& one, const Pixels& other)
{
  // For a screenshot of 540 x 960 pixels, the parts measure 135 x 137 and start at (135, 411) and
  // (270, 548). Both stay far from the edges, so a shift by one pixel still reads inside the other
  // picture.
  const int width = one.width / 4, height = one.height / 7;
  for (const Vec2Int start : {Vec2Int{width, height * 3}, {width * 2, height * 4}}) {
    const RectInt part{start.x, start.y, width, height};
    const double difference = GetDifference(one, other, part, {0, 0});
    EXPECT_LT(difference, 8);
    // The comparison is strict, so a part of one flat colour would fail: it looks the same after a
    // shift. The parts must contain some detail in both directions.
    for (const Vec2Int shift : {Vec2Int{1, 0}, {-1, 0}, {0, 1}, {0, -1}})
      EXPECT_GT(GetDifference(one, other, part, shift), difference) << shift.x << " " << shift.y;
  }
}

struct Way {
  Vec2Int size;
  bool isWallpaper = false, isZoomedIn = false;

  // GoogleTest calls this to name the parameter in its messages, for example "1080 zoomed in".
  friend void PrintTo(const Way& way, std::ostream* out)
  {
    *out << way.size.x << (way.isWallpaper ? " wallpaper" : "") << (way.isZoomedIn ? " zoomed in" : "");
  }
};
struct ScreenTransitions : testing::TestWithParam<Way> {};

}  // namespace

TEST_P(ScreenTransitions, KeepThePictureInPlace)
{
  const auto [size, isWallpaper, isZoomedIn] = GetParam();
  Application app({.drawing = Drawing::Headless, .size = size, .pixelScale = 0.5f});
  PictureGame game(app);
  ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
  const std::string picture = isWallpaper ? game.FindWallpaper() : "cottage";
  const auto isShown = [](const char* window) { return UIManager::Instance()->IsWindowShown(window); };

  ScreenOpeners::StartPicture(picture, false);
  ASSERT_TRUE(game.WaitForWindow("Panel_PaintView"));
  if (isZoomedIn) {
    app.SendWheel({size.x * 0.5f, size.y * 0.5f}, {0, 5});
    StepFor(app, 1);
  }
  game.PaintAll();
  Pixels last;
  // The screenshot comes before the step, so when the loop ends, "last" shows the final frame
  // without the finish panel, and the next screenshot shows the first frame with it.
  do {
    last = app.Screenshot();
    app.Step();
  } while (!isShown("Panel_PaintFinish"));
  ExpectNoJump(last, app.Screenshot());

  ASSERT_TRUE(game.WaitForWindow("Panel_PaintFinish"));
  // Taps again at each check, so a tap that comes too early does no harm to the test.
  const auto skip = [&] {
    app.Tap("finishPicPanel/btn");
    return app.Find("btn_continue")->IsActiveInTree();
  };
  ASSERT_TRUE(app.StepUntil(skip));
  last = app.Screenshot();
  app.Tap("btn_continue");
  // No step lies between the tap and these checks: both windows must be open as soon as the tap
  // returns.
  EXPECT_TRUE(isShown("Panel_PaintFinishTransition"));
  EXPECT_TRUE(isShown("GameMainWindow"));
  ExpectNoJump(last, app.Screenshot());

  // An unfinished picture flies back directly from the painting screen.
  ScreenOpeners::StartPicture(isWallpaper ? "cottage" : "cat", false);
  ASSERT_TRUE(game.WaitForWindow("Panel_PaintView"));
  PaintController::Instance()->PaintRoomGroup(3, false, {});
  StepFor(app, 1);
  app.SendKey("Escape");
  do {
    last = app.Screenshot();
    app.Step();
  } while (!isShown("Panel_PaintViewTransition"));
  ExpectNoJump(last, app.Screenshot());
}

// The phone always gets the square picture and the tablet the wallpaper, each once at normal size
// and once zoomed in.
static constexpr Vec2Int phone{1080, 1920}, tablet{1536, 2048};
INSTANTIATE_TEST_SUITE_P(PhoneAndTablet, ScreenTransitions,
                         testing::Values(Way{phone}, Way{tablet, true}, Way{phone, false, true},
                                         Way{tablet, true, true}));
