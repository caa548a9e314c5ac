#pragma once

#include "engine/animation/StatePlayer.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "rewards/signin/SignRounds.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// Base class for the days in the SignWindow. Each day is a paper house with the reward inside. Checking in
// paints the house of that day. Until then, today's house is animated.
class SignRewardItemBase : public Component {
public:
  virtual void Refresh(const SignDayConfig& day, const RoundData& round);
  // called when the player checks in for this day
  virtual void GetReward(int dayOrder, const PlayerRewards& reward) = 0;
  virtual void Clear() {}  // called when the window closes
  SceneObject& GetIcon() const { return *m_imgIcon; }

protected:
  void PlaySigned();

  Ref<SceneObject> m_goFinish;

private:
  Ref<SceneObject> m_house, m_halo, m_goToday, m_imgIcon;
  Ref<Image> m_painted;
  Ref<LocalizationAgent> m_title;

  REFLECT_FIELDS(SignRewardItemBase, m_goFinish, m_house, m_halo, m_goToday, m_imgIcon, m_painted, m_title)
};

}  // namespace vessa
