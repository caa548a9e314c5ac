#pragma once

#include <string>

#include "data/Props.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// Shows the icon and count of one type of reward.
class RewardItem : public Component {
public:
  enum class ShowState : std::int32_t { None, ChristmasSign, ValentineSign };  // event whose icons are used

  struct RewardData {
    PropType ItemType{};
    RewardItem::ShowState ShowState{};
    int ItemNum = 0;
    bool CanShowNum = true;
  };
  void Refresh(const RewardData& data);
  // returns the name of the icon's sprite
  static std::string GetIconName(PropType type, ShowState state = ShowState::None);
  const RewardData& GetData() const { return m_data; }
  SceneObject& GetIcon() const { return m_imgIcon->GetObject(); }

private:
  Ref<Image> m_imgIcon;
  Ref<Text> m_t2dNum;
  Maybe<SceneObject> m_num;  // background of the count
  RewardData m_data;

  REFLECT_FIELDS(RewardItem, m_imgIcon, m_t2dNum, m_num)
};

}  // namespace vessa
