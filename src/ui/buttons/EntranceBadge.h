#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"

namespace vessa {

// Badge on an entrance button, a card or a banner. A dot marks something new to look at, a number only counts
// what is waiting there.
class EntranceBadge : public Component {
public:
  void Show(int badge);  // 0: shows nothing, -1: a dot, above 0: the number, at most "99+"

private:
  Ref<SceneObject> m_point, m_number;
  Ref<Text> m_label;

  REFLECT_FIELDS(EntranceBadge, m_point, m_number, m_label)
};

}  // namespace vessa
