#pragma once

#include "engine/scene/SceneObject.h"
#include "rewards/PlayerRewards.h"

namespace vessa {

// Speech bubble above a gift that shows what the player will get. It disappears at the next touch.
class RewardBubble : public Component {
public:
  static void Show(SceneObject& gift, const PlayerRewards& rewards);

  void OnFrame() override;

private:
  void PlaceAbove(const SceneObject& gift);

  Ref<SceneObject> m_card, m_tail;

  REFLECT_FIELDS(RewardBubble, m_card, m_tail)
};

}  // namespace vessa
