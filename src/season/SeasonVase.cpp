#include "season/SeasonVase.h"

#include "engine/animation/SkeletonGraphic.h"
#include "engine/scene/SceneObject.h"
#include "season/SeasonMgr.h"

namespace vessa {

void SeasonVase::OnFirstFrame()
{
  constexpr const char* skins[] = {"Winter", "Spring", "Summer", "Autumn"};
  if (Skeleton* const vase = GetObject().Get<SkeletonGraphic>()->GetSkeleton())
    vase->SetSkin(skins[SeasonMgr::Instance()->GetTimeOfYear()]);
}

}  // namespace vessa
