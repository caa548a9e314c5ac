#pragma once

#include "engine/animation/SkeletonRenderer.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Plays rings around the number of a room for a moment. The rings move with the picture.
class NumberHintEffect : public Component {
public:
  void Play(Vec2 place, float size);  // position and scale of the number
  void Stop() { GetObject().SetActive(false); }
  bool IsPlaying() const { return GetObject().IsActive(); }

private:
  Ref<SceneObject> m_anim;
  Ref<SkeletonRenderer> m_rings;
  // smallest world scale of the rings, so that they are visible at a small zoom; -1: no limit
  float m_minGlobalScale = -1;
  bool m_isSubscribed = false;

  REFLECT_FIELDS(NumberHintEffect, m_anim, m_rings, m_minGlobalScale)
};

}  // namespace vessa
