#pragma once

#include "engine/animation/Skeleton.h"
#include "engine/scene/Component.h"

namespace engine {

// Keeps its object on a bone of a skeleton, with the bone's rotation and scale, like a hat on a head. It
// moves the object in OnLateFrame(), after the skeleton has been animated.
class BoneFollower : public Component {
public:
  void OnLateFrame() override { Follow(); }
  // Attaches the object to a bone and moves it there at once. Returns false if the skeleton has no such bone;
  // the object then stays where it is.
  bool SetBone(ShowsSkeleton* figure, std::string bone);

private:
  bool Follow();

  Maybe<ShowsSkeleton> m_figure;
  std::string m_bone;

  REFLECT_FIELDS(BoneFollower, m_figure, m_bone)
};

}  // namespace engine
