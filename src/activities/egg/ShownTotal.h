#pragma once

#include <vector>

namespace vessa {

// A displayed total that counts up to the true total. A whole level takes half a second, followed by a pause
// at its target. The displayed total never decreases.
class ShownTotal {
public:
  void Start(int shown, std::vector<int> targets);
  void SetGoal(int goal);
  void Move(float seconds);
  bool IsMoving() const { return m_shown < m_goal; }
  int Get() const { return int(m_shown); }

private:
  std::vector<int> m_targets;  // targets of the levels in ascending order
  double m_shown = 0;
  int m_goal = 0;
  double m_rest = 0;
};

}  // namespace vessa
