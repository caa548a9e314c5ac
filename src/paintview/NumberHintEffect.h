#pragma once

#include "engine/animation/SkeletonRenderer.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Rings around a number, for a moment. It stands among the numbers and so moves with the picture.
class NumberHintEffect : public Component {
public:
  void Play(Vec2 place, float size);  // of the number
  void Stop() { GetObject().SetActive(false); }
  bool IsPlaying() const { return GetObject().IsActive(); }

private:
  void OnEnd(const int&, const std::string&) { Stop(); }

  Ref<SceneObject> m_anim;
  Ref<SkeletonRenderer> m_rings;
  float m_minGlobalScale = -1;  // of the animation in the world, so that it is seen far out too; -1: any
  bool m_isSubscribed = false;

  REFLECT_FIELDS(NumberHintEffect, m_anim, m_rings, m_minGlobalScale)
};

}  // namespace vessa
