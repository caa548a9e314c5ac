#pragma once

#include "engine/animation/Skeleton.h"
#include "engine/scene/Component.h"

namespace engine {

// Keeps its object on a bone of a figure, turned and scaled as the bone is: a hat on a head. It moves late in
// each frame, after the figure has taken its pose.
class BoneFollower : public Component {
public:
  void OnLateFrame() override { Follow(); }
  // Goes there at once. False: the figure has no such bone, and the object stays where it is.
  bool SetBone(ShowsSkeleton* figure, std::string bone);

private:
  bool Follow();

  Maybe<ShowsSkeleton> m_figure;
  std::string m_bone;

  REFLECT_FIELDS(BoneFollower, m_figure, m_bone)
};

}  // namespace engine
