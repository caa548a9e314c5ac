#pragma once

#include "Track.h"

// Returns only the reverberation of the track in a room, in stereo. It fades by 60 dB in the given number of
// seconds.
Track Reverberate(const Track& track, double seconds);

// Returns the loudness of the loudest part of the given length, in dB. Frequencies are weighted as in ITU-R
// BS.1770, the standard of broadcasting.
float LoudestMoment(const Track& track, double seconds);

float Peak(const Track& track);

// Scales the track so that its loudest part of the given length has this loudness in dB. Throws
// std::runtime_error if the peaks would be cut off.
void SetLoudness(Track& track, double seconds, float loudness);

// Finishes a short sound: adds the given share of reverberation, sets the usual loudness of short sounds, and
// removes the silence at the end.
Track FinishClip(Track track, float roomShare);
