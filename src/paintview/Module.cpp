#include "engine/Templates.h"
#include "paintview/BlockPanel.h"
#include "paintview/NumberController.h"
#include "paintview/PaintCameraCtrl.h"
#include "paintview/PaintDragCtrl.h"
#include "paintview/Panel_PaintView.h"
#include "ui/UIManager.h"

namespace vessa {

void RegisterPaintView()
{
  Templates::Register<BlockItem>();
  Templates::Register<BlockPanel>();
  Templates::Register<NumberController>();
  Templates::Register<PaintCameraCtrl>();
  Templates::Register<PaintDragCtrl>();
  UIManager::RegisterWindow<Panel_PaintView>();
}

}  // namespace vessa
