#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Fades its object and everything below, including skeletons and particles, and can switch off touches there.
class Group : public Component {
public:
  void SetAlpha(float alpha) { m_alpha = alpha; }
  float GetAlpha() const { return m_alpha; }

  // Whether the objects of the group take touches. If false, whatever lies behind them gets the touches.
  bool m_takesTouches = true;
  // Whether the buttons of the group react. If false, they still keep touches from what lies behind them.
  bool m_interactable = true;
  bool m_ignoresParents = false;  // whether the groups of parent objects have no effect on this group

private:
  float m_alpha = 1;

  REFLECT_FIELDS(Group, m_alpha, m_takesTouches, m_interactable, m_ignoresParents)
};

}  // namespace engine
