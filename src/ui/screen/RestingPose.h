#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Graphic.h"
#include "engine/scene/Group.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Stands on each object that comes and goes with a transition, and remembers how it looked before the first
// one: that is where each way in leads.
class RestingPose : public Component {
public:
  enum class Way : std::int32_t { In, Out };

  // An empty transition. What still runs the other way ends here. The callback is called once, also when the
  // object is switched off on the way.
  Sequence Begin(Way way, std::function<void()> onComplete);

  Vec3 GetScale() const { return m_scale; }
  Vec3 GetPosition() const { return m_position; }  // from its anchors
  // Of something that fades along. Groups are always fully there at rest.
  float GetAlpha(Graphic& graphic);
  float GetAlpha(Group& group);

  void OnDisabled() override;

private:
  struct Running {
    Sequence sequence;
    std::function<void()> onComplete;
  };
  struct Faded {
    Ref<Graphic> graphic;
    Ref<Group> group;
    float alpha;
  };

  void Note();
  void Return();
  void Finish(const Sequence& sequence);

  std::vector<Running> m_running;
  Way m_way = Way::In;
  bool m_isNoted = false;
  Vec3 m_scale, m_position;
  std::vector<Faded> m_faded;

  REFLECT_FIELDS(RestingPose)
};

}  // namespace vessa
