#include "picture/Panel_FinishView.h"

#include "app/PopUITaskMananger.h"
#include "data/DailyReward.h"
#include "data/DataHelper.h"
#include "data/GamePrefsKey.h"
#include "data/ServerConfigHelper.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "paint/PaintController.h"
#include "picture/PaintPlaybackController.h"
#include "picture/Panel_PaintFinishTransition.h"
#include "picture/Panel_WallPaperFullView.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using ExitReason = PaintFinishViewExitArgs::ExitReason;

void Panel_FinishView::OnInitEnd()
{
  m_likeRoot->btnHandler.Set(this, [this](bool isPraised) {
    if (!IsLock())
      m_actions.Like(*m_likeRoot, isPraised);
  });
  GameResponse::Data::onPicWatermarkRemoved.Subscribe(this, &Panel_FinishView::OnPicWatermarkRemoved);
}

void Panel_FinishView::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const data = OpenedWith<FinishViewData>(showData, "viewData");
  m_viewData = data ? *data : FinishViewData();
  TakePicture();
  SetBtnStatus(m_viewData.picName, m_isWallpaperPic);
  AdjustPicSizeAndFrame();
  m_waterMarkPanel->Hide(false);
  m_otherPanel->SetActive(false);
  m_skipTip->Hide(false);
  BeginReport();
}

void Panel_FinishView::BeginReport()
{
  using namespace StatisticsHelper;
  m_actions = {.picName = m_viewData.picName,
               .status = Status__V_Detail_Page::finish,
               .source = DetailActions::GetSourceOfTab()};
  m_actions.SendEvent(Action_V_Detail_Page::show);
}

void Panel_FinishView::SetBtnStatus(const std::string& picName, bool isWallpaper)
{
  m_likeRoot->SetPraise(DataHelper::IsPicMyFavourite(picName), false);
  m_btn_fullView->GetObject().SetActive(isWallpaper);
}

void Panel_FinishView::AdjustPicSizeAndFrame()
{
  SetLayout(DetailViewLayoutUtil::GetNormalPicLayOut(m_isWallpaperPic));
}

void Panel_FinishView::SetLayout(const DetailViewLayoutUtil::Layout& layout)
{
  PlacePicture(layout.picture);
  const Vec2 whole = DetailViewLayoutUtil::GetTotalNormalSize(m_isWallpaperPic);
  m_rect_bottomPanel->SetHeight((GetObject().GetRect().height - whole.y) / 2 + layout.picture);
  m_bottomLayout->SetPadding({.top = layout.buttonTop});
  m_bottomLayout->SetSpacing(layout.buttonSpace);
}

void Panel_FinishView::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  BaseDoEnterAniation(std::move(onComplete));
}

void Panel_FinishView::BaseDoEnterAniation(std::function<void()> onComplete)
{
  OnBeforeEnterAnimation(m_viewData.startRect.Get());
  PlayEntrance(std::move(onComplete));
}

void Panel_FinishView::OnAfterShow(UIWindowContextData*)
{
  PopUITaskMananger::Instance()->SetActive(PopWindowScene::Finish, true, this);
  m_waterMarkPanel->ShowFor(m_viewData.picName);
  ReplayFinishPicture();
  PayForDayBefore();
  UIBridge::onPaintFinishViewAfterShow.Raise({});
}

// Gives the oldest daily reward of an earlier day that is still waiting, whichever picture was finished.
void Panel_FinishView::PayForDayBefore()
{
  const auto* const yesterday = DataHelper::GetDailyRewardOverDayData();
  if (ServerConfigHelper::Get_DailyRewardTest() && yesterday &&
      yesterday->rewardStatus == DailyRewardStatus::NoGet)
    ScreenOpeners::ShowDailyRewardTip(DailyRewardTipViewType::paintFinish);
}

void Panel_FinishView::OnReadyReplay()
{
  m_otherPanel->SetActive(false);
  m_skipTip->Show(true);
}

void Panel_FinishView::OnReplayFailOrFinish()
{
  m_otherPanel->SetActive(true);
  m_skipTip->Hide(true);
}

void Panel_FinishView::ReplayFinishPicture()
{
  OnReadyReplay();
  m_finishPicPanel->Replay(m_viewData.picName, true, [this] { OnReplayFailOrFinish(); });
}

void Panel_FinishView::SendDetailBtnClickMsg(DetailBtnType btnType)
{
  m_actions.Report(btnType);
}

void Panel_FinishView::OnClickButton(SceneObject& button)
{
  if (&button == &m_finishPicPanel->GetButton().GetObject()) {
    m_finishPicPanel->SkipReplay();
  } else if (&button == &m_btn_playBack->GetObject()) {
    ReplayFinishPicture();
    SendDetailBtnClickMsg(DetailBtnType::Replay);
  } else if (&button == &m_btn_fullView->GetObject()) {
    Panel_WallPaperFullView::ShowView(m_viewData.picName);
  } else if (&button == &m_btn_share->GetObject()) {
    SendDetailBtnClickMsg(DetailBtnType::Share);
    ShowShareAndSaveView(Panel_ShareAndSaveView::ActionType::share);
  } else if (&button == &m_btn_save->GetObject()) {
    SendDetailBtnClickMsg(DetailBtnType::Save);
    ShowShareAndSaveView(Panel_ShareAndSaveView::ActionType::save);
  } else if (&button == &m_waterMarkPanel->GetButton().GetObject()) {
    if (!m_waterMarkPanel->IsMoving())
      SendDetailBtnClickMsg(DetailBtnType::WaterMark);
  } else if (&button == &m_btn_continue->GetObject()) {
    OnContinueBtnClick();
  }
}

static int CountRooms()
{
  const auto painting = PaintController::Instance()->GetCurrentRuntimeData();
  return painting ? int(painting->GetFinishedRooms().size()) : 0;
}

void Panel_FinishView::ShowShareAndSaveView(Panel_ShareAndSaveView::ActionType actionType)
{
  PaintPlaybackHelper::BreakAndResetPlayback();
  m_finishPicPanel->ShowHighPicture();
  OnReplayFailOrFinish();
  Panel_ShareAndSaveView::ShowView({.picName = m_viewData.picName,
                                    .iswallPaper = m_isWallpaperPic,
                                    .roomCount = CountRooms(),
                                    .actionType = actionType,
                                    .picture = m_picture,
                                    .place = &m_finishPicPanel->GetObject()});
}

void Panel_FinishView::OnPicWatermarkRemoved(const PicWatermarkRemovedArgs& args)
{
  if (IsShown() && args.picNameID == m_viewData.picName)
    m_waterMarkPanel->Hide(true);
}

void Panel_FinishView::OnContinueBtnClick()
{
  if (IsLock() || !IsShown())
    return;
  const bool hasMorePieces =
      ScreenOpeners::ShowJigsawFinish.IsFilled() && DataHelper::IsJigsawPic(m_viewData.picName);
  SendDetailBtnClickMsg(DetailBtnType::Close);
  Exit(hasMorePieces ? ExitReason::JigsawContinClick : ExitReason::ClickExit);
}

void Panel_FinishView::OnAndroidBackDown()
{
  if (IsLock() || !IsShown())
    return;
  SendDetailBtnClickMsg(DetailBtnType::Close);
  Exit(ExitReason::ClickExit);
}

// Closes the screen. Unless the player leaves through the recommendations, a copy of the picture stays on the
// screen and flies to its next place: in a list, or among the pieces of its jigsaw.
void Panel_FinishView::Exit(ExitReason reason)
{
  if (reason == ExitReason::ClickRecommendExit || reason == ExitReason::ClickRecommendPic)
    return DoExit(reason);
  Panel_PaintFinishTransition::Hold(m_finishPicPanel->GetObject(), m_picture, [&] {
    if (reason != ExitReason::JigsawContinClick)
      UIBridge::OnFinishViewExit.Raise(this);
    DoExit(reason);
  });
}

void Panel_FinishView::DoExit(ExitReason reason)
{
  PaintPlaybackHelper::BreakAndResetPlayback();
  const PaintFinishViewExitArgs args{
      .exitReason = reason, .picName = m_viewData.picName, .picRect = m_rect_picPanel};
  UIBridge::onBeforePaintFinishViewExit.Raise(args);
  Hide();
  UIBridge::onAfterPaintFinishViewExit.Raise(args);
}

void Panel_FinishView::OnBeforeHide(UIWindowContextData*)
{
  PopUITaskMananger::Instance()->SetActive(PopWindowScene::Finish, false);
  PaintPlaybackHelper::BreakAndResetPlayback();
  m_finishPicPanel->ShowHighPicture();
}

void Panel_PaintFinish::OnInitEnd()
{
  Panel_FinishView::OnInitEnd();
  m_recommendPanel->Init();
  m_recommendPanel->picItemBtnHandler = [this](PictureItemClickArgs& click) { OnClickRecommended(click); };
  m_recommendPanel->endItemBtnHandler.Set(this, [this] { OnClickRecommendExit(); });
}

void Panel_PaintFinish::OnBeforeShow(UIWindowContextData* showData)
{
  Panel_FinishView::OnBeforeShow(showData);
  m_hasRecommendations = false;
  m_music.emplace("test_bgm_02");
  SubscribeWhileShown(UIBridge::onShareAndSaveViewOpenOrClose, &Panel_PaintFinish::OnShareAndSaveView);
  OnShareAndSaveView(false);
}

void Panel_PaintFinish::OnBeforeHide(UIWindowContextData* hideData)
{
  Panel_FinishView::OnBeforeHide(hideData);
  m_music.reset();
}

void Panel_PaintFinish::OnAfterHide(UIWindowContextData* hideData)
{
  Panel_FinishView::OnAfterHide(hideData);
  m_recommendPanel->OnWindowAfterHide();
}

void Panel_PaintFinish::OnReadyReplay()
{
  Panel_FinishView::OnReadyReplay();
  if (m_recommendPanel->isShown())
    m_recommendPanel->Hide(true);
  m_rect_petRoot->Play("congratulation", true);
}

void Panel_PaintFinish::OnReplayFailOrFinish()
{
  Panel_FinishView::OnReplayFailOrFinish();
  m_rect_petRoot->Play("finish_play", true);
  ShowRecommendations();
}

// Shows the drawer with recommended pictures, if there are any. Never for wallpapers and jigsaw pieces.
void Panel_PaintFinish::ShowRecommendations()
{
  using namespace StatisticsHelper;
  if (!IsShown() || m_recommendPanel->IsOpen() || m_isWallpaperPic ||
      DataHelper::IsJigsawPic(m_viewData.picName))
    return;
  if (!m_hasRecommendations) {
    std::vector<std::string> picNames = RecommendPanel::ChoosePictures(m_viewData.picName);
    m_hasRecommendations = !picNames.empty();
    if (!m_hasRecommendations)
      return;
    m_recommendPanel->SetPictures(std::move(picNames));
    Send_V_Finish_Recommend(Action_V_Finish_Recommend::show_entrance,
                            ServerConfigHelper::GetRecommendABTest());
  }
  m_recommendPanel->Show(true);
  ButtonGuide::Show(this, GamePrefsKey::IsShownRecommendGuide,
                    {{.way = ButtonGuide::Point,
                      .button = "recommendPanel/strip",
                      .endsBeside = true,
                      .move = ButtonGuide::NudgeUp}});
}

// Closes this screen only when the chosen picture may be opened.
void Panel_PaintFinish::OnClickRecommended(PictureItemClickArgs& click)
{
  using namespace StatisticsHelper;
  if (IsLock() || !IsShown())
    return click.picName.clear();
  Send_V_Finish_Recommend(Action_V_Finish_Recommend::click_picture, ServerConfigHelper::GetRecommendABTest(),
                          click.picName);
  click.beforeEnterAction = [self = Ref<Panel_PaintFinish>(this)] {
    if (self)
      self->Exit(ExitReason::ClickRecommendPic);
  };
}

void Panel_PaintFinish::OnClickRecommendExit()
{
  if (IsLock() || !IsShown())
    return;
  SendDetailBtnClickMsg(DetailBtnType::Close);
  Exit(ExitReason::ClickRecommendExit);
}

void Panel_PaintFinish::OnAndroidBackDown()
{
  if (m_recommendPanel->IsOpen())
    m_recommendPanel->Close();
  else
    Panel_FinishView::OnAndroidBackDown();
}

// A touch on the pet skips the replay or, after its end, starts it again.
void Panel_PaintFinish::OnClickButton(SceneObject& button)
{
  if (&button != m_btn_pet.Get())
    Panel_FinishView::OnClickButton(button);
  else if (m_otherPanel->IsActive())
    ReplayFinishPicture();
  else
    m_finishPicPanel->SkipReplay();
}

}  // namespace vessa
