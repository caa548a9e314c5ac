#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "rewards/signin/ChristmasSignDataproxy.h"

namespace vessa {

// One of the 25 boxes in the ChristmasSignWindow. It is plain white until its day.
class ChristmasSignRewardItem : public Component {
public:
  void Refresh(int day);
  bool IsOpen() const { return m_isOpen; }
  void PlayGetAnim();  // lets the box shake, then the lid flies off

private:
  Ref<Image> m_blank, m_box, m_lid, m_tag;
  Ref<SceneObject> m_halo, m_token;
  Ref<Text> m_day;
  bool m_isOpen = false;

  REFLECT_FIELDS(ChristmasSignRewardItem, m_blank, m_box, m_lid, m_tag, m_halo, m_token, m_day)
};

}  // namespace vessa
