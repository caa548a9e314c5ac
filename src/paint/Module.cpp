#include "engine/Templates.h"
#include "paint/PaintAutoSaver.h"
#include "paint/PaintController.h"

namespace vessa {

void RegisterPaint()
{
  Templates::Register<PaintAutoSaver>();
  Templates::Register<PaintController>();
  Templates::Register<PaintRoomAnimation>();
}

}  // namespace vessa
