/*
 * Synthesizes notes by adding up fading sine waves and mixing them into a track. Play turns a note
 * into sample positions, a loudness curve and a frequency, then adds each tone of the instrument
 * and, if it has one, a short burst of noise. The instruments are constant data, so new sounds
 * need only new tables. Samples are added to what the track already holds, so notes may overlap
 * and come in any order.
 */
#include "Instrument.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>
#include <stdexcept>

namespace {

// As the ring of a tone, this means that it hardly fades by itself. Only the release ends it.
constexpr float never = 1e6;

// Returns the tones of a piano string: multiples of its frequency, each slightly too high, as in a real
// piano. The felt of the hammer softens the high tones.
std::vector<Instrument::Tone> MakeString()
{
  std::vector<Instrument::Tone> tones;
  for (int i = 1; i <= 9; ++i) {
    // The ninth tone, for example, gets the ratio 9 * sqrt(1.0324), about 9.14 instead of 9.
    const float stretch = std::sqrt(1 + 0.0004f * i * i);
    const float hammer = std::abs(std::sin(std::numbers::pi_v<float> * i / 7.3f));
    tones.push_back({i * stretch, 1.15f * hammer * std::exp(-0.62f * i), 4.2f / (1 + 0.45f * i)});
  }
  return tones;
}

// Returns one loudness factor per sample: a rise along half a cosine, then 1, then a fall of the
// same form. The fall is multiplied in, so a note that ends during its attack falls from the level
// it has reached. Attack and release last at least one sample, which avoids a division by zero.
std::vector<float> MakeShape(const Instrument& instrument, double length, std::size_t count)
{
  std::vector<float> shape(count, 1);
  const int attack = std::max<int>(instrument.attack * Track::rate, 1);
  const std::size_t held = length * Track::rate;
  const int release = std::max<int>(instrument.release * Track::rate, 1);
  const auto rise = [](float share) { return 0.5f - 0.5f * std::cos(std::numbers::pi_v<float> * share); };
  for (std::size_t i = 0; i < count; ++i) {
    if (i < std::size_t(attack))
      shape[i] = rise(float(i) / attack);
    if (i > held)
      shape[i] *= rise(std::max(0.0f, 1 - float(i - held) / release));
  }
  return shape;
}

void AddTone(Track& track, std::size_t start, const std::vector<float>& shape, double frequency, float ring,
             float left, float right)
{
  // Instead of calling a sine for each sample, the loop rotates the point (x, y) by one step and
  // shrinks it a little. Its y is the fading sine wave, which starts at 0 and so begins without a
  // click.
  const double step = 2 * std::numbers::pi * frequency / Track::rate;
  // After ring seconds the factors multiply to 10^-3, which is -60 dB. The tone is cut at 1.2
  // times that, at -72 dB.
  const double fall = std::pow(10, -3 / (ring * Track::rate));
  const double turnX = std::cos(step) * fall, turnY = std::sin(step) * fall;
  const std::size_t count = std::min<std::size_t>(shape.size(), ring * 1.2 * Track::rate);
  double x = 1, y = 0;
  for (std::size_t i = 0; i < count; ++i) {
    const float value = y * shape[i];
    track.Add(start + i, value * left, value * right);
    const double turned = x * turnX - y * turnY;
    y = x * turnY + y * turnX;
    x = turned;
  }
}

void AddKnock(Track& track, std::size_t start, float level, float left, float right)
{
  // Seeding with the position makes each run produce the same noise, while knocks at different
  // times differ.
  std::minstd_rand random(start + 1);
  std::uniform_real_distribution<float> noise(-1, 1);
  float dull = 0, duller = 0;
  for (int i = 0; i < Track::rate / 25; ++i) {
    // Two low-pass filters in a row take the sharpness out of the noise.
    dull += 0.12f * (noise(random) - dull);
    duller += 0.12f * (dull - duller);
    const float value = level * duller * std::exp(-i / 260.0f) * std::min(i / 48.0f, 1.0f);
    track.Add(start + i, value * left, value * right);
  }
}

}  // namespace

const Instrument woodblock{
    .tones = {{1, 1, 0.11f}, {2.57f, 0.35f, 0.06f}, {4.3f, 0.12f, 0.03f}}, .attack = 0.0012f, .knock = 1.2f};
const Instrument marimba{
    .tones = {{1, 1, 0.75f}, {3.93f, 0.16f, 0.2f}, {9.4f, 0.035f, 0.06f}}, .attack = 0.003f, .knock = 0.5f};
const Instrument glass{
    .tones = {{1, 1, 1.9f}, {2.003f, 0.16f, 1.1f}, {3.01f, 0.07f, 0.6f}, {5.43f, 0.045f, 0.22f}},
    .attack = 0.004f,
    .release = 0.6f,
    .chorus = 1.6f};
const Instrument musicBox{
    .tones = {{1, 1, 1.3f}, {2, 0.1f, 0.7f}, {4.02f, 0.09f, 0.3f}, {6.3f, 0.04f, 0.12f}},
    .attack = 0.002f,
    .release = 0.5f,
    .knock = 0.15f};
const Instrument feltPiano{
    .tones = MakeString(), .attack = 0.006f, .release = 0.35f, .chorus = 0.7f, .knock = 0.35f};
const Instrument softBass{
    .tones = {{1, 1, 5}, {2, 0.22f, 2.5f}, {3, 0.05f, 1.2f}}, .attack = 0.03f, .release = 0.4f};
const Instrument pad{.tones = {{1, 1, never}, {2, 0.3f, never}, {3, 0.14f, never}, {4, 0.05f, never}},
                     .attack = 1.6f,
                     .release = 2.4f,
                     .chorus = 5};

void Play(Track& track, const Instrument& instrument, const Note& note)
{
  const std::size_t start = note.start * Track::rate;
  const std::size_t count = (note.length + instrument.release) * Track::rate;
  const std::vector<float> shape = MakeShape(instrument, note.length, count);
  // An octave is 12 semitones: pitch 81 gives 880 Hz, and its tones ring 0.71 times as long as
  // those of A4.
  const double frequency = 440 * std::exp2((note.pitch - 69) / 12);
  const float ringing = std::sqrt(440 / frequency);

  const std::vector<float> copies = instrument.chorus > 0 ? std::vector<float>{-1, 1} : std::vector<float>{0};
  for (const float copy : copies) {
    const float side = std::clamp(note.side + copy * 0.5f, -1.0f, 1.0f);
    // Maps the sides -1 to 1 to angles from 0 to a quarter turn. The squares of cosine and sine
    // add up to 1, so a note keeps its power wherever it is placed.
    const float angle = (side + 1) * std::numbers::pi_v<float> / 4;
    const float level = note.strength / copies.size();
    const float left = level * std::cos(angle), right = level * std::sin(angle);
    for (const auto& [ratio, toneLevel, ring] : instrument.tones) {
      const double tone = frequency * ratio * std::exp2(copy * instrument.chorus / 1200);
      // Notes that are struck harder sound brighter.
      const float share = toneLevel * std::pow(note.strength, 0.25f * (ratio - 1));
      // Tones above half the sample rate, 24,000 Hz, would come back as wrong lower ones.
      if (tone < 15000)
        AddTone(track, start, shape, tone, ring * ringing, left * share, right * share);
    }
    if (instrument.knock > 0)
      AddKnock(track, start, instrument.knock, left, right);
  }
}

float PitchOf(const std::string& name)
{
  // The index of a letter is its distance from C in semitones; the spaces stand for the black
  // keys. "Bb5" gives 12 * 6 + 11 - 1 = 82.
  static const std::string letters = "C D EF G A B";
  const std::size_t letter = name.empty() ? letters.npos : letters.find(name[0]);
  const std::size_t digit = name.find_first_of("0123456789");
  if (letter == letters.npos || name[0] == ' ' || digit == name.npos)
    throw std::runtime_error("'" + name + "' is no note");
  const int shift = std::count(name.begin(), name.end(), '#') - std::count(name.begin() + 1, name.end(), 'b');
  return 12 * (name[digit] - '0' + 1) + int(letter) + shift;
}
