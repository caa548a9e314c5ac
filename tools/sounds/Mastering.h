#pragma once

#include "Track.h"

// What a room gives back of the track: fading by 60 dB in these seconds, from all sides.
Track Reverberate(const Track& track, double seconds);

// How loud it seems where it is loudest for so long, in dB, with the ear's weighting of broadcasting (ITU-R
// BS.1770).
float LoudestMoment(const Track& track, double seconds);

float Peak(const Track& track);

// Turns the loudest moment to this loudness. Throws std::runtime_error if the peaks get too high for it.
void SetLoudness(Track& track, double seconds, float loudness);

// A short sound as loud as all others, without silence at its end; a part of it comes back from a room.
Track FinishClip(Track track, float roomShare);
