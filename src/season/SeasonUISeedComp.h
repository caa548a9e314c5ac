#pragma once

#include <vector>

#include "activities/common/CountDownComp.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"

namespace vessa {

// A seed bag in the garden. It can be sown, or shows when it becomes available. The last bag in the row is
// for the special flower, which becomes available when all others have bloomed.
class SeasonUISeed : public Component {
public:
  void SetFlower(int flowerId);  // flowerId 0: the special flower
  // raised when the player touches a bag that is available; argument: flower ID, 0 for the special flower
  Event<int> onTake;

  void OnCreated() override;

private:
  void OnClick();
  void OnUnlocked();

  Ref<SceneObject> m_get, m_wait, m_lock;
  Maybe<SceneObject> m_dot;
  Ref<Image> m_icon;
  Ref<CountDownComp> m_countDown;
  int m_flowerId = 0;

  REFLECT_FIELDS(SeasonUISeed, m_get, m_wait, m_lock, m_dot, m_icon, m_countDown)
};

// Row of seed bags: up to four flowers of the season that aren't sown yet, and the special flower.
class SeasonUISeedComp : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override;

  void Refresh();
  // raised when the player touches a bag that is available; argument: flower ID, 0 for the special flower
  Event<int> onTake;

private:
  void OnTake(int flowerId) { onTake.Raise(flowerId); }

  Ref<SceneObject> m_seedRoot;
  std::vector<Ref<SeasonUISeed>> m_seeds;  // all bags except the one for the special flower
  Ref<SeasonUISeed> m_special;

  REFLECT_FIELDS(SeasonUISeedComp, m_seedRoot, m_special)
};

}  // namespace vessa
