#include <gtest/gtest.h>

#include <cmath>

#include "config/UIConfigHelper.h"
#include "data/GlobalData.h"
#include "engine/Application.h"
#include "engine/Speaker.h"
#include "engine/kit/StepFor.h"
#include "ui/GameSoundHelp.h"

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
  // The music and its volume in percent.
  static std::string WhatPlays()
  {
    std::string text;
    for (const auto& playing : Speaker::WhatPlays())
      text += playing.sound + " " + std::to_string(int(std::lround(playing.volume * 100)));
    return text;
  }

  Application app;
  GameSoundHelp& sounds = *GameSoundHelp::Instance();
  const std::string main = "Music/test_bgm_01 15", painting = "Music/test_bgm_02 20";
};

TEST_F(GameSoundHelpTest, MusicEndsWithTheWindowThatWantedIt)
{
  {
    const WantedBgm music("test_bgm_02");
    Wait(3);
    EXPECT_EQ(WhatPlays(), painting);
  }
  Wait(3);
  EXPECT_EQ(WhatPlays(), "");
}

TEST_F(GameSoundHelpTest, QuickChangesEndWithTheMusicThatIsWanted)
{
  for (int i = 0; i < 10; ++i) {
    if (i % 2 == 0)
      sounds.PlayMainBgm(i == 0);
    else
      sounds.PlayBgm("test_bgm_02", i == 1);
    Wait(0.1f * float(i % 5 + 1));
    if (i % 3 == 0) {
      UIConfigHelper::SetBgmSwitch(false);
      sounds.StopBgm(true);
      Wait(0.2f);
      UIConfigHelper::SetBgmSwitch(true);
      sounds.PlayMainBgm(false);
    }
  }
  sounds.PlayBgm("test_bgm_02", false);
  Wait(3);
  EXPECT_EQ(WhatPlays(), painting);
  sounds.PlayMainBgm(false);
  Wait(3);
  EXPECT_EQ(WhatPlays(), main);
}

TEST_F(GameSoundHelpTest, MusicThatIsFadingOutComesBack)
{
  sounds.PlayMainBgm();
  Wait(2);
  sounds.StopBgm();
  Wait(0.5f);
  sounds.PlayMainBgm();
  Wait(3);
  EXPECT_EQ(WhatPlays(), main);
}

TEST_F(GameSoundHelpTest, PlaysAsLongAsSomebodyWantsIt)
{
  sounds.StopBgm();
  sounds.PlayMainBgm();
  sounds.PlayMainBgm();
  sounds.StopBgm();
  Wait(2);
  EXPECT_EQ(WhatPlays(), main);
  sounds.StopBgm();
  Wait(2);
  EXPECT_EQ(WhatPlays(), "");
  sounds.PlayMainBgm(false);
  Wait(2);
  EXPECT_EQ(WhatPlays(), "");
}

TEST_F(GameSoundHelpTest, TheSettingsRowOpenedWithMusicOffLeavesItOff)
{
  UIConfigHelper::SetBgmSwitch(false);
  sounds.PlayMainBgm();
  for (const bool isOn : {true, false}) {
    UIConfigHelper::SetBgmSwitch(isOn);
    isOn ? sounds.PlayMainBgm(false) : sounds.StopBgm(true);
    Wait(2);
    EXPECT_EQ(WhatPlays(), isOn ? main : "");
  }
}

TEST_F(GameSoundHelpTest, SoundsFollowTheirSwitch)
{
  UIConfigHelper::SetSoundSwitch(false);
  GameSoundHelp::PlaySound2D("btn_0813");
  EXPECT_EQ(WhatPlays(), "");
  UIConfigHelper::SetSoundSwitch(true);
  GameSoundHelp::PlaySound2D("btn_0813");
  EXPECT_EQ(WhatPlays(), "Sound/btn_0813 70");
}

}  // namespace
