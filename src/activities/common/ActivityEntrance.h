#pragma once

#include "activities/common/CommonActivityType.h"
#include "engine/DateTime.h"
#include "engine/Text.h"
#include "framework/Engine.h"

namespace vessa {

// The place of a kind in the season's garden. While the kind is open, its template stands here, with time and
// badge; a touch opens its window, or its notice before it starts.
//
//   <object name="dig" rect="..."><ActivityEntrance type="season_dig"/></object>
class ActivityEntrance : public Component {
public:
  bool IsThere() const { return bool(m_look); }  // false: it is closed
  float PlayAni();                               // draws attention; returns how long that takes

private:
  CommonActivityType m_type{};
  Ref<SceneObject> m_look;

  REFLECT_FIELDS(ActivityEntrance, m_type)
};

}  // namespace vessa
