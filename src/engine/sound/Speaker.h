#pragma once

#include <span>
#include <string>
#include <vector>

// Mixes all sounds that are playing. A run with a window plays them on the machine's sound device. Without a
// device, the samples of each frame are computed and kept for tests.
namespace engine::Speaker {

constexpr int sampleRate = 48000;

// Runs with a window call the function in each frame. While it returns false, the sound device is closed.
// Without a function the device is open whenever the game isn't paused.
void SetSwitch(bool (*isOn)());

// A sound that is playing now.
struct Playing {
  std::string sound;  // path of the sound
  float volume = 0;
  bool isLooping = false;

  bool operator==(const Playing&) const = default;
};
std::vector<Playing> WhatPlays();

// Samples of the last frame, left and right in turn, from -1 to 1. Only updated while there is no sound
// device.
std::span<const float> LastSamples();

}  // namespace engine::Speaker
