#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// What waits behind an entrance, a card or a banner. A point asks for a look, a number only counts.
class EntranceBadge : public Component {
public:
  void Show(int badge);  // 0: nothing, -1: a point, else a number

private:
  Ref<SceneObject> m_point, m_number;
  Ref<Text> m_label;

  REFLECT_FIELDS(EntranceBadge, m_point, m_number, m_label)
};

}  // namespace vessa
