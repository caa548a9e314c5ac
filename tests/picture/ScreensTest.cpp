/*
 * Finishes a picture and follows it from the painting screen to the finish panel and on to the
 * main window, comparing the screenshots just before and just after each change. Unlike a test for
 * shifts, it only limits the average difference in the middle of the screen.
 */
#include <cmath>

#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

// Of two pictures of the screen, where the painting stands; the screens differ around it.
double GetDifference(const Pixels& one, const Pixels& other)
{
  // In a screenshot of 540 x 960 pixels this is the part from (108, 384) with a size of 324 x 288.
  const RectInt part{one.width / 5, one.height * 2 / 5, one.width * 3 / 5, one.height * 3 / 10};
  double sum = 0;
  for (int y = part.y; y < part.y + part.height; ++y) {
    // Indexes the bytes of both pictures with the width of the first, so both must have the same
    // size.
    for (int i = (y * one.width + part.x) * 4; i < (y * one.width + part.x + part.width) * 4; ++i)
      sum += std::abs(one.bytes[i] - other.bytes[i]);
  }
  return sum / (part.width * part.height * 3);
}

struct Screens : testing::TestWithParam<Vec2Int> {};

}  // namespace

TEST_P(Screens, GiveThePictureToEachOtherWithoutAJump)
{
  Application app({.drawing = Drawing::Headless, .size = GetParam(), .pixelScale = 0.5f});
  PictureGame game(app);
  ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
  const auto isShown = [](const char* window) { return UIManager::Instance()->IsWindowShown(window); };

  game.Finish("cottage");
  Pixels last;
  do {
    last = app.Screenshot();
    app.Step();
  } while (!isShown("Panel_PaintFinish"));
  EXPECT_LT(GetDifference(last, app.Screenshot()), 4);  // drawn at another size

  ASSERT_TRUE(game.WaitForWindow("Panel_PaintFinish"));
  const auto skip = [&] {
    app.Tap("finishPicPanel/btn");
    return app.Find("btn_continue")->IsActiveInTree();
  };
  ASSERT_TRUE(app.StepUntil(skip));
  last = app.Screenshot();
  app.Tap("btn_continue");
  EXPECT_TRUE(isShown("Panel_PaintFinishTransition"));
  EXPECT_TRUE(isShown("GameMainWindow"));
  // This limit is much stricter than the one above: on average, a channel may differ by no more
  // than half a level.
  EXPECT_LT(GetDifference(last, app.Screenshot()), 0.5);
}

INSTANTIATE_TEST_SUITE_P(PhoneAndTablet, Screens, testing::Values(Vec2Int{1080, 1920}, Vec2Int{1536, 2048}));
