#pragma once

#include <string>
#include <vector>

#include "engine/animation/SkeletonGraphic.h"
#include "engine/animation/SkeletonRenderer.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Gives the skeleton of its object several skins at once, such as a hat and a coat. Works for skeletons on a
// canvas and in the world.
class SkeletalMultiplySkin : public Component {
public:
  bool IsUI() const { return GetObject().Get<SkeletonGraphic>() != nullptr; }
  void ApplyNewSkin(const std::vector<std::string>& skinNames);  // later skins cover earlier ones

  REFLECT_FIELDS(SkeletalMultiplySkin)
};

inline void SkeletalMultiplySkin::ApplyNewSkin(const std::vector<std::string>& skinNames)
{
  const SkeletonRenderer* const inWorld = GetObject().Get<SkeletonRenderer>();
  Skeleton* const skeleton = IsUI()    ? GetObject().Get<SkeletonGraphic>()->GetSkeleton()
                             : inWorld ? inWorld->GetSkeleton()
                                       : nullptr;
  if (skeleton)
    skeleton->SetSkins(skinNames);
}

}  // namespace vessa
