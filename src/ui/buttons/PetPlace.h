#pragma once

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"
#include "ui/buttons/IPetFigure.h"

namespace vessa {

// Here the player's pet may stand as a guest. Where there is none, the place stays empty.
class PetPlace : public Component {
public:
  void Play(const std::string& animation, bool loops);

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

private:
  void Invite();

  std::string m_animation = "idle";  // with which it comes
  float m_delay = 0;                 // in seconds: whatever is over by then pays nothing
  Maybe<SceneObject> m_button;       // there only with a pet
  Ref<SceneObject> m_guest;
  IPetFigure* m_pet = nullptr;  // as long as the guest is there
  Sequence m_wait;

  REFLECT_FIELDS(PetPlace, m_animation, m_delay, m_button)
};

}  // namespace vessa
