#include <random>

#include "sounds/Clips.h"
#include "sounds/Instrument.h"
#include "sounds/Mastering.h"

namespace {

// Makes the sound for a completely painted colour: three rising notes of glass and wood.
Track MakeColourDone()
{
  Track track(2);
  double start = 0;
  for (const char* name : {"G5", "C6", "E6"}) {
    Play(track, glass, {.pitch = PitchOf(name), .start = start, .strength = 0.8f});
    Play(track, marimba, {.pitch = PitchOf(name) - 12, .start = start, .strength = 0.6f});
    start += 0.085;
  }
  return FinishClip(std::move(track), 0.12f);
}

// Makes the sound for a finished picture: a broad rising chord with bright glass notes.
Track MakePictureDone()
{
  Track track(4.5);
  double start = 0;
  for (const char* name : {"C4", "G4", "C5", "E5", "G5", "B5", "D6", "G6"}) {
    Play(track, feltPiano, {.pitch = PitchOf(name) - 12, .start = start, .length = 3, .strength = 0.8f});
    Play(track, glass, {.pitch = PitchOf(name), .start = start, .length = 2.5, .strength = 0.5f});
    start += 0.1;
  }
  std::minstd_rand random(12);
  const float high[] = {PitchOf("G6"), PitchOf("B6"), PitchOf("D7"), PitchOf("E7"), PitchOf("G7")};
  for (int i = 0; i < 12; ++i) {
    const float fading = 1 - i / 14.0f;
    Play(track, musicBox,
         {.pitch = high[random() % 5],
          .start = start,
          .strength = 0.22f * fading,
          .side = i % 2 ? 0.6f : -0.6f});
    start += 0.07 + random() % 60 * 0.001;
  }
  return FinishClip(std::move(track), 0.2f);
}

// Makes the sound of paint that flies to a room: glittering notes that rise for 0.7 seconds. The bucket tool
// plays many copies at once, so the sound is quieter than others.
Track MakeWandFlight()
{
  Track track(2);
  std::minstd_rand random(5);
  const int steps[] = {0, 2, 4, 7, 9};  // a pentatonic scale, in which all notes sound well together
  for (int i = 0; i < 16; ++i) {
    const int step = i * 2 / 3 + int(random() % 3);
    const float pitch = PitchOf("C5") + steps[step % 5] + 12 * (step / 5);
    Play(track, musicBox,
         {.pitch = pitch,
          .start = i * 0.045,
          .length = 0.15,
          .strength = 0.25f + i * 0.02f,
          .side = i / 10.0f - 0.8f});
  }
  track = FinishClip(std::move(track), 0.15f);
  track.Scale(0.5f);
  return track;
}

}  // namespace

const std::map<std::string, Track (*)()> clips{
    {"finish", MakeColourDone}, {"UI_Complete_Pic", MakePictureDone}, {"UI_Wand_Fly_01", MakeWandFlight}};
