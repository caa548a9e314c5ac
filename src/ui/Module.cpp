#include "engine/scene/Templates.h"
#include "framework/StartUp.h"
#include "ui/buttons/ButtonExtras.h"
#include "ui/buttons/ClickLikeRoot.h"
#include "ui/buttons/DragDirectionEvent.h"
#include "ui/buttons/EntranceBadge.h"
#include "ui/buttons/FinishAniComp.h"
#include "ui/buttons/GrayBgBtn.h"
#include "ui/buttons/HighLightExampleComp.h"
#include "ui/buttons/PetPlace.h"
#include "ui/buttons/PlayerTouchListener.h"
#include "ui/buttons/ProgressBars.h"
#include "ui/buttons/SetItemSwitchComp.h"
#include "ui/buttons/TouchComponents.h"
#include "ui/buttons/UIEventListener.h"
#include "ui/effects/AwardAnimation.h"
#include "ui/effects/BaseUIEffect.h"
#include "ui/effects/CutToFit.h"
#include "ui/effects/DailyEffectTool.h"
#include "ui/effects/GlyphEffects.h"
#include "ui/effects/UIColorEffects.h"
#include "ui/effects/UICornerRadius.h"
#include "ui/effects/UIFillAmount_RoundCorner.h"
#include "ui/effects/UIFlowLight.h"
#include "ui/effects/UIFrostedGlass.h"
#include "ui/effects/UIGradient.h"
#include "ui/effects/UIGray.h"
#include "ui/effects/UIRenderOrders.h"
#include "ui/effects/UIShapeEffects.h"
#include "ui/effects/UIWaveMask.h"
#include "ui/effects/UiParticles.h"
#include "ui/effects/ZephPaintEffect.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/guides/CircleGuideImage.h"
#include "ui/guides/GuideMask.h"
#include "ui/guides/IntroduceMaskCtrl.h"
#include "ui/guides/PiantFinishSkipTip.h"
#include "ui/guides/SettingTipComp.h"
#include "ui/lists/CircleScrollTool.h"
#include "ui/lists/GridView.h"
#include "ui/lists/PageDots.h"
#include "ui/lists/PageView.h"
#include "ui/lists/ReuseScrollRect.h"
#include "ui/pictures/BaseNetPictureComp.h"
#include "ui/pictures/BasePictureComp_New.h"
#include "ui/pictures/PackageContent.h"
#include "ui/pictures/PackageImages.h"
#include "ui/pictures/PaintedSoFar.h"
#include "ui/screen/CurvePaths.h"
#include "ui/screen/FPS.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/screen/ScreenFits.h"
#include "ui/screen/StoryBgComp.h"
#include "ui/screen/UICamera.h"
#include "ui/screen/UIFadeComp.h"
#include "ui/screen/UIPoolSet.h"
#include "ui/skins/AnimatorTools.h"
#include "ui/skins/FrameAnimationPlayer.h"
#include "ui/skins/SkeletalMultiplySkin.h"
#include "ui/skins/UISkinAgent.h"
#include "ui/skins/UISpriteState.h"
#include "ui/texts/CountDownAgent.h"
#include "ui/texts/Figure.h"
#include "ui/texts/ImageText.h"
#include "ui/texts/LocalizationAgentQuestionnaire.h"
#include "ui/texts/TextLayoutEffects.h"
#include "ui/windows/Panel_CommonDownPopView.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/Panel_MessageBox.h"
#include "ui/windows/Panel_TopMaskWindow.h"
#include "ui/windows/TopTipWindow.h"
#include "ui/windows/UIManager.h"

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
  RegisterClasses<AutoFontSizeCtrl, CircleText, CircleText_pro, FPS, ImageText, LinkImageText,
                  LocalizationAgent, LocalizationAgentQuestionnaire, MyText, MyUnderLine, OutlineEx,
                  Text_AutoMiddle, Text_OffsetListener, Text_SetWidth, UISkinAgent, UISkinAgent_Active,
                  CutToFit, PaintedSoFar, UISkinAgent_CameraBgColor, UISkinAgent_Image, UISkinAgent_Skin,
                  UITextSpaceCharacterAdaptor, ZephLayout, ZephLayoutVertical_Text>();
  RegisterClasses<CircleGuideImage, CircleGuideShadow, GuideMask, IntroduceMaskCtrl, SettingTipComp>();
  RegisterClasses<CircleScrollTool, CircleScrollToolItem, CircleScrollToolPro, CustomDragScollRect,
                  DragDirectionEvent, GridView, MyScrollRect, PageView, PageViewItem, ReuseScrollRect,
                  ScrollView, ScrollViewItem>();
  RegisterClasses<AddBtnSoundTool, ButtonClickScale, ClickChecker, ClickLikeRoot, GrayBgBtn,
                  IntervalEmptyImage, RadioButton, ReadFirst, RecommendEnterBtn, ScaleButton,
                  SetItemSwitchComp, ToutchAnimationPlayer, UIButtonClickStateSync, UIButtonTargetEnableCtrl,
                  UIClickListener, UIEventListener, UIPointDownChecker, UIPressListener>();
  RegisterClasses<BaseCountDownComp, BaseNetPictureComp, BasePictureComp_New, CountDownAgent,
                  CustomProgressBar, EntranceBadge, Figure, HighLightExampleComp, PageDots, PetPlace,
                  PiantFinishSkipTip, ProgressBar, ProgressBar_Pro, SimpleProgressBar, StoryBgComp,
                  TopTipsController, UIMaskClipProgressBar, UIPoolSetAgent, UIProgressBar, UISpriteState>();
  RegisterClasses<ImageLoadSpriteComp, PackageContent, RawImageLoadTextureComp>();
  RegisterClasses<CircleImage, UIColorReplacement, UICornerRadius, UICornerRadius_Rectangle, UIDiffuseOverlay,
                  UIFadeComp, UIFillAmount, UIFillAmount_RoundCorner, UIFlowLight, UIFlowLightProcedural,
                  UIFlowLightProceduralOverlay, UIFrostedGlass, UIGradient, UIGray, UIGrayPro, UIHSV, UIMask,
                  UIToColor, UIWaveMask>();
  RegisterClasses<AnimatorSyncTool, AwardAnimation, BaseUIEffect, CAnimatorCtrl, CurveUI_Bezier,
                  CurveUI_Bezier_Up, CurveUI_Line, CurveUI_Spline, DailyEffectTool, FinishAniComp,
                  FrameAnimationPlayer, SkeletalMultiplySkin, UISkeletalAnimPlayer, UiParticles,
                  ZephPaintEffect>();
  RegisterClasses<AutoAdjust, BgAutoScaler, DecorateAutoScale, DecorateAutoScale_splash, ScreenAdaptScaler,
                  UIAdaptPosFromDesign, ViewportBgCtrl, dialogPos>();
  RegisterClasses<UICamera, UICanvasRenderOrder, UIEffectRenderOrder, UIModelRenderOrder>();

  RegisterWindows<ButtonGuide, Panel_CommonDownPopView, Panel_CommonTipView, Panel_MessageBox,
                  Panel_TopMaskWindow, TopTipWindow>();
  StartUp::Fill<GameSoundHelp>(StartUpStep::GameSoundHelp);
  StartUp::Fill<UISkinManager>(StartUpStep::UISkinManager);
}

}  // namespace vessa
