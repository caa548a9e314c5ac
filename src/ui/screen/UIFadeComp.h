#pragma once

#include "engine/scene/Group.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"
#include "ui/screen/TweenSequenceMap.h"

namespace vessa {

// Fades everything below its object by one value, which is that of the object's group.
class UIFadeComp : public Component {
public:
  void SetAlpha(float alpha) { GetAlphaGroup().SetAlpha(std::clamp(alpha, 0.0f, 1.0f)); }
  float GetAlpha() const { return GetAlphaGroup().GetAlpha(); }
  Group& GetAlphaGroup() const { return GetObject().GetOrAdd<Group>(); }
  TweenSequenceMap& GetSequenceMap() { return m_sequenceMap; }  // they end when this is switched off

  void OnDisabled() override { m_sequenceMap.Clear(); }

private:
  TweenSequenceMap m_sequenceMap;

  REFLECT_FIELDS(UIFadeComp)
};

}  // namespace vessa
