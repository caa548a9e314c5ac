#pragma once

namespace engine {

// Movement of scrolled content that glides along a line and is pulled back by springs beyond both ends. Uses
// exact formulas, so the result doesn't depend on the length of the frames.
struct Glider {
  static constexpr float slowest = 10;  // units per second; slower movement counts as rest

  float low, high;
  float logDeceleration;  // natural logarithm of the share of speed that is left after a second
  float pull;             // strength of the springs; 0 for hard ends
  float position, speed;

  void Step(float seconds);

private:
  // ComeBack() moves content that lies beyond an end, GlideOn() moves content between the ends, up to "edge".
  // Both return how many seconds they have used.
  float ComeBack(float seconds);
  float GlideOn(float edge, float seconds);
};

}  // namespace engine
