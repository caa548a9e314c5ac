#include <cmath>

#include "data/UIConfigHelper.h"
#include "devtools/WindowSamples.h"
#include "engine/sound/Speaker.h"
#include "framework/ScreenOpeners.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

struct Listening {
  const char* window;
  const char* music;  // name of the music and its volume in percent
};
constexpr Listening gallery{"GameMainWindow", "test_bgm_01 15"};
constexpr Listening places[] = {{"Panel_ActivityMainView_BreakBlock", "dig_music 50"},
                                {"Panel_ActivityMainView_SeasonDig", "season_dig_music 50"},
                                {"Panel_ActvityFlipDetailView", "flip_bgm 30"},
                                {"SeasonMainWindow", "bgm_harvest 30"}};

struct Music : testing::Test {
  // Returns the name and volume of the music that is playing, or "".
  static std::string WhatPlays()
  {
    for (const auto& playing : Speaker::WhatPlays()) {
      const std::string name = playing.sound.substr(playing.sound.rfind('/') + 1);
      if (name.find("bgm") != name.npos || name.find("music") != name.npos)
        return name + " " + std::to_string(int(std::lround(playing.volume * 100)));
    }
    return "";
  }
  void ExpectMusicOf(const Listening& place)
  {
    EXPECT_TRUE(player.WaitFor([&] { return WhatPlays() == place.music; }, 5))
        << place.window << ": " << WhatPlays();
  }
  void Open(const Listening& place)
  {
    ASSERT_EQ(WindowSamples::Open(place.window), "");
    ASSERT_TRUE(player.WaitForWindow(place.window)) << place.window;
    ExpectMusicOf(place);
  }
  void Close(const Listening& place, const Listening& seen)
  {
    UIManager::Instance()->HideWindow(place.window);
    ExpectMusicOf(seen);
  }

  Player player;
  const PopUpPause onlyWhatIsOpened;
};

}  // namespace

TEST_F(Music, MatchesTheWindowOnTop)
{
  ASSERT_TRUE(UIConfigHelper::GetBgmSwitch());
  ExpectMusicOf(gallery);
  for (const Listening& below : places) {
    for (const Listening& above : places) {
      SCOPED_TRACE(std::string(below.window) + " and " + above.window);
      Open(below);
      if (&below != &above) {
        Open(above);
        const bool beginsBelow = &below < &above;
        Close(beginsBelow ? below : above, beginsBelow ? above : below);
        Close(beginsBelow ? above : below, gallery);
      } else {
        Close(below, gallery);
      }
      if (HasFatalFailure())
        return;
    }
  }
}
