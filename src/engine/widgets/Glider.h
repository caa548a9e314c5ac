#pragma once

namespace engine {

// The way of something that glides along a line and is held by springs at both ends. All pieces are solved
// exactly, so that it doesn't depend on the length of the frames.
struct Glider {
  static constexpr float slowest = 10;  // units a second; what is slower seems to stand

  float low, high;
  float logDeceleration;  // the logarithm of what is left of the speed after a second
  float pull;             // of the springs; 0: hard ends
  float position, speed;

  void Step(float seconds);

private:
  // Both return the time that they took.
  float ComeBack(float seconds);
  float GlideOn(float edge, float seconds);
};

}  // namespace engine
