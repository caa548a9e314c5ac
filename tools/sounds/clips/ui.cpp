/*
 * Mixes two short interface sounds from struck notes and lists them in the clips map, whose keys
 * are the names that make_sound accepts.
 */
#include "sounds/Clips.h"
#include "sounds/Instrument.h"
#include "sounds/Mastering.h"

namespace {

Track MakeButton()
{
  Track track(0.3);
  Play(track, woodblock, {.pitch = PitchOf("E5")});
  Play(track, marimba, {.pitch = PitchOf("E4"), .length = 0.03, .strength = 0.35f});
  return FinishClip(std::move(track), 0);
}

Track MakeTab()
{
  Track track(0.4);
  Play(track, woodblock, {.pitch = PitchOf("A4"), .strength = 0.8f, .side = -0.2f});
  // Starts 0.055 seconds after the first knock, higher and on the opposite side.
  Play(track, woodblock, {.pitch = PitchOf("D5"), .start = 0.055, .side = 0.2f});
  return FinishClip(std::move(track), 0);
}

}  // namespace

const std::map<std::string, Track (*)()> clips{{"btn_0813", MakeButton}, {"tab_0813", MakeTab}};
