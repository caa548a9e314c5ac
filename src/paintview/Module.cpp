#include "engine/Templates.h"
#include "paintview/PaintCameraCtrl.h"
#include "paintview/PaintDragCtrl.h"

namespace vessa {

void RegisterPaintView()
{
  Templates::Register<PaintCameraCtrl>();
  Templates::Register<PaintDragCtrl>();
}

}  // namespace vessa
