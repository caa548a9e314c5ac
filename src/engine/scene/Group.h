#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Fades everything below its object, including skeletons and particles, and can block touches there.
class Group : public Component {
public:
  void SetAlpha(float alpha) { m_alpha = alpha; }
  float GetAlpha() const { return m_alpha; }

  bool m_takesTouches = true;  // false: touches go through everything below the group
  bool m_interactable = true;  // false: buttons below the group don't react, but still stop touches
  bool m_ignoresParents = false;

private:
  float m_alpha = 1;

  REFLECT_FIELDS(Group, m_alpha, m_takesTouches, m_interactable, m_ignoresParents)
};

}  // namespace engine
