#pragma once

#include <vector>

#include "engine/app/Application.h"

namespace engine {

// Plays the game at random for tests: touches, drags, pinches, turns the wheel, goes back, pauses and lets
// midnight pass, often several at once. Uses Random, so a run with the same seed repeats itself.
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
  struct Finger {
    int id;
    Vec2 from, to;
    int frames;
    int frame = 0;
  };
  void Begin();
  void Press(Vec2 from, Vec2 to, int frames);
  void MoveFingers();

  Application& m_app;
  Weights m_weights;
  std::vector<Finger> m_fingers;
  int m_nextId = 1;
};

}  // namespace engine
