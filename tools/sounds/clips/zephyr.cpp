#include "sounds/Clips.h"
#include "sounds/Instrument.h"
#include "sounds/Mastering.h"

namespace {

// Makes the sound of glass chimes in a breath of wind.
Track MakeWindChimes()
{
  Track track(3);
  double start = 0;
  float side = -0.6f;
  for (const char* name : {"E6", "B5", "G6", "D6", "A6"}) {
    Play(track, glass, {.pitch = PitchOf(name), .start = start, .strength = 0.6f, .side = side});
    start += 0.11;
    side += 0.3f;
  }
  return FinishClip(std::move(track), 0.2f);
}

}  // namespace

const std::map<std::string, Track (*)()> clips{{"windChimes", MakeWindChimes}};
