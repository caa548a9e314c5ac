/*
 * Splits a time step into phases, each with a closed formula: gliding with decaying speed between
 * the ends, and a spring beyond them. Step() repeats until the time is used up or the content
 * rests within the ends.
 */
#include "engine/widgets/Glider.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {

static constexpr float never = std::numeric_limits<float>::max();

void Glider::Step(float seconds)
{
  while (seconds > 0 && (speed != 0 || position < low || position > high)) {
    const float edge = speed < 0 ? low : high;
    const bool isOutside = position < low || position > high || (position == edge && speed != 0);
    seconds -= isOutside ? ComeBack(seconds) : GlideOn(edge, seconds);
  }
}

float Glider::ComeBack(float seconds)
{
  const float edge = position <= low ? low : high;
  const float beyond = position - edge;
  const float impulse = speed + pull * beyond;
  // The spring is critically damped, so it crosses the edge at most once. With pull 10, 100 units
  // beyond and speed -1500, the impulse is -500 and the edge is reached after 0.2 seconds.
  const float timeToEdge = impulse * beyond < 0 ? -beyond / impulse : never;
  const float time = std::min(seconds, timeToEdge);
  const float left = std::exp(-pull * time);
  speed = (speed - pull * impulse * time) * left;
  position = time == timeToEdge ? edge : edge + (beyond + impulse * time) * left;
  if (pull == 0 || (std::abs(position - edge) < 0.5f && std::abs(speed) < 2 * slowest)) {
    position = edge;
    speed = 0;
  }
  return time;
}

float Glider::GlideOn(float edge, float seconds)
{
  if (std::abs(speed) <= slowest) {
    speed = 0;
    return seconds;
  }
  const float timeToRest = std::log(slowest / std::abs(speed)) / logDeceleration;
  // Share of the speed left at the edge; 0 or less means that the content stops earlier. With
  // logDeceleration -2 and speed 1000 it glides 500 units at most, so an edge 600 away gives -0.2.
  const float leftAtEdge = 1 + logDeceleration * (edge - position) / speed;
  const float timeToEdge = leftAtEdge > 0 ? std::log(leftAtEdge) / logDeceleration : never;
  const float time = std::min({seconds, timeToRest, timeToEdge});
  const float left = std::exp(logDeceleration * time);
  position = time == timeToEdge ? edge : position + speed * (left - 1) / logDeceleration;
  speed = time == timeToRest ? 0 : speed * left;
  return time;
}

}  // namespace engine
