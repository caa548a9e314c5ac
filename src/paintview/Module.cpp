#include "engine/Templates.h"
#include "paintview/NumberController.h"
#include "paintview/PaintCameraCtrl.h"
#include "paintview/PaintDragCtrl.h"

namespace vessa {

void RegisterPaintView()
{
  Templates::Register<NumberController>();
  Templates::Register<PaintCameraCtrl>();
  Templates::Register<PaintDragCtrl>();
}

}  // namespace vessa
