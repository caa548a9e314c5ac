#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Shows an object and plays its animation from the start.
class DailyEffectTool : public Component {
public:
  void Play();

  void OnDisabled() override { m_obj_main->SetActive(false); }

private:
  Ref<SceneObject> m_obj_main;
  Ref<ClipPlayer> m_player;

  REFLECT_FIELDS(DailyEffectTool, m_obj_main, m_player)
};

}  // namespace vessa
