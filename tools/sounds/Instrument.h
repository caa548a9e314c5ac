#pragma once

#include <vector>

#include "Track.h"

// Describes how an instrument sounds. A note is a sum of tones that fade out; wood, glass and strings differ
// in the frequency, the loudness and the length of these tones.
struct Instrument {
  struct Tone {
    float ratio;  // frequency of the tone divided by that of the note
    float level;
    float ring;  // seconds until the tone has faded by 60 dB, for the note A4; lower notes fade more slowly
  };
  std::vector<Tone> tones;
  float attack = 0.002f;  // seconds until a note reaches its full loudness
  // seconds that a note needs to fade out after its end
  float release = 0.2f;
  // Detuning in cents. Above 0, two copies replace each note: a lower one on the left and a higher one on the
  // right.
  float chorus = 0;
  float knock = 0;  // loudness of the noise when the instrument is struck
};

extern const Instrument woodblock, marimba, glass, musicBox, feltPiano, softBass, pad;

// A note to play. Its start and length are in seconds.
struct Note {
  float pitch = 69;  // in semitones; 69 is A4 (440 Hz)
  double start = 0, length = 1;
  float strength = 1;
  float side = 0;  // stereo position from -1 (left) to 1 (right)
};

void Play(Track& track, const Instrument& instrument, const Note& note);

// Converts a name such as "C4", "F#3" or "Bb5" to semitones. Throws std::runtime_error if the name isn't a
// note.
float PitchOf(const std::string& name);
