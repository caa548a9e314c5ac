/*
 * Turns wheel notches into two simulated touches that move like a pinch. Notches add up to a
 * distance still to cover, and each step covers part of it, from touch-down through movement and
 * rest to lifting. The step expects only real touches in the list, since any entry there ends the
 * pinch.
 */
#include "engine/input/WheelPinch.h"

#include <algorithm>
#include <cmath>

namespace engine {

static constexpr int leftId = -1002, rightId = -1001;
// Smallest and largest distance between the two simulated fingers, in logical pixels.
static constexpr float closest = 80, widest = 480;
static constexpr float pixelsPerNotch = 80;
static constexpr float speed = 15;          // rate at which the fingers approach their goal, per second
static constexpr float longestRest = 0.2f;  // seconds without movement after which the fingers are lifted

bool WheelPinch::IsOwn(const Touch& touch)
{
  return touch.id == leftId || touch.id == rightId;
}

void WheelPinch::Turn(Vec2 pointer, float notches)
{
  m_waiting += notches * pixelsPerNotch;
  if (!m_isDown)
    m_center = pointer;
}

void WheelPinch::Add(TouchPhase phase, float distance, std::vector<Touch>& touches)
{
  const float movement = phase == TouchPhase::Began ? 0 : distance - m_distance;
  m_distance = distance;
  for (const float side : {-0.5f, 0.5f}) {
    touches.push_back({.id = side < 0 ? leftId : rightId,
                       .phase = phase,
                       .position = m_center + Vec2(side * distance, 0),
                       .delta = {side * movement, 0}});
  }
}

void WheelPinch::Step(float seconds, std::vector<Touch>& touches)
{
  if (!m_isDown) {
    // Notches that arrive during a real touch are dropped below, so they cause no late zoom.
    m_isDown = m_waiting != 0 && touches.empty();
    if (m_isDown)
      Add(TouchPhase::Began, m_waiting > 0 ? closest : widest, touches);
    else
      m_waiting = 0;
    return;
  }
  if (std::abs(m_waiting) < 0.5f)
    m_waiting = 0;
  // For one notch at 60 steps per second, 80 * (1 - exp(-0.25)) is about 17.7: the fingers go from
  // 80 to 97.7, and 62.3 remain.
  const float distance =
      std::clamp(m_distance + m_waiting * (1 - std::exp(-speed * seconds)), closest, widest);
  const bool moves = distance != m_distance;
  m_waiting -= distance - m_distance;
  m_restTime = moves ? 0 : m_restTime + seconds;
  // At the end of the range nothing moves although some distance is waiting, so the fingers lift
  // and the next step puts them down again.
  m_isDown = touches.empty() && (moves || (m_waiting == 0 && m_restTime < longestRest));
  Add(!m_isDown ? TouchPhase::Ended : moves ? TouchPhase::Moved : TouchPhase::Stationary, distance, touches);
}

}  // namespace engine
