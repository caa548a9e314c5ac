#include "engine/scene/Templates.h"
#include "framework/ScreenOpeners.h"
#include "framework/StartUp.h"
#include "paintview/BlockPanel.h"
#include "paintview/BucketTool.h"
#include "paintview/ClickPaintLogic.h"
#include "paintview/ClickPaintViews.h"
#include "paintview/HintFollower.h"
#include "paintview/HintTool.h"
#include "paintview/NumberController.h"
#include "paintview/PaintBucketEffectController.h"
#include "paintview/PaintCameraCtrl.h"
#include "paintview/PaintDragCtrl.h"
#include "paintview/PaintEffect.h"
#include "paintview/PaintHighlightTexSetting.h"
#include "paintview/PaintHint.h"
#include "paintview/PaintMinimap.h"
#include "paintview/PaintTool_QuickPainter.h"
#include "paintview/PaintViewAdBannerReplaceComp.h"
#include "paintview/PaintViewCloseBtnComp.h"
#include "paintview/PaintViewCommonTip.h"
#include "paintview/PaintViewExit.h"
#include "paintview/PaintViewWindowListener.h"
#include "paintview/PaintView_TopRightLayout.h"
#include "paintview/Panel_BlackPictureTipView.h"
#include "paintview/Panel_NewUserGuide.h"
#include "paintview/Panel_PaintExitConfirm.h"
#include "paintview/Panel_PaintView.h"
#include "paintview/Panel_PaintViewTransition.h"
#include "paintview/PopHintTool.h"
#include "paintview/ToolGuides.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void RegisterPaintView()
{
  Templates::Register<BlockItem>();
  Templates::Register<BlockPanel>();
  Templates::Register<BucketTool>();
  Templates::Register<ClickPaintDisplay>();
  Templates::Register<ClickPaintSlider>();
  Templates::Register<HintFollower>();
  Templates::Register<HintTool>();
  Templates::Register<NumberController>();
  Templates::Register<NumberHintEffect>();
  Templates::Register<PaintBucketEffectController>();
  Templates::Register<PaintBucketEffectItem>();
  Templates::Register<PaintCameraCtrl>();
  Templates::Register<PaintDragCtrl>();
  Templates::Register<PaintEffect>();
  Templates::Register<PaintHighlightTexSetting>();
  Templates::Register<PaintHint>();
  Templates::Register<PaintMinimap>();
  Templates::Register<PaintMinimapView>();
  Templates::Register<PaintTool_QuickPainter>();
  Templates::Register<PaintViewClickPaint>();
  Templates::Register<PaintViewCloseBtnComp>();
  Templates::Register<PaintViewCommonTip>();
  Templates::Register<PaintViewExit>();
  Templates::Register<PaintViewAdBannerReplaceComp>();
  Templates::Register<PaintViewWindowListener>();
  Templates::Register<PaintView_TopRightLayout>();
  Templates::Register<PopHintTool>();
  UIManager::RegisterWindow<Panel_BlackPictureTipView>();
  UIManager::RegisterWindow<Panel_PaintExitConfirm>();
  UIManager::RegisterWindow<Panel_PaintView>();
  UIManager::RegisterWindow<Panel_PaintViewTransition>();
  Templates::Register<NewUserGuide1>();
  Templates::Register<NewUserGuide2>();
  Templates::Register<NewUserGuide3>();
  Templates::Register<NewUserGuide4>();
  UIManager::RegisterWindow<Panel_Guide_Bucket>();
  UIManager::RegisterWindow<Panel_Guide_Hint>();
  UIManager::RegisterWindow<Panel_NewUserGuide>();
  StartUp::Fill<ClickPaintLogic>(StartUpStep::ClickPaintLogic);
  ScreenOpeners::FlyPaintedPicture.Fill(&PictureFlight::Fly<Panel_PaintViewTransition>);
  ScreenOpeners::ShowNewUserGuide.Fill(&Panel_NewUserGuide::ShowView);
}

}  // namespace vessa
