#include <cstdlib>

#include "config/UIConfigHelper.h"
#include "engine/Settings.h"
#include "engine/kit/FilmStrip.h"
#include "tests/activities/FlipPlayer.h"

using namespace vessa;

namespace {

void SetNoon()
{
  Clock::SetDeviceTime(DateTime(2026, 3, 2, 12, 0, 0).ToUnixSeconds(), 0);
}

}  // namespace

// To look at, flip-WIDTHxHEIGHT.png among the temporary files.
TEST(FlipPictures, Strips)
{
  constexpr Vec2Int screens[] = {{1080, 1920}, {1080, 2400}, {1536, 2048}};
  const char* const languages[] = {"en", "de", "ja"};
  for (int i = 0; i < (std::getenv("FULL_TESTS") ? 3 : 1); ++i) {
    const Vec2Int size = screens[i];
    FlipPlayer player({.drawing = Drawing::Headless, .size = size, .pixelScale = 0.5f}, [&] {
      SetNoon();
      Settings::Set("language", languages[i]);
      UIConfigHelper::SetDarkSwitch(i == 1);
    });
    ASSERT_TRUE(player.GoHome());
    ASSERT_NO_FATAL_FAILURE(player.Begin());
    FilmStrip strip(player.App(), 0.5f, 8, 400);
    player.Wait(2);
    strip.Record(0.1f);
    player.Open();
    strip.Record(5);
    player.TouchCard(1);
    strip.Record(2);
    player.Touch("Panel_CardView/closeBtn");
    strip.Record(2);
    player.Touch("TaskTagItem");
    strip.Record(1);
    player.Touch("btn_login/claim");
    strip.Record(2);
    EXPECT_TRUE(strip.Save(testing::TempDir() + Format("flip-{0}x{1}.png", size.x, size.y)));
  }
}
