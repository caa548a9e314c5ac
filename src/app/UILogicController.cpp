/*
 * Leads a clicked picture to the painting window, to its details or to an offer to unlock it.
 * OnPictureItemClick() chooses the way; a picture that may be painted gets the loading window, and
 * OnLoadPaintPictureFinished() then opens Panel_PaintView with the loaded data.
 * m_pictureItemClickArgs holds the click that is being opened, and m_touch counts its changes, so
 * that late answers can tell whether they are still wanted. While a reward video plays,
 * m_preparedPic names the picture that is loaded in advance, until it is opened or given up.
 */
#include "app/UILogicController.h"

#include "analytics/AdEvents.h"
#include "analytics/Liquidity.h"
#include "analytics/PictureEvents.h"
#include "analytics/StatisticsHelper.h"
#include "app/GameMainWindow.h"
#include "app/LoadingController.h"
#include "app/TokenOrVideo.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "framework/GameEvents.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Common.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "framework/tasks/RoutineRunner.h"
#include "framework/tools/GameUtil.h"
#include "paint/PaintController.h"
#include "sdk/SDKManager.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using StatisticsHelper::Scenes_ShowAd;

void UILogicController::OnInit()
{
  LoadingController::Instance();
  using namespace UIBridge;
  onPictureItemClick.Subscribe(this, &UILogicController::OnPictureItemClick);
  onAfterPaintViewExit.Subscribe(this, &UILogicController::OnPaintViewExit);
  onFinishTransViewReadyExit.Subscribe(this, &UILogicController::OnFinishTransViewReadyExit);
  onAfterPaintFinishViewExit.Subscribe(this, &UILogicController::OnPaintFinishViewExit);
  onAfterJigsawFinishViewExit.Subscribe(this, &UILogicController::OnJigsawFinishViewExit);
  onLoadingViewExit.Subscribe(this, &UILogicController::OnLoadingViewExit);
  onLoadPaintPictureFinished.Subscribe(this, &UILogicController::OnLoadPaintPictureFinished);
  onDetailViewBtnClick.Subscribe(this, &UILogicController::OnDetailViewBtnClick);
  onFeatureThemeDetailViewAfterShow.Subscribe(this, &UILogicController::HideMain);
  onFeatureThemeDetailViewHandHide.Subscribe(this, &UILogicController::OnFeatureThemeDetailHide);
  onPictureSetDetailViewAfterShow.Subscribe(this, &UILogicController::HideMain);
  onPictureSetDetailViewHandHide.Subscribe(this, &UILogicController::OnPictureSetDetailHide);
  GameResponse::Common::onRefreshNetGlobalConfig.Subscribe(this,
                                                           &UILogicController::OnRefreshNetGlobalConfig);
  SDKManager::Instance()->UMPShowComplete.Subscribe(this, &UILogicController::UMPShowComplete);
}

// Needs args.extraData, which OnPictureItemClick() checks first.
static void ReportClick(const PictureItemClickArgs& args)
{
  using namespace StatisticsHelper;
  const NormalPicClickExtraData& data = *args.extraData;
  SendRecommended_PicClick(args.picName);
  Send_ImageFunnel(Action_ImageFunnel::click, args.picName, &data);
  Send_Act_Like_Pic_WithCheckInLike(Action_Act_Like_Pic::click, args.picName, &data);
  if (data.viewType == PicViewType::Gallery)
    Send_Act_Category_Image(Action_Act_Category_Image::click, data.galleryName, args.picName, data.dataIndex);
  if (data.isRecommend)
    RecomImageFunnel::Send_ClickRecommendPic(args.picName);
}

void UILogicController::OnPictureItemClick(const PictureItemClickArgs& args)
{
  if (args.picName.empty())
    return Log::Error("UILogicController => __OnPictureItemClick, picName is nullOrEmpty, viewType = " +
                      std::to_string(int(args.GetViewType())));
  if (!args.extraData)
    return Log::Error("UILogicController => __OnPictureItemClick, args.extraData is null, picName = " +
                      args.picName);
  // Set from the start of a video until its offer ends or the delay in OnVideoStart() is over.
  if (m_isReadyWatchVideo)
    return Log::Warning("正在准备播放视频进图，阻止点击事件响应");
  ReportClick(args);
  // Recommended pictures open for painting even if they are finished.
  const bool isRecommended = args.GetViewType() == PicViewType::Recommend;
  const bool isFinished = !isRecommended && DataHelper::IsPictureHasFinished(args.picName);
  if (!isFinished) {
    StatisticsHelper::Liquidity::ClickUnfinishPicture();
    DataHelper::RecordRecentPicDatas(RecentPicDataType::recentClick, args.picName);
  }
  // A recommended picture replaces the remembered click only when it really opens. If the player
  // declines the offer, the earlier click is still in place.
  if (!isRecommended)
    SetPictureItemClickArgs(args);
  // EnterDetailView() reads the remembered click, not "args". That works because a recommended
  // picture can't get here: isFinished is false for it and its view type isn't MyPaint.
  if (isFinished ||
      (args.GetViewType() == PicViewType::MyPaint && DataHelper::IsPictureHasPainted(args.picName)))
    return EnterDetailView();
  if (!DataHelper::GetPicUnlokData(args.picName, args.GetPicTypeInUI()))
    return UnlockPicture(args);
  if (isRecommended)
    SetPictureItemClickArgs(args);
  OpenPicture(args.picName, true);
}

// Remembers the click that opens a picture. First stops loading a picture that was prepared during a video,
// and calls the click's beforeEnterAction, which can close the clicked window.
void UILogicController::SetPictureItemClickArgs(const PictureItemClickArgs& args)
{
  StopPreparedPicture();
  if (const auto action = args.beforeEnterAction)
    action();
  m_pictureItemClickArgs = args;
  m_pictureItemClickArgs.beforeEnterAction = nullptr;
  // Gets its own copy, so that later changes to the sender's data don't alter the remembered
  // click. extraData must not be null here.
  m_pictureItemClickArgs.extraData = std::make_shared<NormalPicClickExtraData>(*args.extraData);
  StatisticsHelper::SetPicExtraDataForImageFunner(m_pictureItemClickArgs.extraData,
                                                  m_pictureItemClickArgs.picName);
  // Makes the answers of earlier offers outdated. An offer made at 7, for example, no longer opens
  // its picture once another click has raised this to 8.
  ++m_touch;
}

// Forgets the click. A new m_touch also keeps an offer that is still open from opening its picture
// later.
void UILogicController::ClearPaintPicInfo()
{
  StopPreparedPicture();
  m_pictureItemClickArgs = {};
  StatisticsHelper::SetPicExtraDataForImageFunner(nullptr, {});
  ++m_touch;
}

void UILogicController::EnterDetailView() const
{
  const std::string& picName = m_pictureItemClickArgs.picName;
  // A group of jigsaws that are all finished has its own detail screen, if one is registered.
  // Otherwise the usual window is shown.
  if (ScreenOpeners::ShowJigsawDetail.IsFilled() && DataHelper::IsJigsawGroupAllFinish(picName))
    return ScreenOpeners::ShowJigsawDetail(picName, m_pictureItemClickArgs);
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("picName", picName);
  context->Add("viewType", m_pictureItemClickArgs.GetViewType());
  context->Add("newComeItem", m_pictureItemClickArgs.GetPictureWindow());
  UIManager::Instance()->ShowWindow("Panel_PaintDetail", context);
}

// Offers the picture for a token or a video. If the player pays but has clicked another picture meanwhile,
// this one is unlocked, not opened.
void UILogicController::UnlockPicture(const PictureItemClickArgs& args)
{
  using TokenOrVideo::Paid;
  // Captures only the name and changes only data, because it can run after the window with the
  // picture has closed.
  const auto give = [picName = args.picName](Paid) {
    DataHelper::AddWatchUnlockVideoPic(picName);
    return true;
  };
  const auto onEnd = [this, args, touch = m_touch](Paid paid) {
    // Comes before the check of m_touch, so that even an outdated answer allows clicks again.
    m_isReadyWatchVideo = false;
    if (touch != m_touch)
      return;
    if (paid == Paid::Nothing)
      StopPreparedPicture();
    else if (paid == Paid::Token)
      OnUnlockedByToken(args);
    else
      // Waits three frames. The game was paused during the video, so it first has to receive the result of
      // the download.
      RoutineRunner::DelayDoActionOnMultiFrame(this, 3, [=, this] {
        // Checked a second time, because the player can click another picture during the three
        // frames.
        if (touch == m_touch)
          OnUnlockedByVideo(args);
      });
  };
  TokenOrVideo::Ask(this, {.label = args.picName,
                           .scene = Scenes_ShowAd::unlock_pic,
                           .picName = args.picName,
                           .give = give,
                           .onEnd = onEnd,
                           .tokenReason = PropChangedReason::UnlockPic,
                           .onVideoStart = [this, picName = args.picName] { OnVideoStart(picName); }});
}

// Opens the picture without an interstitial ad. Except for recommended pictures, the cooldown
// starts as if an ad had been shown, which also delays the next one.
void UILogicController::OnUnlockedByToken(const PictureItemClickArgs& args)
{
  const bool isRecommended = args.GetViewType() == PicViewType::Recommend;
  if (isRecommended)
    SetPictureItemClickArgs(args);
  OpenPicture(args.picName, false);
  if (!isRecommended)
    ScreenOpeners::StartInterstitialCooldown();
}

// Loads the picture while the video plays.
void UILogicController::OnVideoStart(const std::string& picName)
{
  // Stored so that StopPreparedPicture() can later cancel the loading under the same name.
  m_preparedPic = picName;
  UIBridge::onReadyWatchVideoToEnterPic.Raise({.picName = picName});
  m_isReadyWatchVideo = true;
  // Allows clicks again even if the end of the video is never reported.
  RoutineRunner::DelayDoAction(this, 2, [this] { m_isReadyWatchVideo = false; });
}

// Doesn't go through OpenPicture(), so no interstitial ad follows the video and onClickEnterGame
// isn't raised here.
void UILogicController::OnUnlockedByVideo(const PictureItemClickArgs& args)
{
  // Must be cleared first: SetPictureItemClickArgs() calls StopPreparedPicture(), which would
  // otherwise report the picture as given up just before it opens.
  m_preparedPic.clear();
  if (args.GetViewType() == PicViewType::Recommend)
    SetPictureItemClickArgs(args);
  ShowLoadingView(args.picName);
  UIBridge::onFinishWatchVideoToEnterPic.Raise({.picName = args.picName, .isWatchVideoSuccess = true});
}

void UILogicController::StopPreparedPicture()
{
  // The name is taken out before the event is raised, so a repeated call, even from a handler of
  // the event, does nothing.
  if (const std::string picName = std::exchange(m_preparedPic, {}); !picName.empty())
    UIBridge::onFinishWatchVideoToEnterPic.Raise({.picName = picName, .isWatchVideoSuccess = false});
}

void UILogicController::OpenPicture(const std::string& picName, bool isWatchInterstitialAD)
{
  ShowLoadingView(picName);
  SendEnterGameMsg(picName, isWatchInterstitialAD);
}

// Whether the window must close when the loading window opens: all screens and dialogs, but no effects that
// play above them.
static bool LiesBelowLoading(const UIWindowProperty& window)
{
  // Relies on the order of UIWindowType: types before Top always close. At Top itself, the black
  // mask tells a dialog from an effect.
  return window.windowType < UIWindowType::Top ||
         (window.windowType == UIWindowType::Top && window.bgMaskMode == UIWindowBgMaskMode::Black);
}

// Hides all windows below the loading window, including one that another finger has opened at the same
// moment. A window that is still appearing can't be hidden, so it is destroyed.
static void HideWindowsBelowLoading()
{
  UIManager& windows = *UIManager::Instance();
  const std::vector<BaseWindow*> shown = windows.GetAllShownWindows();
  // Held as Ref, because closing one window can destroy another in the list. The check for null
  // then skips it.
  for (const Ref<BaseWindow>& window : std::vector<Ref<BaseWindow>>(shown.begin(), shown.end())) {
    if (!window || !LiesBelowLoading(window->GetWindowProperty()))
      continue;
    if (window->IsLock())
      windows.DestroyWindow(*window);
    else
      // Only the main window is hidden with an animation: it fades out below the loading window.
      window->Hide(window.Get() == GameMainWindow::instance.Get());
  }
}

void UILogicController::ShowLoadingView(const std::string& picName)
{
  // Comes first, so that the loading window isn't among the windows to be hidden.
  HideWindowsBelowLoading();
  LoadingController::Instance()->ShowLoadingWindow(picName);
  UIManager::Instance()->DestroyForgottenWindows();
  GameUtil::ClearMemory(true);
}

// Whether the picture must be downloaded. Then an ad waits three frames, so that the download starts first.
static bool MustBeDownloaded(const std::string& picName)
{
  const PicDataPtr picture = DataHelper::GetGenericPicData(picName);
  // A picture without data counts as not needing a download, so its ad isn't delayed.
  return picture && !picture->GetIsLocal() && !Files::Exists(PathDefine::GetDownloadedImageDataPath(picName));
}

void UILogicController::SendEnterGameMsg(const std::string& picName, bool isWatchInterstitialAD)
{
  // Reset even if no ad is wanted. If the first picture is opened with a token, the next one is no
  // longer treated as the first.
  const bool isFirst = std::exchange(m_isFirstEnterPic, false);
  UIBridge::onClickEnterGame.Raise({.nameId = picName});
  if (isWatchInterstitialAD) {
    // Captures copies, because it can run three frames later, when the caller's picName may be
    // gone.
    const auto show = [=, this] { ShowInterstitialAdOnEnter(picName, isFirst); };
    if (MustBeDownloaded(picName))
      RoutineRunner::DelayDoActionOnMultiFrame(this, 3, show);
    else
      show();
  }
  eventOf<GameEventType::Paint_UI_StartGame_>.Raise();
}

void UILogicController::ShowInterstitialAdOnEnter(const std::string& picName, bool isFirst)
{
  const int limit = ServerConfigHelper::GetInterAdABTest_EnterPic();
  // With a limit of 3, the first picture opens without an ad if 0 to 3 pictures are finished; from
  // 4 on, the usual check decides. A negative limit turns this exception off.
  if (isFirst && limit >= 0 && DataHelper::GetRecordFinishedPicCount() <= limit) {
    Log::Info("冷启动首次进图插屏, 但未达到AB测数量(inter_cd_start_test = " + std::to_string(limit) + ")");
    // Starts the cooldown although no ad was shown, so skipping this ad doesn't simply move it to
    // the next occasion.
    ScreenOpeners::StartInterstitialCooldown();
    return;
  }
  ShowInterstitialAd(picName, IVTrigger::enter);
}

void UILogicController::ShowInterstitialAd(const std::string& picName, IVTrigger trigger)
{
  if (!ScreenOpeners::IsInterstitialDue(trigger))
    return;
  // Any trigger other than enter and exit is reported as finish_color.
  const Scenes_ShowAd scene = trigger == IVTrigger::enter  ? Scenes_ShowAd::enter_pic
                              : trigger == IVTrigger::exit ? Scenes_ShowAd::exit_color
                                                           : Scenes_ShowAd::finish_color;
  ScreenOpeners::ShowInterstitial(picName, scene);
}

// Whether to show the tutorial: once, with the first picture that the player has never finished before. Not
// if one of three other apps is installed on the phone.
static bool CheckIsNeedShowNewUserGuide(const std::string& picName)
{
  // The opener is checked first: while no tutorial is registered, the saved flag stays set and the
  // tutorial can still come later.
  if (!ScreenOpeners::ShowNewUserGuide.IsFilled() || DataHelper::IsPicHaveFinished(picName) ||
      !GamePrefs::GetBool(GamePrefsKey::IsNeedShowNewUserGuide))
    return false;
  SDKManager& sdk = *SDKManager::Instance();
  return !sdk.IsInstallApp(AppType::Pellora) && !sdk.IsInstallApp(AppType::Glimmerly) &&
         !sdk.IsInstallApp(AppType::Dabwell);
}

void UILogicController::OnLoadPaintPictureFinished(const LoadPaintPictureFinishedArgs& args)
{
  // Decided before the painting window opens, because that window is told through its context
  // whether the tutorial will run.
  const bool isInGuide = CheckIsNeedShowNewUserGuide(args.picName);
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("runtimeData", args.runtimeData);
  context->Add("picName", args.picName);
  context->Add("isBlackTexture", args.isDetectedBlackTexture);
  context->Add("isInNewUserGuide", isInGuide);
  // Catches windows that were opened while the picture was loading; ShowLoadingView() has hidden
  // only the earlier ones.
  HideWindowsBelowLoading();
  UIManager::Instance()->HideWindow<GameMainWindow>(false);
  PaintController::Instance()->Show();
  UIManager::Instance()->ShowWindow("Panel_PaintView", context);
  if (m_pictureItemClickArgs.GetViewType() == PicViewType::FlipActivity)
    SetAgent(nullptr);
  if (!isInGuide)
    return;
  // Cleared only when the tutorial really starts. A picture that was finished before leaves the
  // flag set for a later one.
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  GamePrefs::Save();  // otherwise a killed program would show the tutorial again
  ScreenOpeners::ShowNewUserGuide(args.picName);
}

}  // namespace vessa
