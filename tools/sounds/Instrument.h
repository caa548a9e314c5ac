#pragma once

#include <vector>

#include "Track.h"

// A sound is a sum of tones that ring out. Wood, glass and strings differ in how high these tones lie, how
// loud they are and how long they ring.
struct Instrument {
  struct Tone {
    float ratio;  // of its frequency to the note's
    float level;
    float ring;  // seconds until it has fallen by 60 dB, for the note A4; lower notes ring longer
  };
  std::vector<Tone> tones;
  float attack = 0.002f;  // both in seconds
  float release = 0.2f;
  float chorus = 0;  // how far two copies, one to each side, are out of tune, in cents
  float knock = 0;   // the noise of the stroke
};

extern const Instrument woodblock, marimba, glass, musicBox, feltPiano, softBass, pad;

struct Note {
  float pitch = 69;  // in half tones; 69 is A4, 440 Hz
  double start = 0, length = 1;
  float strength = 1;
  float side = 0;  // -1 is left, 1 right
};

void Play(Track& track, const Instrument& instrument, const Note& note);

// "C4", "F#3" or "Bb5" in half tones. Throws std::runtime_error if it is no note.
float PitchOf(const std::string& name);
