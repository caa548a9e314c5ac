#include <gtest/gtest.h>

#include <cmath>

#include "engine/app/Application.h"
#include "engine/kit/StepFor.h"
#include "engine/sound/Speaker.h"
#include "framework/sound/SoundManager.h"

using namespace vessa;

namespace {

float Loudness()
{
  float sum = 0;
  for (const float sample : Speaker::LastSamples())
    sum += std::abs(sample);
  return sum;
}

// Returns the name and volume of each sound that is playing.
std::string WhatPlays()
{
  std::string text;
  for (const auto& playing : Speaker::WhatPlays()) {
    char volume[16];
    std::snprintf(volume, sizeof volume, " %.2g ", playing.volume);
    text += playing.sound.substr(playing.sound.rfind('/') + 1) + volume;
  }
  return text;
}

// Returns the volume of the music that can be heard in each frame, relative to the same music at full volume.
std::vector<float> HearVolumes(int frames, const std::function<void(SoundManager&, int)>& play)
{
  std::vector<float> volumes;
  {
    Application app;
    SoundManager::Instance()->PlayBGM("test_bgm_01", 1);
    for (int i = 0; i < frames; ++i) {
      app.Step();
      volumes.push_back(Loudness());
    }
  }
  Application app;
  for (int i = 0; i < frames; ++i) {
    play(*SoundManager::Instance(), i);
    app.Step();
    volumes[i] = Loudness() / volumes[i];
  }
  return volumes;
}

}  // namespace

// The volume changes evenly within a frame, so the average lies halfway between the volumes of two frames.
TEST(SoundManager, FadesMusicInLinearly)
{
  const auto volumes = HearVolumes(60, [](SoundManager& sounds, int i) {
    if (i == 0)
      sounds.PlayBGMFadeIn("test_bgm_01", 0.5f, 0.8f);
  });
  for (int i = 2; i < 60; ++i)
    EXPECT_NEAR(volumes[i], 0.8f * std::min(1.0f, (i + 0.5f) / 30), 0.03f) << i;
}

TEST(SoundManager, FadesMusicOutFromItsCurrentVolume)
{
  const auto volumes = HearVolumes(60, [](SoundManager& sounds, int i) {
    if (i == 0)
      sounds.PlayBGMFadeIn("test_bgm_01", 1, 1);
    if (i == 30)
      sounds.StopBGMFadeOut(0.25f);
  });
  for (int i = 2; i < 30; ++i)
    EXPECT_NEAR(volumes[i], (i + 0.5f) / 60, 0.03f) << i;
  // The fade-out starts at once and counts the time of the previous frame, so it is one frame ahead.
  for (int i = 31; i < 60; ++i)
    EXPECT_NEAR(volumes[i], 0.5f * std::max(0.0f, 1 - (i - 28.5f) / 15), 0.03f) << i;
}

TEST(SoundManager, PlaysTheRightMusicAfterInterruptedFades)
{
  Application app;
  SoundManager& sounds = *SoundManager::Instance();
  int calls = 0;
  const auto count = [&] { ++calls; };
  sounds.StopBGMFadeOut(&sounds, 1, count);
  EXPECT_EQ(calls, 1) << "nothing played";

  sounds.PlayBGM("test_bgm_01", 1);
  sounds.StopBGMFadeOut(&sounds, 0.1f, count);
  app.Step();
  sounds.PlayBGMFadeIn("test_bgm_02", 0, 0.5f);
  app.Step();
  EXPECT_EQ(WhatPlays(), "test_bgm_02 0.5 ");
  StepFor(app, 1);
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(WhatPlays(), "test_bgm_02 0.5 ");

  sounds.CrossFadeBGM("test_bgm_02", 0.1f, 0.1f, 1);
  StepFor(app, 1);
  EXPECT_EQ(WhatPlays(), "test_bgm_02 0.5 ") << "it plays already";
  sounds.CrossFadeBGM("test_bgm_01", 0.1f, 0.1f, 1);
  StepFor(app, 1);
  EXPECT_EQ(WhatPlays(), "test_bgm_01 1 ");

  // If the music is switched off during a cross-fade, the new music must play after it is switched on again.
  sounds.CrossFadeBGM("test_bgm_02", 0.2f, 0.2f, 1);
  app.Step();
  sounds.DisableBGM();
  StepFor(app, 1);
  EXPECT_EQ(WhatPlays(), "");
  sounds.EnableBGM();
  EXPECT_EQ(WhatPlays(), "test_bgm_02 1 ");
  sounds.CrossFadeBGM("test_bgm_01", 0.2f, 0.2f, 1);
  sounds.StopBGM(true);
  StepFor(app, 1);
  EXPECT_EQ(WhatPlays(), "") << "nothing follows what was stopped for good";
}

TEST(SoundManager, PlaysSeveralShortSoundsAtOnceButEachOncePerFrame)
{
  Application app;
  SoundManager& sounds = *SoundManager::Instance();
  EXPECT_FALSE(sounds.PlaySound2D("nothing", 1));
  EXPECT_FALSE(sounds.PlaySound2D("", 1));
  EXPECT_TRUE(sounds.PlaySound2D("finish", 1));
  EXPECT_TRUE(sounds.PlaySound2D("finish", 1));
  EXPECT_EQ(WhatPlays(), "finish 1 ");
  for (int i = 0; i < 3; ++i) {
    app.Step(0.001f);
    sounds.PlaySound2D("finish", 0.5f);
  }
  EXPECT_EQ(WhatPlays(), "finish 1 finish 0.5 finish 0.5 finish 0.5 ");
  const SceneObject& voices = *app.Find("[_SOUND]");
  EXPECT_EQ(voices.GetChildren().size(), 4u);
  EXPECT_EQ(voices.GetChildren().back()->name, "sound_3");
  EXPECT_TRUE(sounds.IsSoundPlaying("finish"));
  app.StepUntil([&] { return !sounds.IsSoundPlaying("finish"); });
  app.Step();
  EXPECT_EQ(WhatPlays(), "");
  for (const auto& voice : voices.GetChildren())
    EXPECT_FALSE(voice->IsActive());

  sounds.PlaySound2D("finish", 1);
  sounds.DisableSound();
  EXPECT_TRUE(sounds.PlaySound2D("btn_0813", 1));
  EXPECT_EQ(WhatPlays(), "");
}
