#pragma once

#include "engine/animation/StatePlayer.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

// Small components that control the StatePlayer of an object.
namespace vessa {

// Starts and stops the StatePlayer of its object.
class CAnimatorCtrl : public Component {
public:
  bool isRun() const { return GetAnimator() != nullptr; }  // whether the object has a StatePlayer
  void Play();
  void StopAtFirstFrmae();  // shows the first frame until Play() is called, which starts there

private:
  StatePlayer* GetAnimator() const { return GetObject().Get<StatePlayer>(); }

  REFLECT_FIELDS(CAnimatorCtrl)
};

// Plays a state in step with all other AnimatorSyncTools of the same state, no matter when each of them
// appears.
class AnimatorSyncTool : public Component {
public:
  void OnEnabled() override;
  void OnDisabled() override;

private:
  Ref<StatePlayer> m_animator;
  std::string m_clip;  // name of the state that is played

  REFLECT_FIELDS(AnimatorSyncTool, m_animator, m_clip)
};

}  // namespace vessa
