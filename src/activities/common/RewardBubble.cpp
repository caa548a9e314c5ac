#include "activities/common/RewardBubble.h"

namespace vessa {

void RewardBubble::Show(SceneObject&, const ActivityRewards&) {}

}  // namespace vessa
