#include "engine/Templates.h"
#include "framework/StartUp.h"
#include "ui/AnimatorTools.h"
#include "ui/AwardAnimation.h"
#include "ui/BaseNetPictureComp.h"
#include "ui/BasePictureComp_New.h"
#include "ui/BaseUIEffect.h"
#include "ui/ButtonExtras.h"
#include "ui/ButtonGuide.h"
#include "ui/CircleGuideImage.h"
#include "ui/CircleScrollTool.h"
#include "ui/ClickLikeRoot.h"
#include "ui/CountDownAgent.h"
#include "ui/CurvePaths.h"
#include "ui/CutToFit.h"
#include "ui/DailyEffectTool.h"
#include "ui/DragDirectionEvent.h"
#include "ui/EntranceBadge.h"
#include "ui/FPS.h"
#include "ui/Figure.h"
#include "ui/FinishAniComp.h"
#include "ui/FrameAnimationPlayer.h"
#include "ui/GameSoundHelp.h"
#include "ui/GlyphEffects.h"
#include "ui/GrayBgBtn.h"
#include "ui/GridView.h"
#include "ui/GuideMask.h"
#include "ui/HighLightExampleComp.h"
#include "ui/ImageText.h"
#include "ui/IntroduceMaskCtrl.h"
#include "ui/LocalizationAgentQuestionnaire.h"
#include "ui/PackageContent.h"
#include "ui/PackageImages.h"
#include "ui/PageDots.h"
#include "ui/PageView.h"
#include "ui/PaintedSoFar.h"
#include "ui/Panel_CommonDownPopView.h"
#include "ui/Panel_CommonTipView.h"
#include "ui/Panel_MessageBox.h"
#include "ui/Panel_TopMaskWindow.h"
#include "ui/PetPlace.h"
#include "ui/PiantFinishSkipTip.h"
#include "ui/PlayerTouchListener.h"
#include "ui/ProgressBars.h"
#include "ui/ReuseScrollRect.h"
#include "ui/ScreenFits.h"
#include "ui/SetItemSwitchComp.h"
#include "ui/SettingTipComp.h"
#include "ui/SkeletalMultiplySkin.h"
#include "ui/StoryBgComp.h"
#include "ui/TextLayoutEffects.h"
#include "ui/TopTipWindow.h"
#include "ui/TouchComponents.h"
#include "ui/UICamera.h"
#include "ui/UIColorEffects.h"
#include "ui/UICornerRadius.h"
#include "ui/UIEventListener.h"
#include "ui/UIFadeComp.h"
#include "ui/UIFillAmount_RoundCorner.h"
#include "ui/UIFlowLight.h"
#include "ui/UIFrostedGlass.h"
#include "ui/UIGradient.h"
#include "ui/UIGray.h"
#include "ui/UIManager.h"
#include "ui/UIPoolSet.h"
#include "ui/UIRenderOrders.h"
#include "ui/UIShapeEffects.h"
#include "ui/UISkinAgent.h"
#include "ui/UISpriteState.h"
#include "ui/UIWaveMask.h"
#include "ui/UiParticles.h"
#include "ui/ZephPaintEffect.h"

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
  RegisterClasses<AutoFontSizeCtrl, CircleText, CircleText_pro, FPS, ImageText, LinkImageText,
                  LocalizationAgent, LocalizationAgentQuestionnaire, MyText, MyUnderLine, OutlineEx,
                  Text_AutoMiddle, Text_OffsetListener, Text_SetWidth, UISkinAgent, UISkinAgent_Active,
                  CutToFit, PaintedSoFar, UISkinAgent_CameraBgColor, UISkinAgent_Image, UISkinAgent_Skin,
                  UITextSpaceCharacterAdaptor, ZephLayout, ZephLayoutVertical_Text>();
  // Guides
  RegisterClasses<CircleGuideImage, CircleGuideShadow, GuideMask, IntroduceMaskCtrl, SettingTipComp>();
  // Lists
  RegisterClasses<CircleScrollTool, CircleScrollToolItem, CircleScrollToolPro, CustomDragScollRect,
                  DragDirectionEvent, GridView, MyScrollRect, PageView, PageViewItem, ReuseScrollRect,
                  ScrollView, ScrollViewItem>();
  // Touch
  RegisterClasses<AddBtnSoundTool, ButtonClickScale, ClickChecker, ClickLikeRoot, GrayBgBtn,
                  IntervalEmptyImage, RadioButton, ReadFirst, RecommendEnterBtn, ScaleButton,
                  SetItemSwitchComp, ToutchAnimationPlayer, UIButtonClickStateSync, UIButtonTargetEnableCtrl,
                  UIClickListener, UIEventListener, UIPointDownChecker, UIPressListener>();
  // Looks
  RegisterClasses<BaseCountDownComp, BaseNetPictureComp, BasePictureComp_New, CountDownAgent,
                  CustomProgressBar, EntranceBadge, Figure, HighLightExampleComp, PageDots, PetPlace,
                  PiantFinishSkipTip, ProgressBar, ProgressBar_Pro, SimpleProgressBar, StoryBgComp,
                  TopTipsController, UIMaskClipProgressBar, UIPoolSetAgent, UIProgressBar, UISpriteState>();
  // What packages bring
  RegisterClasses<ImageLoadSpriteComp, PackageContent, RawImageLoadTextureComp>();
  // Effects on single graphics
  RegisterClasses<CircleImage, UIColorReplacement, UICornerRadius, UICornerRadius_Rectangle, UIDiffuseOverlay,
                  UIFadeComp, UIFillAmount, UIFillAmount_RoundCorner, UIFlowLight, UIFlowLightProcedural,
                  UIFlowLightProceduralOverlay, UIFrostedGlass, UIGradient, UIGray, UIGrayPro, UIHSV, UIMask,
                  UIToColor, UIWaveMask>();
  // Motion
  RegisterClasses<AnimatorSyncTool, AwardAnimation, BaseUIEffect, CAnimatorCtrl, CurveUI_Bezier,
                  CurveUI_Bezier_Up, CurveUI_Line, CurveUI_Spline, DailyEffectTool, FinishAniComp,
                  FrameAnimationPlayer, SkeletalMultiplySkin, UISkeletalAnimPlayer, UiParticles,
                  ZephPaintEffect>();
  // Screens of other shapes
  RegisterClasses<AutoAdjust, BgAutoScaler, DecorateAutoScale, DecorateAutoScale_splash, ScreenAdaptScaler,
                  UIAdaptPosFromDesign, ViewportBgCtrl, dialogPos>();
  // Drawing
  RegisterClasses<UICamera, UICanvasRenderOrder, UIEffectRenderOrder, UIModelRenderOrder>();

  RegisterWindows<ButtonGuide, Panel_CommonDownPopView, Panel_CommonTipView, Panel_MessageBox,
                  Panel_TopMaskWindow, TopTipWindow>();
  StartUp::Fill<GameSoundHelp>(StartUpStep::GameSoundHelp);
  StartUp::Fill<UISkinManager>(StartUpStep::UISkinManager);
}

}  // namespace vessa
