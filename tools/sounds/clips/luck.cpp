#include "sounds/Clips.h"
#include "sounds/Instrument.h"
#include "sounds/Mastering.h"

// Sounds of a die, of seed packets and of cards. Players hear the die and the packets a hundred times, so
// each of them has four slightly different variants.
namespace {

// Makes the sound of a wooden die that flies for half a second and then bounces three times, lower each time.
template <int variant>
Track ThrowDie()
{
  constexpr float turns[4][4] = {{0, 3, -2, 5}, {2, -1, 4, 0}, {-3, 2, 0, 4}, {1, 5, 2, -1}};
  constexpr double leaps[] = {0.5, 0.74, 0.86, 0.96};
  Track track(1.4);
  Play(track, woodblock,
       {.pitch = PitchOf("D4") + turns[variant][1], .start = 0.01, .length = 0.02, .strength = 0.2f});
  float strength = 0.9f, side = -0.2f;
  for (int i = 0; i < 4; ++i) {
    const float pitch = PitchOf("A3") + turns[variant][i];
    Play(track, woodblock,
         {.pitch = pitch, .start = leaps[i], .length = 0.05, .strength = strength, .side = side});
    Play(track, marimba,
         {.pitch = pitch - 5, .start = leaps[i], .length = 0.05, .strength = strength * 0.3f, .side = side});
    strength *= 0.55f;
    side += 0.12f;
  }
  return FinishClip(std::move(track), 0.05f);
}

// Makes the sound of a paper packet of seeds that turns over. Something rings inside.
template <int variant>
Track TurnPacket()
{
  constexpr float turns[4][2] = {{0, 7}, {2, 9}, {-2, 5}, {4, 12}};
  Track track(1.1);
  double start = 0;
  for (int i = 0; i < 5; ++i) {  // the rattling of the seeds
    Play(track, woodblock,
         {.pitch = PitchOf("E6") + turns[variant][i % 2] + float(i),
          .start = start,
          .length = 0.01,
          .strength = 0.12f + 0.03f * float(i),
          .side = -0.3f + 0.15f * float(i)});
    start += 0.022 + 0.003 * variant;
  }
  Play(track, musicBox,
       {.pitch = PitchOf("G5") + turns[variant][0], .start = 0.14, .length = 0.3, .strength = 0.5f});
  Play(track, musicBox,
       {.pitch = PitchOf("G5") + turns[variant][1],
        .start = 0.22,
        .length = 0.4,
        .strength = 0.4f,
        .side = 0.2f});
  return FinishClip(std::move(track), 0.08f);
}

// Makes the sound of a card of thick paper that turns over and shows its picture.
Track TurnCard()
{
  Track track(1.6);
  double start = 0;
  float strength = 0.1f;
  for (const char* const name : {"C5", "E5", "G5", "B5"}) {
    Play(track, woodblock, {.pitch = PitchOf(name), .start = start, .length = 0.015, .strength = strength});
    start += 0.045;
    strength += 0.05f;
  }
  for (const char* const name : {"E5", "B5", "G#5"}) {
    Play(track, glass, {.pitch = PitchOf(name), .start = start, .length = 0.7, .strength = 0.45f});
    start += 0.09;
  }
  return FinishClip(std::move(track), 0.12f);
}

}  // namespace

const std::map<std::string, Track (*)()> clips{
    {"UI_Card_Turn", TurnCard},        {"harvest_dice_1", ThrowDie<0>},   {"harvest_dice_2", ThrowDie<1>},
    {"harvest_dice_3", ThrowDie<2>},   {"harvest_dice_4", ThrowDie<3>},   {"harvest_flip_1", TurnPacket<0>},
    {"harvest_flip_2", TurnPacket<1>}, {"harvest_flip_3", TurnPacket<2>}, {"harvest_flip_4", TurnPacket<3>}};
