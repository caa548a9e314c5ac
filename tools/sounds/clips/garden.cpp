#include <random>

#include "sounds/Clips.h"
#include "sounds/Instrument.h"
#include "sounds/Mastering.h"

namespace {

// Makes the sound of a watering can: first a single drop, then many.
Track MakeWater()
{
  std::minstd_rand random(4);
  const auto share = [&random] { return std::uniform_real_distribution<float>(0, 1)(random); };
  Track track(3);
  Play(track, glass, {.pitch = PitchOf("E6"), .start = 0.05, .length = 0.05, .strength = 0.5f});
  for (double start = 0.5; start < 2.1; start += 0.035 + 0.05 * share()) {
    constexpr const char* drops[] = {"G5", "A5", "C6", "D6", "E6", "G6", "A6"};
    const float pitch = PitchOf(drops[int(6.99f * share())]);
    Play(track, share() < 0.6f ? glass : woodblock,
         {.pitch = pitch,
          .start = start,
          .length = 0.03,
          .strength = 0.12f + 0.2f * share(),
          .side = 1.2f * share() - 0.6f});
  }
  return FinishClip(std::move(track), 0.1f);
}

Track PlayUp(const Instrument& stroke, const std::vector<const char*>& notes, double step, float roomShare)
{
  Track track(3);
  double start = 0;
  float side = -0.4f;
  for (const char* const name : notes) {
    const float pitch = PitchOf(name);
    Play(track, stroke, {.pitch = pitch, .start = start, .length = 0.3, .strength = 0.6f, .side = side});
    Play(track, glass,
         {.pitch = pitch + 12, .start = start + step / 2, .length = 0.6, .strength = 0.16f, .side = -side});
    start += step;
    side += 0.8f / float(notes.size());
  }
  return FinishClip(std::move(track), roomShare);
}

// Makes the sound of a plant that grows, leaf by leaf.
Track MakeGrowing()
{
  return PlayUp(marimba, {"C4", "E4", "G4", "A4", "C5", "E5", "G5"}, 0.11, 0.12f);
}

// Makes the sound that is played when a flower has bloomed and the season's progress bar advances.
Track MakeLevel()
{
  return PlayUp(musicBox, {"F4", "A4", "C5", "F5", "A5"}, 0.1, 0.15f);
}

// Makes the sound that is played while a flower is shown large and then flies away.
Track MakeBloom()
{
  return PlayUp(musicBox, {"C5", "G5", "E5", "C6", "G5", "E6", "C6", "G6"}, 0.14, 0.2f);
}

}  // namespace

const std::map<std::string, Track (*)()> clips{{"harvest_plant_water", MakeWater},
                                               {"harvest_plant_grow", MakeGrowing},
                                               {"harvest_levelup", MakeLevel},
                                               {"harvest_flower_show", MakeBloom}};
