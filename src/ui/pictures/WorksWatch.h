#pragma once

#include "engine/base/DateTime.h"
#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

struct EnterTomorrowArgs;

// Beside whatever shows pictures: tells in the next frame that something has changed on which their look
// depends. That is the player's works, what is blocked or unlocked, the day, and whether finished pictures
// are hidden. Who was hidden meanwhile hears it when he shows again.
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
  void OnNewDay(const EnterTomorrowArgs&) { m_seen = {}; }  // the lists know it by now

  State m_seen;

  REFLECT_FIELDS(WorksWatch)
};

}  // namespace vessa
