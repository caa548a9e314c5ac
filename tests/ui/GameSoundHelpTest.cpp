/*
 * Requests music and sounds in many orders and checks what can be heard once the fades are over. A
 * WantedBgm is a request that lasts as long as the object, so the tests keep them in std::optional
 * to open and close windows at chosen moments. PlayBgm and StopBgm are tested as the direct way to
 * do the same. WhatPlays turns the state of the speaker into one string, which also reveals a
 * piece that should have ended.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <optional>

#include "data/GlobalData.h"
#include "data/UIConfigHelper.h"
#include "engine/app/Application.h"
#include "engine/kit/StepFor.h"
#include "engine/sound/Speaker.h"
#include "ui/screen/GameSoundHelp.h"

using namespace vessa;

namespace {

class GameSoundHelpTest : public testing::Test {
protected:
  GameSoundHelpTest()
  {
    GlobalData::OfThisRun().isNewUser = true;
    GameSoundHelp::PresetNewUser();
  }
  void Wait(float seconds) { StepFor(app, seconds); }
  // Returns the paths of the music and sounds that are playing, each with its volume in percent.
  static std::string WhatPlays()
  {
    // Entries follow each other without a separator. A comparison with a single path therefore
    // succeeds only if nothing else plays, and an empty string means silence. Rounding keeps a
    // volume such as 0.1499 at 15 percent.
    std::string text;
    for (const auto& playing : Speaker::WhatPlays())
      text += playing.sound + " " + std::to_string(int(std::lround(playing.volume * 100)));
    return text;
  }

  // Must stay the first member: members are initialized in this order, so the application exists
  // before Instance() is called.
  Application app;
  GameSoundHelp& sounds = *GameSoundHelp::Instance();
  const std::string main = "Music/test_bgm_01 15", painting = "Music/test_bgm_02 20";
};

// Several windows request music and close in any order. The latest request that is left decides what plays.
TEST_F(GameSoundHelpTest, PlaysTheLatestMusicStillRequested)
{
  // The gallery requests the main music from the start, while the other two windows are still
  // closed.
  std::optional<WantedBgm> gallery(std::in_place), event, other;
  const auto wish = [](std::optional<WantedBgm>& window, float volume) {
    window.emplace("test_bgm_02", volume);
  };
  Wait(3);
  EXPECT_EQ(WhatPlays(), main);
  wish(event, 0.5f);
  Wait(3);
  EXPECT_EQ(WhatPlays(), "Music/test_bgm_02 50");
  other.emplace();
  Wait(3);
  EXPECT_EQ(WhatPlays(), main);
  // This request is older than that of `other`, so closing it changes nothing.
  event.reset();
  Wait(3);
  EXPECT_EQ(WhatPlays(), main);
  // Requested anew, it is now later than `other` and takes over at its own volume of 20 percent.
  wish(event, 0.2f);
  other.reset();
  Wait(3);
  EXPECT_EQ(WhatPlays(), painting);
  event.reset();
  Wait(3);
  EXPECT_EQ(WhatPlays(), main);
  // A request for an unknown piece counts too. It is the only one left after the gallery closes,
  // and the result is silence, not the main music.
  const WantedBgm missing("no such piece");
  gallery.reset();
  Wait(3);
  EXPECT_EQ(WhatPlays(), "");
}

TEST_F(GameSoundHelpTest, PlaysTheRightMusicAfterQuickChanges)
{
  const WantedBgm gallery;
  std::optional<WantedBgm> window;
  // The waits of 0.1 to 0.5 s cut into fades that are still running. The last round, i = 10, is
  // even and leaves the window open, hence the painting music at the end.
  for (int i = 0; i < 11; ++i) {
    if (i % 2 == 0)
      window.emplace("test_bgm_02");
    else
      window.reset();
    Wait(0.1f * float(i % 5 + 1));
    if (i % 3 == 0) {
      sounds.SwitchBgm(false);
      Wait(0.2f);
      sounds.SwitchBgm(true);
    }
  }
  Wait(3);
  EXPECT_EQ(WhatPlays(), painting);
  window.reset();
  Wait(3);
  EXPECT_EQ(WhatPlays(), main);
}

// If a window requests music that is still fading out, it must get louder again instead of starting anew.
TEST_F(GameSoundHelpTest, FadingMusicGetsLouderAgainWhenRequested)
{
  std::optional<WantedBgm> music(std::in_place);
  Wait(2);
  music.reset();
  Wait(0.5f);
  float volume = Speaker::WhatPlays().at(0).volume;
  EXPECT_LT(volume, 0.1f);
  music.emplace();
  for (int i = 0; i < 60; ++i) {
    app.Step();
    // A second entry would mean that the piece was started anew beside the fading one.
    ASSERT_EQ(Speaker::WhatPlays().size(), 1);
    EXPECT_GE(Speaker::WhatPlays()[0].volume, volume) << i;
    volume = Speaker::WhatPlays()[0].volume;
  }
  EXPECT_EQ(WhatPlays(), main);
}

TEST_F(GameSoundHelpTest, MusicSwitchSilencesAtOnceAndRestoresMusic)
{
  sounds.SwitchBgm(false);
  const WantedBgm music;
  for (const bool isOn : {true, false}) {
    sounds.SwitchBgm(isOn);
    // Turning on may fade in, but turning off has to silence the music within 0.05 s.
    Wait(isOn ? 2 : 0.05f);
    EXPECT_EQ(WhatPlays(), isOn ? main : "");
  }
}

TEST_F(GameSoundHelpTest, StopBgmContinuesThePreviousMusic)
{
  // With false as second argument the call doesn't request the music by itself.
  sounds.PlayBgm("test_bgm_02", false);
  Wait(2);
  EXPECT_EQ(WhatPlays(), "") << "nobody wants any";
  sounds.PlayMainBgm();
  sounds.PlayBgm("test_bgm_02");
  Wait(3);
  EXPECT_EQ(WhatPlays(), painting);
  sounds.StopBgm();
  Wait(3);
  EXPECT_EQ(WhatPlays(), main);
  // Unlike the plain call, which gets three seconds to fade, this one has to be silent almost at
  // once.
  sounds.StopBgm(true);
  Wait(0.05f);
  EXPECT_EQ(WhatPlays(), "");
  sounds.PlayMainBgm(false);
  Wait(2);
  EXPECT_EQ(WhatPlays(), main);
  sounds.StopBgm();
  Wait(3);
  EXPECT_EQ(WhatPlays(), "");
}

TEST_F(GameSoundHelpTest, SoundsAreSilentWhenSwitchedOff)
{
  UIConfigHelper::SetSoundSwitch(false);
  GameSoundHelp::PlaySound2D("btn_0813");
  EXPECT_EQ(WhatPlays(), "");
  UIConfigHelper::SetSoundSwitch(true);
  // The sound that was muted before mustn't be made up for, or it would appear twice in the text.
  GameSoundHelp::PlaySound2D("btn_0813");
  EXPECT_EQ(WhatPlays(), "Sound/btn_0813 70");
}

}  // namespace
