#pragma once

#include <vector>

#include "activities/common/CountDownComp.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"

namespace vessa {

// A bag of seeds: it can be sown, or tells when it opens. The last one holds the special flower.
class SeasonUISeed : public Component {
public:
  void SetFlower(int flowerId);  // 0: the special one
  Event<int> onTake;             // it can be sown, and was touched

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

// The row of bags: what can be grown next.
class SeasonUISeedComp : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override;

  void Refresh();
  Event<int> onTake;  // as in SeasonUISeed

private:
  void OnTake(int flowerId) { onTake.Raise(flowerId); }

  Ref<SceneObject> m_seedRoot;
  std::vector<Ref<SeasonUISeed>> m_seeds;  // those before the special one
  Ref<SeasonUISeed> m_special;

  REFLECT_FIELDS(SeasonUISeedComp, m_seedRoot, m_special)
};

}  // namespace vessa
