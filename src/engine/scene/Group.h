#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Fades everything below its object, including skeletons and particles, and can block touches there.
class Group : public Component {
public:
  void SetAlpha(float alpha) { m_alpha = alpha; }
  float GetAlpha() const { return m_alpha; }

  // false: the objects below the group get no touches; what lies behind them gets the touches instead
  bool m_takesTouches = true;
  // false: buttons below the group don't react, but still keep touches from what lies behind them
  bool m_interactable = true;
  bool m_ignoresParents = false;  // true: the groups of parent objects have no effect below this group

private:
  float m_alpha = 1;

  REFLECT_FIELDS(Group, m_alpha, m_takesTouches, m_interactable, m_ignoresParents)
};

}  // namespace engine
