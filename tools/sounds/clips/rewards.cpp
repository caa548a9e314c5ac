#include "sounds/Clips.h"
#include "sounds/Instrument.h"
#include "sounds/Mastering.h"

namespace {

// Makes the sound of a reward that starts to fly to its counter: four light, rising notes.
Track MakeFlight()
{
  Track track(1.5);
  double start = 0;
  for (const char* name : {"C5", "G5", "D6", "A6"}) {
    Play(track, musicBox,
         {.pitch = PitchOf(name), .start = start, .length = 0.2, .strength = 0.6f, .side = float(start)});
    start += 0.07;
  }
  return FinishClip(std::move(track), 0.12f);
}

// Makes the sound of a reward that arrives at its counter: glass notes with a short sparkle.
Track MakeArrival()
{
  Track track(1.5);
  Play(track, marimba, {.pitch = PitchOf("E5"), .strength = 0.6f});
  Play(track, glass, {.pitch = PitchOf("E6")});
  Play(track, musicBox, {.pitch = PitchOf("B6"), .start = 0.06, .strength = 0.35f});
  return FinishClip(std::move(track), 0.1f);
}

// Makes the sound of a gift box that opens, and of the reward that rises out of it.
Track MakeOpening()
{
  Track track(2.5);
  Play(track, woodblock, {.pitch = PitchOf("G4"), .strength = 0.7f});
  Play(track, marimba, {.pitch = PitchOf("C4"), .start = 0.02, .strength = 0.8f});
  double start = 0.12;
  for (const char* name : {"G5", "C6", "E6", "A6"}) {
    Play(track, glass, {.pitch = PitchOf(name), .start = start, .length = 1.5, .strength = 0.6f});
    start += 0.09;
  }
  return FinishClip(std::move(track), 0.18f);
}

}  // namespace

const std::map<std::string, Track (*)()> clips{{"UI_Booster_Hint_Fly", MakeFlight},
                                               {"UI_Booster_Hint_Receive_01", MakeArrival},
                                               {"UI_Gift_Open", MakeOpening}};
