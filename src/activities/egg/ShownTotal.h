#pragma once

#include <vector>

namespace vessa {

// A total that climbs a ladder before the player's eyes, until it is the true one: half a second for a whole
// level, and a rest at each that it reaches. It never sinks.
class ShownTotal {
public:
  void Start(int shown, std::vector<int> targets);
  void SetGoal(int goal);
  void Move(float seconds);
  bool IsMoving() const { return m_shown < m_goal; }
  int Get() const { return int(m_shown); }

private:
  std::vector<int> m_targets;  // rising
  double m_shown = 0;
  int m_goal = 0;
  double m_rest = 0;
};

}  // namespace vessa
