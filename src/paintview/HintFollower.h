#pragma once

#include <optional>

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"
#include "framework/events/Painting.h"
#include "paintview/NumberHintEffect.h"

namespace vessa {

// Lets the player's pet stand beside a room to which a hint leads, as long as the rings around its number
// play. It never stands on that room; where there is no place beside it, none comes.
class HintFollower : public Component {
public:
  void Follow(int roomID);
  void OnCreated() override;
  void OnFrame() override;

private:
  struct Stand {
    Vec2 feet;  // in the world
    bool looksLeft = false;
  };
  std::optional<Stand> FindStand(const Rect& room) const;
  void OnPaintAreaChanged(const PaintAreaRectangleChanegedArgs& args)
  {
    m_free = args.screenRect_withoutTopUI;
  }
  void ReleasePet();

  Ref<NumberHintEffect> m_effect;
  Ref<SceneObject> m_spawn;  // among the numbers, so that it moves with the picture
  Vec2 m_size{1.7f, 2.3f};   // of the pet, in units of the world
  Rect m_free;               // between the bars, in pixels
  Ref<SceneObject> m_pet;

  REFLECT_FIELDS(HintFollower, m_effect, m_spawn, m_size)
};

}  // namespace vessa
