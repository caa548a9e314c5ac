#include "activities/egg/ShownTotal.h"

#include <algorithm>

namespace vessa {

void ShownTotal::Start(int shown, std::vector<int> targets)
{
  m_targets = std::move(targets);
  m_shown = m_goal = shown;
  m_rest = 0;
}

void ShownTotal::SetGoal(int goal)
{
  m_goal = std::max(m_goal, goal);
}

void ShownTotal::Move(float seconds)
{
  constexpr double level = 0.5, pause = 0.5;
  for (double left = seconds; left > 0 && IsMoving();) {
    const double rest = std::min(m_rest, left);
    m_rest -= rest;
    left -= rest;
    const auto next = std::ranges::upper_bound(m_targets, Get());
    if (next == m_targets.end())
      m_shown = m_goal;  // Nothing on the screen changes above the last target, so the animation ends.
    if (left <= 0 || next == m_targets.end())
      return;
    const double start = next == m_targets.begin() ? 0 : *(next - 1), end = std::min(*next, m_goal);
    const double speed = (*next - start) / level, needed = (end - m_shown) / speed;
    m_shown = needed > left ? m_shown + speed * left : end;
    left -= needed;
    if (m_shown >= *next)
      m_rest = pause;
  }
}

}  // namespace vessa
