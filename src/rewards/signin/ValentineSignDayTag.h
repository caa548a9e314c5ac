#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Text.h"
#include "rewards/signin/ValentineSignDataProxy.h"

namespace vessa {

// Tab of one day in the ValentineSignWindow, shown as an envelope: not available yet, available or selected.
class ValentineSignDayTag : public Component {
public:
  void Show(int day, bool isSelected);
  int GetDay() const { return m_day; }

private:
  Ref<SceneObject> m_goCanNotSelect, m_goUnSelect, m_goSelected, m_goGot, m_goRedDot;
  int m_day = 0;

  REFLECT_FIELDS(ValentineSignDayTag, m_goCanNotSelect, m_goUnSelect, m_goSelected, m_goGot, m_goRedDot)
};

}  // namespace vessa
