#include "engine/Templates.h"
#include "paint/PaintController.h"

namespace vessa {

void RegisterPaint()
{
  Templates::Register<PaintController>();
  Templates::Register<PaintRoomAnimation>();
}

}  // namespace vessa
