#include "sounds/Clips.h"
#include "sounds/Instrument.h"
#include "sounds/Mastering.h"

namespace {

// Makes the sound of five eggs that softly touch each other in straw.
Track LayEggs()
{
  Track track(1.6);
  double start = 0.05;
  float side = -0.4f;
  for (const char* const name : {"A4", "C5", "B4", "E5", "D5"}) {
    Play(track, woodblock,
         {.pitch = PitchOf(name), .start = start, .length = 0.04, .strength = 0.45f, .side = side});
    Play(track, marimba,
         {.pitch = PitchOf(name), .start = start, .length = 0.12, .strength = 0.25f, .side = side});
    start += 0.13;
    side += 0.2f;
  }
  return FinishClip(std::move(track), 0.08f);
}

// Makes the sound that is played when all players together have reached a new level.
Track ReachLevel()
{
  Track track(2.6);
  double start = 0;
  for (const char* const name : {"D4", "F#4", "A4", "D5"}) {
    Play(track, marimba, {.pitch = PitchOf(name), .start = start, .length = 0.4, .strength = 0.7f});
    start += 0.11;
  }
  Play(track, glass,
       {.pitch = PitchOf("F#5"), .start = start, .length = 1.3, .strength = 0.5f, .side = -0.3f});
  Play(track, glass,
       {.pitch = PitchOf("A5"), .start = start + 0.1, .length = 1.3, .strength = 0.4f, .side = 0.3f});
  return FinishClip(std::move(track), 0.15f);
}

}  // namespace

const std::map<std::string, Track (*)()> clips{{"Easter_submit", LayEggs},
                                               {"Easter_challenge_completed", ReachLevel}};
