#include "activities/common/ActivityEntrance.h"

namespace vessa {

float ActivityEntrance::PlayAni()
{
  return 0;
}

}  // namespace vessa
