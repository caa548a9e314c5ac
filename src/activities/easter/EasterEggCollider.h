#pragma once

#include <vector>

#include "engine/scene/Graphic.h"
#include "framework/Engine.h"

namespace vessa {

// Touches hit the graphic beside it only within an outline.
class EasterEggCollider : public Component, public TouchFilter {
public:
  void SetOutline(std::vector<Vec2> outline)
  {
    m_outline = std::move(outline);
  }  // around the object's middle
  bool TakesTouch(Vec2 screenPoint) override;

private:
  std::vector<Vec2> m_outline;  // empty: the whole rect

  REFLECT_FIELDS(EasterEggCollider)
};

}  // namespace vessa
