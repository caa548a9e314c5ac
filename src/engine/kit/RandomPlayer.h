#pragma once

#include "engine/Application.h"

namespace engine {

// Touches, drags, pinches, turns the wheel, goes back, pauses and lets midnight pass, by chance. Seeded
// through Random, so a run repeats itself.
class RandomPlayer {
public:
  struct Weights {
    int touch = 10, drag = 5, pinch = 2, wheel = 1, back = 1, pause = 1, midnight = 0;
  };
  explicit RandomPlayer(Application& app) : RandomPlayer(app, Weights()) {}
  RandomPlayer(Application& app, const Weights& weights) : m_app(app), m_weights(weights) {}

  void Play(int frames);
  void LiftAll();

private:
  Application& m_app;
  Weights m_weights;
};

}  // namespace engine
