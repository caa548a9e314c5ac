#pragma once

#include <span>
#include <string>
#include <vector>

// Where all voices sound together. A run with a window uses the machine's sound device. Any other has a
// silent one, which takes the samples of each frame's length and keeps them for tests.
namespace engine::Speaker {

constexpr int sampleRate = 48000;

// The function is called in each frame. While it returns false, the sound device is closed. Without a
// function the device is open whenever the game isn't paused.
void SetSwitch(bool (*isOn)());

struct Playing {
  std::string sound;  // its path
  float volume = 0;
  bool isLooping = false;

  bool operator==(const Playing&) const = default;
};
std::vector<Playing> WhatPlays();

// Of the last frame, left and right in turn, from -1 to 1. Only the silent device tells.
std::span<const float> LastSamples();

}  // namespace engine::Speaker
