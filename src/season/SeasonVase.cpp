#include "season/SeasonVase.h"

#include "engine/SceneObject.h"
#include "engine/SkeletonGraphic.h"
#include "framework/ParseHelper.h"
#include "season/SeasonMgr.h"

namespace vessa {

// "Autumn garden" has the skin "Autumn".
void SeasonVase::OnFirstFrame()
{
  const auto* const season = SeasonMgr::Instance()->GetCurSeasonConfig();
  Skeleton* const vase = GetObject().Get<SkeletonGraphic>()->GetSkeleton();
  if (season && vase)
    vase->SetSkin(ParseHelper::Split(season->Title, ' ').front());
}

}  // namespace vessa
