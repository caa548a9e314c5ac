#pragma once

#include "engine/scene/Group.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"
#include "ui/screen/TweenSequenceMap.h"

namespace vessa {

// Fades its object with everything below it, using the alpha of the object's Group.
class UIFadeComp : public Component {
public:
  void SetAlpha(float alpha) { GetAlphaGroup().SetAlpha(std::clamp(alpha, 0.0f, 1.0f)); }
  float GetAlpha() const { return GetAlphaGroup().GetAlpha(); }
  Group& GetAlphaGroup() const { return GetObject().GetOrAdd<Group>(); }
  // Returns the sequences that end when this component is disabled.
  TweenSequenceMap& GetSequenceMap() { return m_sequenceMap; }

  void OnDisabled() override { m_sequenceMap.Clear(); }

private:
  TweenSequenceMap m_sequenceMap;

  REFLECT_FIELDS(UIFadeComp)
};

}  // namespace vessa
