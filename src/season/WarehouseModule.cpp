#include "engine/Templates.h"
#include "season/SeasonPicture.h"

namespace vessa {

void RegisterWarehouse()
{
  Templates::Register<SeasonPicture>();
}

}  // namespace vessa
