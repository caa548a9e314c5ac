#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Graphic.h"
#include "engine/scene/Group.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Stores the scale, position and alpha that an object has at rest, so that each transition that shows the
// object ends in this pose. UITweenHelper adds it to every object that it shows or hides.
class RestingPose : public Component {
public:
  enum class Way : std::int32_t { In, Out };

  // Starts an empty sequence for a transition. A transition that still runs in the other direction ends
  // first. onComplete is called once, even if the object is deactivated before the end.
  Sequence Begin(Way way, std::function<void()> onComplete);

  Vec3 GetScale() const { return m_scale; }
  Vec3 GetPosition() const { return m_position; }  // position at rest, relative to the anchors
  // Returns the alpha at rest of a graphic or group that fades with the object. For groups it is always 1.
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
