#pragma once

#include <optional>

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"
#include "framework/events/Painting.h"
#include "paintview/NumberHintEffect.h"

namespace vessa {

// Shows the player's pet next to the room that a hint points at, as long as the rings around the room's
// number play. If there is no space around the room, no pet appears.
class HintFollower : public Component {
public:
  void Follow(int roomID);
  void OnCreated() override;
  void OnFrame() override;

private:
  struct Stand {
    Vec2 feet;  // position in the world
    bool looksLeft = false;
  };
  std::optional<Stand> FindStand(const Rect& room) const;
  void OnPaintAreaChanged(const PaintAreaRectangleChanegedArgs& args)
  {
    m_free = args.screenRect_withoutTopUI;
  }
  void ReleasePet();

  Ref<NumberHintEffect> m_effect;
  Ref<SceneObject> m_spawn;  // parent of the pet; moves with the picture
  Vec2 m_size{1.7f, 2.3f};   // size of the pet, in world units
  Rect m_free;               // screen area between the top and bottom bars, in pixels
  Ref<SceneObject> m_pet;

  REFLECT_FIELDS(HintFollower, m_effect, m_spawn, m_size)
};

}  // namespace vessa
