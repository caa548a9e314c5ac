#include "activities/common/PlayBlossoms.h"

#include "engine/scene/Templates.h"

namespace vessa {

void PlayBlossoms(SceneObject& place)
{
  place.DestroyChildren();
  Templates::Make("ui/Blossoms", place);
}

}  // namespace vessa
