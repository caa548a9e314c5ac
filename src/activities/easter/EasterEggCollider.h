#pragma once

#include <vector>

#include "engine/scene/Graphic.h"
#include "framework/Engine.h"

namespace vessa {

// Limits the touch area of the graphic on the same object to an outline.
class EasterEggCollider : public Component, public TouchFilter {
public:
  // Sets the outline as points relative to the object's centre.
  void SetOutline(std::vector<Vec2> outline) { m_outline = std::move(outline); }
  bool TakesTouch(Vec2 screenPoint) override;

private:
  // outline relative to the object's centre; empty: touches hit the whole rectangle
  std::vector<Vec2> m_outline;

  REFLECT_FIELDS(EasterEggCollider)
};

}  // namespace vessa
