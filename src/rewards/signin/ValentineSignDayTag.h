#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Text.h"
#include "rewards/signin/ValentineSignDataProxy.h"

namespace vessa {

// One of seven letters on a line: still to come, there, or open.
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
