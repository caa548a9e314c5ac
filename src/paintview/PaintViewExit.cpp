#include "paintview/PaintViewExit.h"

#include <algorithm>

#include "analytics/PictureEvents.h"
#include "analytics/StatisticsHelper.h"
#include "data/ServerConfigHelper.h"
#include "engine/scene/Group.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "framework/events/Paint.h"
#include "net/NetDataHelper.h"
#include "paint/PaintController.h"
#include "paintview/PaintDragCtrl.h"
#include "paintview/PaintViewCloseBtnComp.h"
#include "paintview/Panel_PaintExitConfirm.h"
#include "paintview/Panel_PaintViewTransition.h"
#include "paintview/PopRewardChecker.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/windows/BaseWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void PaintViewExit::OnWindowInitEnd()
{
  Subscribe(m_btn_next->onClick, &PaintViewExit::ClickNext);
  UIManager::Instance()->PreLoadWindow<Panel_PaintViewTransition>();
  UIManager::Instance()->PreLoadWindow("Panel_PaintFinish");
}

void PaintViewExit::OnWindowBeforeShow(UIWindowContextData*)
{
  const std::string& picName = PaintController::Instance()->GetCurrentPicNameID();
  const FeaturePicInfo* const feature = NetDataHelper::GetPicFeaturePicInfo(picName);
  m_args = {.picName = picName, .isStoryPic = feature && feature->type == FeatureThemeType::Books};
  m_stage = Stage::Open;
  GetObject().Get<PaintViewCloseBtnComp>()->OnPaintViewShow();
  m_btn_next->GetObject().SetActive(false);
  m_inputMask->SetActive(false);
  m_topBar->SetActive(true);
  m_bottomPanel->SetActive(true);
  SubscribeWhileShown(GameResponse::Paint::onPreFinishAllPaint, &PaintViewExit::OnPreFinishAllPaint);
  SubscribeWhileShown(GameResponse::Paint::onFinishAllPaint, &PaintViewExit::OnFinishAllPaint);
}

void PaintViewExit::OnWindowBeforeHide(UIWindowContextData*)
{
  ++m_step;
  Panel_PaintExitConfirm::HideView();
}

// Closes the window. If the window is still opening, tries again in the next frame, because it can't be
// hidden yet.
void PaintViewExit::Exit(ExitReason reason, bool isAPScene)
{
  m_stage = std::max(m_stage, Stage::Leaving);
  if (GetWindow()->IsLock())
    return NextFrame([=, this] { Exit(reason, isAPScene); });
  m_args.exitReason = reason;
  m_args.isAPScene = isAPScene;
  if (m_stage != Stage::Told)
    TellBefore();
  GetWindow()->Hide();
  UIBridge::onAfterPaintViewExit.Raise(m_args);
}

void PaintViewExit::TellBefore()
{
  m_stage = Stage::Told;
  UIBridge::onBeforePaintViewExit.Raise(m_args);
}

void PaintViewExit::OnPreFinishAllPaint(const PreFinishAllPaintArgs& args)
{
  if (IsLeaving())
    return;
  m_stage = Stage::Finishing;
  if (args.isUseAPScene && !m_args.isStoryPic)
    ReadyExit();
  else if (args.isUseAPScene)
    PaintController::Instance()->SetFinishTweenEnable(false);
}

void PaintViewExit::ReadyExit()
{
  PopRewardChecker::Instance()->StopCheck();  // a finished picture needs no more offers of hints
  GetObject().Get<PaintViewCloseBtnComp>()->OnPaintViewReadyExit();
  m_topBar->SetActive(false);
  m_bottomPanel->SetActive(false);
}

void PaintViewExit::OnFinishAllPaint(const FinishAllPaintArgs& args)
{
  if (IsLeaving())
    return;
  ReportFinish();
  m_stage = Stage::Open;
  GameSoundHelp::PlaySound2D("UI_Complete_Pic", 0.5f);
  if (args.isUseAPScene && !m_args.isStoryPic)
    m_btn_next->GetObject().SetActive(true);
  else
    Exit(ExitReason::PaintFinish, args.isUseAPScene);
}

void PaintViewExit::ReportFinish() const
{
  using namespace StatisticsHelper;
  const std::string& picName = m_args.picName;
  SendRecommended_PicFinish(picName);
  Send_ImageFunnel(Action_ImageFunnel::finish, picName);
  Send_Act_Like_Pic_WithCheckInLike(Action_Act_Like_Pic::finish, picName);
  const auto& click = GetPicExtraDataForImageFunner();
  if (click && click->viewType == PicViewType::Recommend)
    Send_V_Finish_Recommend(Action_V_Finish_Recommend::finish, ServerConfigHelper::GetRecommendABTest(),
                            picName);
  else if (click && click->viewType == PicViewType::Gallery)
    Send_Act_Category_Image(Action_Act_Category_Image::finish, click->galleryName, picName, click->dataIndex);
  const PaintTextureData* const data = PaintController::Instance()->GetCurrentPaintTextureData();
  SendFacebookImageEvent(Action_ImageFunnel::finish, picName, data ? int(data->rooms.size()) : 0);
}

void PaintViewExit::ClickNext()
{
  if (!IsLeaving())
    Exit(ExitReason::ClickNext, true);
}

bool PaintViewExit::CanGoBack() const
{
  return m_stage == Stage::Open && !GetWindow()->IsLock();
}

void PaintViewExit::ClickBack()
{
  if (!CanGoBack())
    return;
  if (m_btn_next->GetObject().IsActive())
    return ClickNext();
  if (!ServerConfigHelper::ShouldPaintExitConfirm())
    return GoBack();
  Panel_PaintExitConfirm::ShowView([self = Ref<PaintViewExit>(this)](bool leaves) {
    if (leaves && self && self->CanGoBack())
      self->GoBack();
  });
}

// Runs the step once: when the returned function is called, or after "latest" seconds if that comes first.
// Doesn't run the step if the window closes earlier.
std::function<void()> PaintViewExit::Next(Step step, float latest)
{
  const auto go = [self = Ref<PaintViewExit>(this), step, number = ++m_step] {
    if (!self || self->m_step != number)
      return;
    ++self->m_step;
    (self.Get()->*step)();
  };
  After(latest, go);
  return go;
}

// Fades out the top bar and slides out the palette while the view moves to the whole picture. Then calls
// ShowTransition().
void PaintViewExit::GoBack()
{
  m_stage = Stage::Leaving;
  m_inputMask->SetActive(true);
  PaintController::Instance()->HideHighlightRoomGroup();
  auto* const drag = PaintController::Instance()->GetSide<PaintDragCtrl>();
  const auto next = Next(&PaintViewExit::ShowTransition, 0.6f);
  constexpr float above = 300;  // height of buttons and tips above the panel
  m_bars = Tween()
               .Append(FadeTo(*m_topBar->Get<Group>(), 0, 0.25f))
               .Join(MoveTo(*m_bottomPanel, {0, -m_bottomPanel->GetRect().height - above}, 0.25f))
               .OnComplete([drag, next] {
                 if (!drag->IsResetTweening())
                   next();
               });
  drag->TweenFinish([this, next] {
    if (!m_bars.IsActive())
      next();
  });
}

// Puts a copy over the picture, then saves the painting and loads its new thumbnail, so that the list shows
// the latest state.
void PaintViewExit::ShowTransition()
{
  Panel_PaintViewTransition* const transition = Panel_PaintViewTransition::ShowView();
  transition->TakePicture();
  if (PaintController::Instance()->IsPaintDirty())
    TellBefore();
  transition->LoadPicture(m_args.picName, Next(&PaintViewExit::ExitWithTransition, 0.5f));
}

void PaintViewExit::ExitWithTransition()
{
  Exit(ExitReason::ClickBack, false);
  // A listener of onAfterPaintViewExit starts the copy's flight into the list. If none did, hides the copy.
  auto* const transition = UIManager::Instance()->GetWindow<Panel_PaintViewTransition>();
  if (transition && !transition->IsFlying())
    transition->Hide();
}

}  // namespace vessa
