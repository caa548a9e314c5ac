#pragma once

#include "engine/scene/Graphic.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Shows the state of a switch: a knob on a track, whose colour also changes.
class SetItemSwitchComp : public Component {
public:
  void SetStatus(bool status, bool ani);
  void StopAni();  // jumps to the end of the switch's animation

private:
  Ref<Graphic> m_normalBg;
  Ref<SceneObject> m_circleIcon;
  StyleColor m_normal_unSelect = Color(Color32(195, 199, 219));
  StyleColor m_normal_selected = Color(Color32(154, 91, 213));
  float m_circleIconRightPos = 60, m_circleIconLeftPos = -60;
  Sequence m_seq;

  REFLECT_FIELDS(SetItemSwitchComp, m_normalBg, m_circleIcon, m_normal_unSelect, m_normal_selected,
                 m_circleIconRightPos, m_circleIconLeftPos)
};

}  // namespace vessa
