#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// One type of reward that painting has earned for an event. The icon appears and flies to the event's
// entrance, or fades out if the entrance isn't visible.
class ShowRewardItem : public Component {
public:
  enum class RewardItemType : std::int32_t { Hammer, EggToken, SeasonRoll, SeasonDig, SeasonFlip, SeasonNPK };
  struct RewardData {
    RewardItemType Type{};
    int Num = 0;
  };

  void SetData(const RewardData& data);
  void PlayAnim(float delay, bool canFly, std::function<void()> onEnd);

private:
  void PlayFlyAnim(SceneObject& entrance, std::function<void()> onEnd);
  void PlayFadeOutAnim(std::function<void()> onEnd);

  Ref<SceneObject> m_fly, m_num;
  Ref<Image> m_imgIcon;
  Ref<Text> m_t2dNum;
  RewardItemType m_type{};

  REFLECT_FIELDS(ShowRewardItem, m_fly, m_num, m_imgIcon, m_t2dNum)
};

}  // namespace vessa
