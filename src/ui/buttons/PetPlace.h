#pragma once

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"
#include "ui/buttons/IPetFigure.h"

namespace vessa {

// Place on a screen where the player's pet is shown. It stays empty if there is no pet to show.
class PetPlace : public Component {
public:
  void Play(const std::string& animation, bool loops);

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

private:
  void Invite();

  std::string m_animation = "idle";  // animation that the pet plays when it appears
  float m_delay = 0;  // seconds before the pet is created; saves the work if the screen closes earlier
  Maybe<SceneObject> m_button;  // button that is only visible together with the pet
  Ref<SceneObject> m_guest;
  IPetFigure* m_pet = nullptr;  // null if no pet is shown
  Sequence m_wait;

  REFLECT_FIELDS(PetPlace, m_animation, m_delay, m_button)
};

}  // namespace vessa
