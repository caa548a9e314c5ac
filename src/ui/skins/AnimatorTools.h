#pragma once

#include "engine/animation/StatePlayer.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

// Small controls for the StatePlayer beside them.
namespace vessa {

class CAnimatorCtrl : public Component {
public:
  bool isRun() const { return GetAnimator() != nullptr; }  // whether there is one
  void Play();
  void StopAtFirstFrmae();  // until Play, which begins there

private:
  StatePlayer* GetAnimator() const { return GetObject().Get<StatePlayer>(); }

  REFLECT_FIELDS(CAnimatorCtrl)
};

// Plays a state in step with all others of its kind, whenever each of them appears.
class AnimatorSyncTool : public Component {
public:
  void OnEnabled() override;
  void OnDisabled() override;

private:
  Ref<StatePlayer> m_animator;
  std::string m_clip;  // the state

  REFLECT_FIELDS(AnimatorSyncTool, m_animator, m_clip)
};

}  // namespace vessa
