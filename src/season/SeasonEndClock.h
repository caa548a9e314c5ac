#pragma once

#include "activities/common/CountDownComp.h"
#include "engine/widgets/Button.h"

namespace vessa {

// Among the garden's entrances, during the last days of a season.
class SeasonEndClock : public Component {
public:
  void Refresh();
  float PlayAni();  // draws attention; returns how long that takes, 0 while it doesn't show

  void OnCreated() override;

private:
  void OnClick();
  void OnEnd();

  Ref<SceneObject> m_btnClick;
  Ref<UISkeletalAnimPlayer> m_skeletal;
  Ref<CountDownComp> m_countDown;

  REFLECT_FIELDS(SeasonEndClock, m_btnClick, m_skeletal, m_countDown)
};

}  // namespace vessa
