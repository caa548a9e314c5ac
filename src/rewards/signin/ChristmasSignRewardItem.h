#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "rewards/signin/ChristmasSignDataproxy.h"

namespace vessa {

// One of 25 boxes on the fir: white paper until its day has come.
class ChristmasSignRewardItem : public Component {
public:
  void Refresh(int day);
  bool IsOpen() const { return m_isOpen; }
  void PlayGetAnim();  // it trembles, and its lid jumps off

private:
  Ref<Image> m_blank, m_box, m_lid, m_tag;
  Ref<SceneObject> m_halo, m_token;
  Ref<Text> m_day;
  bool m_isOpen = false;

  REFLECT_FIELDS(ChristmasSignRewardItem, m_blank, m_box, m_lid, m_tag, m_halo, m_token, m_day)
};

}  // namespace vessa
