#include "engine/Templates.h"
#include "framework/StartUp.h"
#include "ui/BasePictureComp_New.h"
#include "ui/CircleGuideImage.h"
#include "ui/ClickLikeRoot.h"
#include "ui/CountDownAgent.h"
#include "ui/CurvePaths.h"
#include "ui/DragDirectionEvent.h"
#include "ui/FrameAnimationPlayer.h"
#include "ui/GameSoundHelp.h"
#include "ui/GrayBgBtn.h"
#include "ui/GridView.h"
#include "ui/GuideMask.h"
#include "ui/HighLightExampleComp.h"
#include "ui/ImageText.h"
#include "ui/PageView.h"
#include "ui/Panel_CommonDownPopView.h"
#include "ui/Panel_CommonTipView.h"
#include "ui/Panel_MessageBox.h"
#include "ui/Panel_TopMaskWindow.h"
#include "ui/PiantFinishSkipTip.h"
#include "ui/ProgressBars.h"
#include "ui/ReuseScrollRect.h"
#include "ui/SetItemSwitchComp.h"
#include "ui/TextLayoutEffects.h"
#include "ui/TopTipWindow.h"
#include "ui/TouchComponents.h"
#include "ui/UICamera.h"
#include "ui/UICornerRadius.h"
#include "ui/UIEventListener.h"
#include "ui/UIFadeComp.h"
#include "ui/UIFillAmount_RoundCorner.h"
#include "ui/UIManager.h"
#include "ui/UIRenderOrders.h"
#include "ui/UISkinAgent.h"
#include "ui/UIWaveMask.h"

namespace vessa {

template <class... Classes>
static void RegisterClasses()
{
  (Templates::Register<Classes>(), ...);
}

template <class... Windows>
static void RegisterWindows()
{
  (UIManager::RegisterWindow<Windows>(), ...);
}

void RegisterUi()
{
  // Texts and skins
  RegisterClasses<AutoFontSizeCtrl, ImageText, LinkImageText, LocalizationAgent, Text_OffsetListener,
                  Text_SetWidth, UISkinAgent, UISkinAgent_Active, UISkinAgent_CameraBgColor,
                  UISkinAgent_Image, UISkinAgent_Skin>();
  // Guides
  RegisterClasses<CircleGuideImage, CircleGuideShadow, GuideMask>();
  // Lists
  RegisterClasses<CustomDragScollRect, DragDirectionEvent, GridView, MyScrollRect, PageView, PageViewItem,
                  ReuseScrollRect, ScrollView, ScrollViewItem>();
  // Touch
  RegisterClasses<ClickChecker, ClickLikeRoot, GrayBgBtn, RadioButton, RecommendEnterBtn, ScaleButton,
                  SetItemSwitchComp, UIClickListener, UIEventListener, UIPointDownChecker, UIPressListener>();
  // Looks
  RegisterClasses<BaseCountDownComp, BasePictureComp_New, CountDownAgent, CurveUI_Bezier, CurveUI_Bezier_Up,
                  CurveUI_Line, CurveUI_Spline, CustomProgressBar, FrameAnimationPlayer, HighLightExampleComp,
                  PiantFinishSkipTip, ProgressBar, SimpleProgressBar, TopTipsController, UICornerRadius,
                  UICornerRadius_Rectangle, UIFadeComp, UIFillAmount_RoundCorner, UIGray, UIProgressBar,
                  UISkeletalAnimPlayer, UIWaveMask>();
  // Drawing
  RegisterClasses<UICamera, UICanvasRenderOrder, UIEffectRenderOrder, UIModelRenderOrder>();

  RegisterWindows<Panel_CommonDownPopView, Panel_CommonTipView, Panel_MessageBox, Panel_TopMaskWindow,
                  TopTipWindow>();
  StartUp::Fill<GameSoundHelp>(StartUpStep::GameSoundHelp);
  StartUp::Fill<UISkinManager>(StartUpStep::UISkinManager);
}

}  // namespace vessa
