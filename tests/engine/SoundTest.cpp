/*
 * Plays sounds through a running Application and examines the samples that each Step() mixes, by
 * their loudest value and by the largest jump between neighbours. The length of a step decides how
 * many samples are made, so sounds of any length can be tested without waiting in real time.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/app/Application.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Speaker.h"
#include "engine/sound/Voice.h"

using namespace engine;

namespace {

Voice& AddVoice(const std::string& path, bool isLooping = false)
{
  Voice& voice = Scenes::Current().AddChild("voice").Add<Voice>();
  voice.SetSound(Sound::Get(path));
  voice.SetLooping(isLooping);
  return voice;
}

float Peak()
{
  float peak = 0;
  for (const float sample : Speaker::LastSamples())
    peak = std::max(peak, std::abs(sample));
  return peak;
}

// Measures the largest step between neighbouring samples of the left channel, including the last sample of
// the frame before. A large step sounds like a click.
class StepMeter {
public:
  // Call this once after each frame. If a frame is left out, the first comparison is between
  // samples that aren't neighbours and can report a jump that nobody hears.
  float Measure()
  {
    float largest = 0;
    for (std::size_t i = 0; i < Speaker::LastSamples().size(); i += 2) {
      const float sample = Speaker::LastSamples()[i];
      largest = std::max(largest, std::abs(sample - m_last));
      m_last = sample;
    }
    return largest;
  }

private:
  float m_last = 0;
};

}  // namespace

TEST(Sound, StartsInTheNextFrameAndEndsOnTime)
{
  Application app;
  Voice& voice = AddVoice("Sound/btn_0813");
  app.Step();
  EXPECT_EQ(Peak(), 0);
  EXPECT_FALSE(voice.IsPlaying());

  voice.SetVolume(0.5f);
  voice.Play();
  EXPECT_EQ(Speaker::WhatPlays(), (std::vector<Speaker::Playing>{{"Sound/btn_0813", 0.5f, false}}));
  app.Step(0.01f);
  // Left and right samples alternate, so 0.01 s gives 2 * 480 samples, at 48000 per second for
  // each channel.
  EXPECT_EQ(Speaker::LastSamples().size(), 960u);
  const float half = Peak();
  EXPECT_GT(half, 0.02f);
  voice.SetVolume(1);
  voice.Play();
  app.Step(0.01f);
  EXPECT_GT(Peak(), 1.5f * half) << "the new click starts at full volume, from its start";

  const float length = voice.GetSound()->GetLength();
  // The restarted sound has already played for 0.01 s. This step takes it to 0.01 s before its
  // end, the next one to 0.01 s after it.
  app.Step(length - 0.02f);
  EXPECT_TRUE(voice.IsPlaying());
  app.Step(0.02f);
  EXPECT_FALSE(voice.IsPlaying());
  EXPECT_TRUE(Speaker::WhatPlays().empty());
}

TEST(Sound, MusicLoopsAndChangesItsVolumeWithoutClicks)
{
  Application app;
  Voice& voice = AddVoice("Music/test_bgm_01", true);
  const float length = voice.GetSound()->GetLength();
  EXPECT_GT(length, 60);
  voice.Play();
  StepMeter meter;
  float usual = 0;
  // Finds the largest jump that the music itself contains, as the measure for the volume changes
  // below.
  for (int frame = 0; frame < 120; ++frame) {
    app.Step();
    usual = std::max(usual, meter.Measure());
  }
  EXPECT_GT(Peak(), 0.01f);
  for (int frame = 0; frame < 30; ++frame) {
    // Switches between silence and full volume in each frame. Applied at once, that would cause
    // far larger jumps than the music has, so the volume must glide.
    voice.SetVolume(frame % 2 ? 0.0f : 1.0f);
    app.Step();
    EXPECT_LT(meter.Measure(), 1.5f * usual);
  }
  voice.SetVolume(1);
  // These steps add up to at least the whole length, and the music had already begun, so it has
  // passed its end and started again.
  for (float time = 0; time < length; time += 1)
    app.Step(1);
  EXPECT_TRUE(voice.IsPlaying());
  EXPECT_GT(Peak(), 0.01f);

  // The frames of the loop above weren't measured. This call only brings the meter up to the last
  // sample, so that the fade after Stop() is compared with its true neighbour.
  meter.Measure();
  voice.Stop();
  EXPECT_FALSE(voice.IsPlaying());
  app.Step();
  EXPECT_LT(meter.Measure(), 1.5f * usual);
  app.Step();
  EXPECT_EQ(Peak(), 0);
}

TEST(Sound, StopsWithItsObjectAndPausesWithTheGame)
{
  Application app;
  Voice& first = AddVoice("Sound/finish", true);
  Voice& second = AddVoice("Sound/finish", true);
  first.Play();
  second.Play();
  app.Step();
  app.SetPaused(true);
  const float before = Peak();
  app.Step();
  EXPECT_EQ(Peak(), before) << "nothing was taken";
  app.SetPaused(false);
  EXPECT_EQ(Speaker::WhatPlays().size(), 2u);
  first.GetObject().SetActive(false);
  EXPECT_EQ(Speaker::WhatPlays().size(), 1u);
  first.Play();
  EXPECT_FALSE(first.IsPlaying());
  second.GetObject().DestroyNow();
  // The first step may still contain the fade-out, so only the second must be silent.
  app.Step();
  app.Step();
  EXPECT_EQ(Peak(), 0);
  EXPECT_EQ(Sound::Get("Sound/nothing"), nullptr);
}
