#pragma once

#include "activities/common/CommonActivityType.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Shows the entrance of an event in the garden window while the event is open: its template, with countdown
// and badge. A touch opens the event's window, or its notice if the event hasn't started.
//
//   <object name="dig" rect="..."><ActivityEntrance type="season_dig"/></object>
//
// The template needs a Button on its root object. A CountDownComp, an EntranceBadge and a StatePlayer with
// the state "call" (an animation that draws attention) are optional.
class ActivityEntrance : public Component {
public:
  // whether the entrance is visible; false while the event is closed
  bool IsThere() const { return bool(m_look); }
  // Plays the animation that draws attention. Returns its length in seconds, or 0 if the entrance has none.
  float PlayAni();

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
