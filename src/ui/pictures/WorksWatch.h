#pragma once

#include "engine/base/DateTime.h"
#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

// Notifies an object with pictures that their look may have changed, because of the player's paintings,
// blocked or unlocked pictures, the day, or the setting that hides finished pictures. onChanged is raised in
// the next frame, or when the object is shown again.
class WorksWatch : public Component {
public:
  Event<> onChanged;

  void OnCreated() override;
  void OnFrame() override;

private:
  struct State {
    int works = 0;
    DateTime day;
    bool hidesColoured = false;
    bool operator==(const State&) const = default;
  };
  static State Look();
  // Makes OnFrame() raise onChanged. By then the lists have been updated for the new day.
  void OnNewDay() { m_seen = {}; }

  State m_seen;

  REFLECT_FIELDS(WorksWatch)
};

}  // namespace vessa
