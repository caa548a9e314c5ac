#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <sndfile.hh>

#include "engine/drawing/Resources.h"
#include "sounds/Mastering.h"

using namespace engine;

namespace {

Track Load(const std::string& path)
{
  SndfileHandle file(Resources::FindFile(path + ".flac"));
  EXPECT_EQ(file.samplerate(), Track::rate) << path;
  EXPECT_EQ(file.channels(), 2) << path;
  Track track(double(file.frames()) / Track::rate);
  file.readf(&track.GetFrames().data()->left, track.GetFrames().size());
  return track;
}

// Checks that no sound of the folder is distorted by its peaks, and that all seem equally loud.
void CheckFolder(const std::string& folder, double moment)
{
  const std::vector<std::string> paths = Resources::List(folder);
  ASSERT_GE(paths.size(), 2u);
  float quietest = 100, loudest = -100;
  for (const std::string& path : paths) {
    const Track track = Load(path);
    EXPECT_LT(Peak(track), 0.98f) << path;
    // The bucket tool plays many copies of this sound at once, so a single one is quieter than other sounds.
    const bool comesInSwarms = path.ends_with("UI_Wand_Fly_01");
    const float loudness = LoudestMoment(track, moment) + (comesInSwarms ? 6 : 0);
    quietest = std::min(quietest, loudness);
    loudest = std::max(loudest, loudness);
  }
  EXPECT_LT(loudest - quietest, 3);
}

float Distance(const Track::Frame& a, const Track::Frame& b)
{
  return std::max(std::abs(a.left - b.left), std::abs(a.right - b.right));
}

}  // namespace

TEST(ShippedSounds, AreEquallyLoudWithoutDistortion)
{
  CheckFolder("Sound", 0.1);
  CheckFolder("Music", 10);
}

TEST(ShippedSounds, EffectsStartAtOnceAndEndInSilence)
{
  for (const std::string& path : Resources::List("Sound")) {
    const Track track = Load(path);
    const auto& frames = track.GetFrames();
    const float audible = Peak(track) / 10;
    const auto first = std::ranges::find_if(
        frames, [&](const Track::Frame& frame) { return Distance(frame, {}) > audible; });
    EXPECT_LT(first - frames.begin(), Track::rate / 200) << path;
    EXPECT_LT(Distance(frames.back(), {}), 0.001f) << path;
  }
}

TEST(ShippedSounds, MusicIsLongAndLoopsWithoutAJump)
{
  for (const std::string& path : Resources::List("Music")) {
    const Track track = Load(path);
    const auto& frames = track.GetFrames();
    EXPECT_GE(frames.size(), 90u * Track::rate) << path;
    // The step from the last sample to the first is hardly larger than others nearby, so the loop has no
    // click.
    float usual = 0;
    for (std::size_t i = frames.size() - 200; i + 1 < frames.size(); ++i)
      usual = std::max(usual, Distance(frames[i], frames[i + 1]));
    EXPECT_LE(Distance(frames.back(), frames.front()), 1.5f * usual) << path;
    // The music doesn't fade out at its end or in at its start.
    const auto energy = [&](std::size_t from) {
      double sum = 0;
      for (std::size_t i = from; i < from + Track::rate / 2; ++i)
        sum += frames[i].left * frames[i].left;
      return std::sqrt(sum);
    };
    EXPECT_GT(energy(0), 0.2 * energy(Track::rate * 30)) << path;
    EXPECT_GT(energy(frames.size() - Track::rate / 2), 0.2 * energy(Track::rate * 30)) << path;
  }
}
