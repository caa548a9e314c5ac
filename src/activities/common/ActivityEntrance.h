#pragma once

#include "activities/common/CommonActivityType.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// The place of a kind in the season's garden. While the kind is open, its template stands here, with time and
// badge; a touch opens its window, or its notice before it starts.
//
//   <object name="dig" rect="..."><ActivityEntrance type="season_dig"/></object>
//
// The template has a Button on its top object, and what it likes of these: a CountDownComp, an EntranceBadge,
// and a StatePlayer with the state "call", which draws attention.
class ActivityEntrance : public Component {
public:
  bool IsThere() const { return bool(m_look); }  // false: it is closed
  float PlayAni();                               // draws attention; returns how long that takes

  void OnEnabled() override;
  void OnDisabled() override;

private:
  void Refresh();
  void OnClick();

  CommonActivityType m_type{};
  Ref<SceneObject> m_look;

  REFLECT_FIELDS(ActivityEntrance, m_type)
};

}  // namespace vessa
