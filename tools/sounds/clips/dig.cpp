/*
 * Builds the sounds of digging and of an award from a few short notes each. Every function fills
 * its own track and passes it to FinishClip, which adds the room and sets the loudness, so the
 * strengths here matter only relative to each other.
 */
#include "sounds/Clips.h"
#include "sounds/Instrument.h"
#include "sounds/Mastering.h"

namespace {

// Makes the sound of a hammer hitting a block, and of the block falling apart. Players hear it a hundred
// times, so there are four slightly different variants.
Track Break(const Instrument& stroke, const Instrument& pieces, float pitch, int variant)
{
  // One row per variant, in semitones. The first number also shifts the stroke, all four shift the
  // pieces.
  constexpr float turns[4][4] = {{0, 5, 2, 7}, {2, 0, 7, 3}, {-2, 7, 3, 0}, {1, 3, 8, 5}};
  constexpr double hit = 0.17, apart = 0.46;
  Track track(1.1);
  Play(track, stroke, {.pitch = pitch + turns[variant][0], .start = hit, .length = 0.05});
  double start = apart;
  float side = -0.5f;
  for (const float turn : turns[variant]) {
    Play(track, pieces,
         {.pitch = pitch + 12 + turn, .start = start, .length = 0.04, .strength = 0.3f, .side = side});
    // Later variants fall apart more slowly: the pieces of variant 0 follow each other after 0.045
    // seconds, those of variant 3 after 0.075.
    start += 0.045 + 0.01 * variant;
    side += 0.33f;
  }
  return FinishClip(std::move(track), 0.04f);
}

// The variant is a template parameter because the map holds pointers to functions without
// parameters.
template <int variant>
Track BreakSand()
{
  return Break(woodblock, woodblock, PitchOf("A3"), variant);
}
template <int variant>
Track BreakEarth()
{
  return Break(marimba, woodblock, PitchOf("D3"), variant);
}

// Makes the sound for rewards of events, such as treasures, presents and won cards.
Track MakeAward()
{
  Track track(2.4);
  double start = 0;
  for (const char* const name : {"G4", "B4", "D5", "G5"}) {
    Play(track, marimba, {.pitch = PitchOf(name), .start = start, .length = 0.4, .strength = 0.7f});
    start += 0.09;
  }
  // After the loop, start is 0.36, so the glass enters one step after the last marimba note.
  Play(track, glass, {.pitch = PitchOf("B5"), .start = start, .length = 1.2, .strength = 0.5f, .side = 0.3f});
  Play(track, glass,
       {.pitch = PitchOf("D6"), .start = start + 0.12, .length = 1.2, .strength = 0.4f, .side = -0.3f});
  return FinishClip(std::move(track), 0.15f);
}

}  // namespace

// The extern declaration in Clips.h makes this constant visible to other source files. It holds
// only pointers, so no sound is made until one of them is called.
const std::map<std::string, Track (*)()> clips{{"UI_DigActivity_Xmas_Grass_Crack_1", BreakSand<0>},
                                               {"UI_DigActivity_Xmas_Grass_Crack_2", BreakSand<1>},
                                               {"UI_DigActivity_Xmas_Grass_Crack_3", BreakSand<2>},
                                               {"UI_DigActivity_Xmas_Grass_Crack_4", BreakSand<3>},
                                               {"harvest_digging_1", BreakEarth<0>},
                                               {"harvest_digging_2", BreakEarth<1>},
                                               {"harvest_digging_3", BreakEarth<2>},
                                               {"harvest_digging_4", BreakEarth<3>},
                                               {"harvest_award", MakeAward}};
