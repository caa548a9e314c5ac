#pragma once

#include "engine/animation/SkeletonGraphic.h"
#include "engine/base/Routine.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// The splash screen. It plays its animation once and then loads the scene "Game". It survives the change of
// scenes, so that its picture can stay until the game is ready.
class Panel_EnterGame : public Component {
public:
  // null if there is no splash screen or if it is already fading out
  static Panel_EnterGame* Instance() { return s_instance.Get(); }

  void OnCreated() override;
  void OnFirstFrame() override;
  // Panel_PreLoading moves the panel into its own window, so that it stays visible.
  SceneObject* GetPanel() const { return m_panel.Get(); }
  // effect on the splash screen, which Panel_PreLoading hides; can be null
  SceneObject* GetEffect() const { return m_eft_Follow.Get(); }
  // fades out above the gallery once its first pictures are loaded, after 0.8 s at the latest
  void FadeAway();
  static bool CoversGallery() { return bool(s_cover); }
  void Release();

private:
  void ApplyCopy();
  void OnAnimationComplete();
  void EnterGame();
  static Routine FadeOverGallery(Panel_EnterGame* self);

  static inline Ref<Panel_EnterGame> s_instance, s_cover;

  Ref<SceneObject> m_panel;
  Ref<SkeletonGraphic> m_skeletonAnimation;
  Maybe<SceneObject> m_eft_Follow;
  Maybe<Text> m_ATitle, m_BTitle, m_CTitle;

  REFLECT_FIELDS(Panel_EnterGame, m_panel, m_skeletonAnimation, m_eft_Follow, m_ATitle, m_BTitle, m_CTitle)
};

}  // namespace vessa
