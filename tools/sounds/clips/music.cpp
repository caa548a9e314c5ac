/*
 * Composes looping background music from melodies and chords written as text. Read turns the text
 * into notes timed in beats, and a Player converts beats to seconds, varies each note a little and
 * mixes it into one looping track. Each piece plays its melody, broken chords, held chords and
 * bass bar by bar, then calls Finish once. All chance comes from the seeded generator of the
 * Player, so the same build makes the same music each time.
 */
#include <algorithm>
#include <random>
#include <sstream>

#include "sounds/Clips.h"
#include "sounds/Instrument.h"
#include "sounds/Mastering.h"

namespace {

// Reads notes from text: "A4/1.5 C5 -" is a note of one and a half beats, a note of one beat and a rest of
// one beat.
std::vector<Note> Read(const std::string& text)
{
  // In "A4/1.5 C5 -", A4 starts at beat 0, C5 at 1.5, and the rest only moves the time on to 3.5.
  // Extra spaces are skipped, so they can separate the bars in the text.
  std::vector<Note> notes;
  std::istringstream words(text);
  double beat = 0;
  for (std::string word; words >> word;) {
    const std::size_t slash = word.find('/');
    const double length = slash == word.npos ? 1 : std::stod(word.substr(slash + 1));
    if (word[0] != '-')
      notes.push_back({.pitch = PitchOf(word.substr(0, slash)), .start = beat, .length = length});
    beat += length;
  }
  return notes;
}

using Chord = std::vector<float>;  // pitches in semitones, the lowest first

// Uses only the pitches of the notes that Read returns; their times don't matter. The pieces below
// take the entries 0 to 3 of each chord, so each text needs at least four notes.
std::vector<Chord> ReadChords(const std::vector<const char*>& texts)
{
  std::vector<Chord> chords;
  for (const char* text : texts) {
    Chord& chord = chords.emplace_back();
    for (const Note& note : Read(text))
      chord.push_back(note.pitch);
  }
  return chords;
}

// Records a loop of bars with four beats. Times and loudness vary slightly, like those of a human player.
class Player {
public:
  // The length of the track is computed from m_beat, so m_beat must be declared before m_track. At
  // 66 beats per minute, 32 bars last 128 * 60 / 66, about 116 seconds.
  Player(double beatsPerMinute, int bars, unsigned seed)
      : m_beat(60 / beatsPerMinute), m_track(4 * bars * m_beat, true), m_random(seed)
  {
  }

  // Plays a note whose start and length are given in beats, counted from the start of the bar.
  void Play(const Instrument& instrument, int bar, Note note)
  {
    std::normal_distribution<double> late(0, 0.007);
    std::uniform_real_distribution<float> touch(0.88f, 1.08f);
    // A first note that comes early would start before 0, which can't be converted to a position
    // in the track. Notes that ring past the last bar need no care: the looping track continues
    // them at its start.
    note.start = std::max((4 * bar + note.start) * m_beat + late(m_random), 0.0);
    note.length *= m_beat;
    note.strength *= touch(m_random);
    ::Play(m_track, instrument, note);
  }

  void PlayChord(const Instrument& instrument, int bar, const Chord& chord, double beats, float strength)
  {
    for (std::size_t i = 0; i < chord.size(); ++i) {
      // Spreads the notes evenly from left to right: three notes get -0.6, 0 and 0.6. A single
      // note stays in the middle, which also avoids a division by zero.
      const float side = chord.size() > 1 ? 1.2f * i / (chord.size() - 1) - 0.6f : 0;
      Play(instrument, bar, {.pitch = chord[i], .length = beats, .strength = strength, .side = side});
    }
  }

  // Chance, Pick and Play draw from the same generator. Adding, removing or moving one call
  // therefore changes the timing, loudness and choices of all that follows in the piece.
  bool Chance(double share) { return std::bernoulli_distribution(share)(m_random); }
  int Pick(int count) { return std::uniform_int_distribution<int>(0, count - 1)(m_random); }

  Track Finish(float roomShare)
  {
    // The reverberation is complete before it is added, so the track doesn't feed back into
    // itself. Nothing is trimmed here, because a loop must keep its exact number of bars.
    m_track.Add(Reverberate(m_track, 2.8), roomShare);
    SetLoudness(m_track, 10, -18);
    // Empties the Player, so Finish must be its last call.
    return std::move(m_track);
  }

private:
  double m_beat;
  Track m_track;
  std::minstd_rand m_random;
};

// Makes "Morning": a piano with felt on its strings, in F major.
Track MakeMorning()
{
  const std::vector<Chord> verse =
      ReadChords({"F2 C3 A3 E4", "A2 E3 G3 C4", "Bb2 F3 A3 D4", "C3 G3 D4 E4", "D3 A3 C4 F4", "Bb2 F3 C4 D4",
                  "G2 D3 Bb3 F4", "C3 G3 Bb3 F4"});
  const std::vector<Chord> bridge =
      ReadChords({"Bb2 F3 A3 D4", "Bb2 E3 G3 C4", "A2 E3 G3 C4", "D3 A3 C4 F4", "G2 D3 Bb3 F4",
                  "C3 F3 Bb3 D4", "A2 E3 C4 F4", "Bb2 F3 G3 D4"});
  // Each melody lasts 32 beats, as long as the eight chords it is played over. Rests fill the
  // gaps, so a changed length shifts all later notes of the melody.
  const char* const first =
      "- A4 C5 E5  D5 C5/3  - A4 D5 F5  E5 D5 G4/2  - F4 A4 D5  C5/1.5 Bb4/0.5 F4/2  - G4 Bb4 D5  C5/4";
  const char* const second =
      "- A4 C5 E5  G5/1.5 E5/0.5 C5/2  - A4 D5 F5  E5 C5 D5/2  - F5 E5 C5  D5/1.5 C5/0.5 Bb4/2  A4 Bb4 D5 C5 "
      " G4/4";
  const char* const third = "F5/2 A5/2  G5/3 E5  E5/2 G5/2  F5/4  D5/2 F5/2  D5/2 G5/2  C5/2 E5/2  D5/2 C5/2";
  struct Part {
    const std::vector<Chord>& chords;
    const char* melody;
    const Instrument& voice;
  };
  const Part parts[] = {{verse, first, feltPiano},
                        {verse, second, feltPiano},
                        {bridge, third, glass},
                        {verse, first, feltPiano}};

  // Four parts of eight chords, one bar each, make the 32 bars.
  Player player(66, 32, 3);
  int bar = 0;
  for (const auto& [chords, melody, voice] : parts) {
    // The whole melody is placed from the first bar of the part, with starts up to beat 31. Only
    // the loop over the chords moves bar on.
    for (Note note : Read(melody)) {
      // Lets each note sound a little into the next, so that the melody flows.
      note.length += 0.6;
      // The part refers to the global instrument itself, so comparing addresses tells which one
      // plays.
      note.strength = &voice == &glass ? 0.34f : 0.8f;
      note.side = 0.15f;
      player.Play(voice, bar, note);
    }
    for (const Chord& chord : chords) {
      constexpr int order[] = {0, 1, 2, 3, 2, 1, 2, 3};
      for (int i = 0; i < 8; ++i) {
        // The first five notes of a bar are certain; each of the last three is left out in about
        // two of five cases.
        if (i < 5 || player.Chance(0.6))
          player.Play(feltPiano, bar,
                      {.pitch = chord[order[i]],
                       .start = i * 0.5,
                       .length = 2,
                       .strength = i ? 0.4f : 0.6f,
                       .side = -0.2f});
      }
      player.PlayChord(pad, bar, {chord[1], chord[2], chord[3]}, 4, 0.05f);
      player.Play(softBass, bar, {.pitch = chord[0], .length = 3.5, .strength = 0.2f});
      ++bar;
    }
  }
  return player.Finish(0.16f);
}

// Makes "Leaves": drops of wooden notes over long chords, in D major. Calm enough to play in the background.
Track MakeLeaves()
{
  const std::vector<Chord> chords = ReadChords(
      {"D3 A3 E4 F#4", "G2 D3 B3 F#4", "B2 F#3 A3 D4", "A2 E3 B3 D4", "F#2 D3 A3 E4", "G2 D3 A3 B3",
       "E3 B3 D4 F#4", "A2 E3 A3 D4", "G2 D3 B3 F#4", "G2 E3 A3 C#4", "F#2 C#3 A3 E4", "B2 F#3 A3 D4"});
  const float scale[] = {PitchOf("D4"), PitchOf("E4"), PitchOf("F#4"), PitchOf("A4"), PitchOf("B4"),
                         PitchOf("D5"), PitchOf("E5"), PitchOf("F#5"), PitchOf("A5")};

  // Twelve chords of two bars each fill the 24 bars.
  Player player(58, 24, 8);
  std::vector<int> figure;
  for (std::size_t i = 0; i < chords.size(); ++i) {
    const int bar = 2 * i;
    const Chord& chord = chords[i];
    player.PlayChord(pad, bar, {chord[1], chord[2], chord[3]}, 8, 0.06f);
    player.Play(softBass, bar, {.pitch = chord[0], .length = 7, .strength = 0.26f});

    // A figure of notes is played four times before the next one.
    if (i % 2 == 0) {
      figure.clear();
      // The figure walks along the scale by at most two places per step, between 0 and 7; -1 marks
      // a rest. Its first step is never a rest.
      for (int step = 0, place = player.Pick(5); step < 8; ++step) {
        figure.push_back(player.Chance(0.62) || step == 0 ? place : -1);
        place = std::clamp(place + player.Pick(5) - 2, 0, 7);
      }
    }
    // Two bars are 16 half beats, so a figure of eight steps is heard twice per chord, and twice
    // more with the next chord.
    for (int step = 0; step < 16; ++step) {
      // Leaving out about every tenth note keeps the repeats from being identical.
      if (const int place = figure[step % 8]; place >= 0 && player.Chance(0.9))
        player.Play(marimba, bar,
                    {.pitch = scale[place],
                     .start = step * 0.5,
                     .strength = step % 4 ? 0.4f : 0.55f,
                     .side = place / 6.0f - 0.6f});
    }
    // Beat 4.5 lies in the second bar of the chord. The glass picks from the upper five notes of
    // the scale, an octave higher: B5 to A6.
    for (const double start : {1.0, 4.5}) {
      if (player.Chance(0.75))
        player.Play(glass, bar,
                    {.pitch = scale[4 + player.Pick(5)] + 12,
                     .start = start,
                     .length = 3,
                     .strength = 0.2f,
                     .side = 0.4f});
    }
  }
  return player.Finish(0.3f);
}

// Melodies over the same chords, which are played note by note, the lowest first.
struct Tune {
  std::vector<Chord> chords;  // one chord per bar
  std::vector<const char*> melodies;
  // References, so the instruments must outlive the tune. The global ones used below do.
  const Instrument& voice;
  const Instrument& strings;
  double beatsPerMinute;
  unsigned seed;
};

// Plays the chords once per melody, so each melody should last four beats per chord. A longer one
// would run into the next, and the last one into the start of the loop.
Track PlayTune(const Tune& tune)
{
  const int bars = int(tune.chords.size());
  Player player(tune.beatsPerMinute, bars * int(tune.melodies.size()), tune.seed);
  int bar = 0;
  for (const char* const melody : tune.melodies) {
    for (Note note : Read(melody)) {
      note.length += 0.5;
      note.strength = 0.55f;
      note.side = 0.2f;
      player.Play(tune.voice, bar, note);
    }
    for (const Chord& chord : tune.chords) {
      for (int i = 0; i < 8; ++i) {
        // The notes on the beat always sound, those between only in 45 of 100 cases. Over a bar, i
        // % 4 climbs through the chord twice.
        if (i % 2 == 0 || player.Chance(0.45))
          player.Play(tune.strings, bar,
                      {.pitch = chord[std::size_t(i % 4)],
                       .start = i * 0.5,
                       .length = 1.5,
                       .strength = i ? 0.3f : 0.45f,
                       .side = -0.3f});
      }
      player.PlayChord(pad, bar, {chord[1], chord[2], chord[3]}, 4, 0.045f);
      player.Play(softBass, bar, {.pitch = chord[0], .length = 3, .strength = 0.2f});
      ++bar;
    }
  }
  return player.Finish(0.2f);
}

// Makes "Sand" for the digging game: a cheerful melody, as if humming at work, in G major.
Track MakeSand()
{
  // Eight chords under three melodies make 24 bars, about 76 seconds at this speed. Where a melody
  // is split into several literals, the space at the end of each keeps the notes apart.
  return PlayTune(
      {.chords = ReadChords({"G2 D3 B3 D4", "E3 B3 D4 G4", "C3 G3 B3 E4", "D3 A3 C4 F#4", "B2 F#3 A3 D4",
                             "E3 B3 D4 G4", "A2 E3 C4 G4", "D3 A3 C4 F#4"}),
       .melodies = {"B4 D5 - G5  F#5/1.5 E5/0.5 D5/2  - E5 G5 E5  D5/3 -  F#5 D5 - A4  B4/1.5 D5/0.5 "
                    "G5/2  - E5 C5 E5  D5/4",
                    "- D5 B4 G4  B4/2 D5/2  E5/1.5 D5/0.5 C5/2  - A4 D5/2  - D5 F#5 A5  G5/3 -  E5 C5 "
                    "A4 C5  A4/4",
                    "G5/2 D5/2  E5/3 -  C5/2 E5/2  F#5/4  D5/2 F#5/2  G5/3 -  E5/2 C5/2  D5/4"},
       .voice = marimba,
       .strings = feltPiano,
       .beatsPerMinute = 76,
       .seed = 5});
}

// Makes "Bed" for the digging game in the garden: a music box, in C major.
Track MakeBed()
{
  // Two melodies of eight bars make 64 beats, about 55 seconds.
  return PlayTune(
      {.chords = ReadChords({"C3 G3 B3 E4", "A2 E3 C4 G4", "F2 C3 A3 E4", "G2 D3 B3 D4", "E3 B3 D4 G4",
                             "A2 E3 C4 E4", "D3 A3 C4 F4", "G2 D3 A3 B3"}),
       .melodies = {"E5/2 G5/2  C6/3 B5  A5/2 E5/2  D5/4  G5/2 B5/2  C6/2 E5/2  F5 A5 C6 A5  G5/4",
                    "- C5 E5 G5  E5/3 -  - A4 C5 E5  D5/3 -  - B4 D5 G5  E5/3 -  - F5 D5 A4  B4/4"},
       .voice = musicBox,
       .strings = marimba,
       .beatsPerMinute = 70,
       .seed = 11});
}

// Makes "Cards" for the card game: a music box with a questioning melody, in A major.
Track MakeCards()
{
  // The 96 beats of the three melodies last exactly 72 seconds.
  return PlayTune(
      {.chords = ReadChords({"A2 E3 C#4 G#4", "F#2 C#3 A3 E4", "D3 A3 C#4 F#4", "E3 B3 D4 G#4",
                             "C#3 G#3 B3 E4", "F#2 C#3 A3 E4", "B2 F#3 A3 D4", "E3 B3 D4 G#4"}),
       .melodies = {"C#5 E5 - A5  G#5/1.5 E5/0.5 C#5/2  - D5 F#5 A5  G#5/3 -  E5/2 G#5/2  F#5 E5 C#5/2  "
                    "- D5 B4 F#5  E5/4",
                    "- E5 C#5 A4  E5/2 A5/2  F#5/1.5 E5/0.5 D5/2  B4/3 -  - G#4 B4 E5  C#5/4  D5 F#5 A5 "
                    "F#5  G#5/4",
                    "A5/2 E5/2  C#6/2 A5/2  F#5/3 A5  G#5/4  E5 G#5 B5 G#5  A5/2 E5/2  D5/2 F#5/2  E5/4"},
       .voice = musicBox,
       .strings = feltPiano,
       .beatsPerMinute = 80,
       .seed = 23});
}

// Makes "Greenhouse" for the garden: glass notes over a quiet piano, warm and slow, in F major.
Track MakeGreenhouse()
{
  // The slowest of the four tunes: its 96 beats take about 91 seconds.
  return PlayTune(
      {.chords = ReadChords({"F2 C3 A3 E4", "D3 A3 C4 F4", "Bb2 F3 A3 D4", "C3 G3 Bb3 E4", "A2 E3 G3 C4",
                             "D3 A3 C4 E4", "G2 D3 Bb3 F4", "C3 G3 Bb3 D4"}),
       .melodies = {"- A4 C5 E5  F5/3 -  D5/2 A4/2  G4/4  - C5 E5 G5  F5/2 E5/2  D5/3 Bb4  C5/4",
                    "C5/2 A5/2  F5/3 E5  D5/2 F5/2  E5/4  G5/2 E5/2  F5 E5 C5 A4  Bb4/2 D5/2  C5/4",
                    "- F4 A4 C5  A4/4  - F4 Bb4 D5  Bb4/4  - G4 C5 E5  C5/2 A4/2  - D5 Bb4 G4  G4/4"},
       .voice = glass,
       .strings = feltPiano,
       .beatsPerMinute = 63,
       .seed = 17});
}

}  // namespace

// Maps each name to the function that composes its loop. Composing starts only when the function
// is called.
const std::map<std::string, Track (*)()> clips{{"test_bgm_01", MakeMorning}, {"test_bgm_02", MakeLeaves},
                                               {"dig_music", MakeSand},      {"season_dig_music", MakeBed},
                                               {"flip_bgm", MakeCards},      {"bgm_harvest", MakeGreenhouse}};
