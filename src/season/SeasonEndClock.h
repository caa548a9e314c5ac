#pragma once

#include "activities/common/CountDownComp.h"
#include "engine/widgets/Button.h"

namespace vessa {

// Countdown to the end of the season, which the garden shows during the last days.
class SeasonEndClock : public Component {
public:
  void Refresh();
  // Plays an animation that draws attention. Returns its length in seconds, or 0 if the countdown isn't
  // visible.
  float PlayAni();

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
