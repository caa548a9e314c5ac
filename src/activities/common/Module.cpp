#include "activities/common/CountDownComp.h"
#include "engine/Templates.h"

namespace vessa {

void RegisterActivities()
{
  Templates::Register<CountDownComp>();
}

}  // namespace vessa
