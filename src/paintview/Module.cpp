#include "engine/Templates.h"
#include "paintview/BlockPanel.h"
#include "paintview/NumberController.h"
#include "paintview/PaintCameraCtrl.h"
#include "paintview/PaintDragCtrl.h"
#include "paintview/PaintEffect.h"
#include "paintview/PaintHighlightTexSetting.h"
#include "paintview/PaintHint.h"
#include "paintview/PaintViewCommonTip.h"
#include "paintview/PaintView_TopRightLayout.h"
#include "paintview/Panel_PaintView.h"
#include "ui/UIManager.h"

namespace vessa {

void RegisterPaintView()
{
  Templates::Register<BlockItem>();
  Templates::Register<BlockPanel>();
  Templates::Register<NumberController>();
  Templates::Register<NumberHintEffect>();
  Templates::Register<PaintCameraCtrl>();
  Templates::Register<PaintDragCtrl>();
  Templates::Register<PaintEffect>();
  Templates::Register<PaintHighlightTexSetting>();
  Templates::Register<PaintHint>();
  Templates::Register<PaintViewCommonTip>();
  Templates::Register<PaintView_TopRightLayout>();
  UIManager::RegisterWindow<Panel_PaintView>();
}

}  // namespace vessa
