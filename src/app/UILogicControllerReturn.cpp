#include <map>

#include "analytics/PictureEvents.h"
#include "app/CheckToShowPopWindowCtrl.h"
#include "app/GameMainWindow.h"
#include "app/UILogicController.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Log.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "net/NetDataHelper.h"
#include "paint/PaintController.h"
#include "ui/screen/FullViewTimer.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Functions that show the window to which the player returns. They depend on where the picture was clicked.
struct UILogicController::WaysBack {
  using Way = void (UILogicController::*)();

  Way afterLoading = &UILogicController::ShowMain;
  Way unfinished = &UILogicController::ShowMain;
  Way finished = &UILogicController::ShowMain;
};

const UILogicController::WaysBack& UILogicController::GetWaysBack(PicViewType type)
{
  using Flow = UILogicController;
  static const std::map<PicViewType, WaysBack> ways = {
      {PicViewType::Gallery, {&Flow::ShowMain, &Flow::ShowMain, &Flow::ShowGallery}},
      {PicViewType::MyPaint, {&Flow::ShowMain, &Flow::ShowUnfinishedWork, &Flow::ShowFinishedWork}},
      {PicViewType::Featured2, {&Flow::ShowLastFeature, &Flow::ShowLastFeature, &Flow::ShowFeature}},
      {PicViewType::Recommend, {&Flow::ShowMain, &Flow::ShowUnfinishedTab, &Flow::ShowFinishedTab}},
      {PicViewType::PersonalRecommend,
       {&Flow::ShowRecommendList, &Flow::ShowRecommendListOrUnfinished, &Flow::ShowRecommendListOrFinished}},
      {PicViewType::StoryDetail, {&Flow::ShowLastStory, &Flow::ShowLastStory, &Flow::ShowStory}},
      {PicViewType::FlipActivity, {&Flow::ShowFlipCard, &Flow::ShowFlipCard, &Flow::ShowFlipCard}},
      {PicViewType::PictureSet, {&Flow::ShowPictureSet, &Flow::ShowPictureSet, &Flow::ShowPictureSet}}};
  static const WaysBack others;
  const auto found = ways.find(type);
  return found == ways.end() ? others : found->second;
}

void UILogicController::SetAgent(IPictureWindowAgent* agent)
{
  if (m_pictureItemClickArgs.extraData)
    m_pictureItemClickArgs.extraData->windowAgent = agent;
}

void UILogicController::ShowMain()
{
  UIManager::Instance()->ShowWindow<GameMainWindow>();
}

// Remembers the window to which the player has returned. If there is none, shows the main window.
void UILogicController::ShowAgent(IPictureWindowAgent* agent)
{
  if (!agent)
    return ShowMain();
  SetAgent(agent);
}

void UILogicController::ShowGallery()
{
  ShowMain();
  if (GameMainWindow::instance->ShowPanelAtOnce(GameMainPanelType::Gallery))
    SetAgent(ScreenOpeners::GetGalleryWindow());
}

// Shows the collection that was open last, and offers its reward if that is due.
void UILogicController::ShowLastFeature()
{
  ShowAgent(ScreenOpeners::ShowFeatureTheme({.autoGetReward = true}));
}

void UILogicController::ShowLastStory()
{
  ShowAgent(ScreenOpeners::ShowFeatureStory({.autoGetReward = true}));
}

// Shows the collection of the finished picture and scrolls to this picture.
void UILogicController::ShowFeature()
{
  const std::string& picName = m_pictureItemClickArgs.picName;
  ShowAgent(
      ScreenOpeners::ShowFeatureTheme({.id = DataHelper::GetPicFeatureId(picName), .locationPic = picName}));
}

void UILogicController::ShowStory()
{
  const std::string& picName = m_pictureItemClickArgs.picName;
  ShowAgent(
      ScreenOpeners::ShowFeatureStory({.id = DataHelper::GetPicFeatureId(picName), .locationPic = picName}));
}

void UILogicController::ShowFlipCard()
{
  ShowMain();
  IPictureWindowAgent* const cards = ScreenOpeners::ShowFlipCard(m_pictureItemClickArgs.flipActivityID);
  if (cards && !m_pictureItemClickArgs.GetPictureWindow())
    SetAgent(cards);
}

void UILogicController::ShowPictureSet()
{
  ShowAgent(ScreenOpeners::ShowLastPictureSet({}));
}

// Opens the list of recommended pictures again, without an animation. Returns false if the list has no
// pictures left.
static bool ReopenRecommendList()
{
  constexpr bool checkValid = true, playAnimation = false;
  return ScreenOpeners::ShowRecommendPicList(checkValid, playAnimation);
}

void UILogicController::ShowRecommendList()
{
  if (!ReopenRecommendList())
    ShowMain();
}

void UILogicController::ShowRecommendListOrUnfinished()
{
  if (!ReopenRecommendList())
    ShowUnfinishedTab();
}

void UILogicController::ShowRecommendListOrFinished()
{
  if (!ReopenRecommendList())
    ShowFinishedTab();
}

void UILogicController::ShowWorksTab(PaintTagType tag)
{
  ShowMain();
  if (!GameMainWindow::instance->ShowPanelAtOnce(GameMainPanelType::Mine))
    return;
  ScreenOpeners::ShowWorks(tag, "");
  SetAgent(ScreenOpeners::GetWorksWindow());
}

void UILogicController::ShowUnfinishedTab()
{
  ShowWorksTab(PaintTagType::notFinish);
}

void UILogicController::ShowFinishedTab()
{
  ShowWorksTab(PaintTagType::finished);
}

// Shows the main window. If the tab "from" of the player's paintings is selected there, changes to the tab
// "to", which now contains the picture.
void UILogicController::FollowWork(PaintTagType from, PaintTagType to)
{
  ShowMain();
  const std::string& picName = m_pictureItemClickArgs.picName;
  if (GameMainWindow::instance->GetCurSelectingPanelType() == GameMainPanelType::Mine && !picName.empty() &&
      ScreenOpeners::GetWorksTag() == from)
    ScreenOpeners::ShowWorks(to, picName);
}

// A jigsaw counts as one painting: it is begun when any piece is painted, and finished when all pieces are.
void UILogicController::ShowUnfinishedWork()
{
  const std::string& picName = m_pictureItemClickArgs.picName;
  const auto jigsaw = DataHelper::GetJigsawPictureByPicName(picName);
  if (jigsaw ? DataHelper::IsJigsawGroupHasPainted(*jigsaw) : DataHelper::IsPictureHasPainted(picName))
    FollowWork(PaintTagType::finished, PaintTagType::notFinish);
  else
    ShowMain();
}

void UILogicController::ShowFinishedWork()
{
  const auto jigsaw = DataHelper::GetJigsawPictureByPicName(m_pictureItemClickArgs.picName);
  if (!jigsaw || jigsaw->IsFinishAll())
    FollowWork(PaintTagType::notFinish, PaintTagType::finished);
  else
    ShowMain();
}

void UILogicController::OnLoadingViewExit(const LoadingViewExitArgs& args)
{
  if (args.exitReason == LoadingViewExitArgs::ExitReason::LoadingFinish)
    return;
  (this->*GetWaysBack(m_pictureItemClickArgs.GetViewType()).afterLoading)();
  ClearPaintPicInfo();
  // Shows what the previous picture has earned, if the player went on from its finish screen.
  ScreenOpeners::CheckPetClothingWindow();
  ScreenOpeners::CheckRewardsAfterPainting();
}

void UILogicController::OnPaintViewExit(const PaintViewExitArgs& args)
{
  using Reason = PaintViewExitArgs::ExitReason;
  if (args.exitReason == Reason::ClickBack) {
    using StatisticsHelper::Action_ImageFunnel;
    const bool hasPaint = DataHelper::IsPictureHasPainted(args.picName);
    StatisticsHelper::Send_ImageFunnel(hasPaint ? Action_ImageFunnel::unfinish : Action_ImageFunnel::quit,
                                       args.picName);
    return BackToMainViewWithPicAnimation(args.picName);
  }
  const bool isStory = args.exitReason == Reason::PaintFinish && args.isStoryPic &&
                       UIManager::IsRegistered("Panel_FinishTransView");
  if (!isStory)
    return EnterPaintFinishView(args.picName, ShowFinishViewSource::PaintView, nullptr);
  if (args.isAPScene)
    PaintController::Instance()->Hide();
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("picName", args.picName);
  context->Add("isAPScene", args.isAPScene);
  UIManager::Instance()->ShowWindow("Panel_FinishTransView", context);
}

void UILogicController::OnFinishTransViewReadyExit(const FinishTransViewReadyExitArgs& args)
{
  EnterPaintFinishView(args.picName, ShowFinishViewSource::BeforeFinishView, args.picRect);
}

void UILogicController::EnterPaintFinishView(const std::string& picName, ShowFinishViewSource source,
                                             SceneObject* startRect)
{
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("viewData", FinishViewData{.picName = picName,
                                          .viewSource = source,
                                          .orgin_viewType = m_pictureItemClickArgs.GetViewType(),
                                          .startRect = startRect});
  const FeaturePicInfo* const feature = NetDataHelper::GetPicFeaturePicInfo(picName);
  const bool isStory =
      feature && feature->type == FeatureThemeType::Books && UIManager::IsRegistered("Panel_StoryFinish");
  UIManager::Instance()->ShowWindow(isStory ? "Panel_StoryFinish" : "Panel_PaintFinish", context);
}

void UILogicController::BackToMainViewWithPicAnimation(const std::string& picName)
{
  (this->*GetWaysBack(m_pictureItemClickArgs.GetViewType()).unfinished)();
  const auto onFinish = [=, this, touch = m_touch] {
    AfterExitPaintView(picName, ExitPaintViewReasonType::ClickExit, touch);
  };
  if (!ScreenOpeners::FlyPaintedPicture.IsFilled())
    return onFinish();
  if (!ScreenOpeners::FlyPaintedPicture(PrepareLanding(picName), IsWithoutFlight(), this, onFinish))
    Log::Error("Panel_PaintViewTransition 不存在，请检查代码");
}

void UILogicController::OnPaintFinishViewExit(const PaintFinishViewExitArgs& args)
{
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  using Reason = PaintFinishViewExitArgs::ExitReason;
  switch (args.exitReason) {
    case Reason::ClickExit:
      return ExitPaintView(BackToMainType::backToStart);
    case Reason::ClickRecommendExit:
      return ExitPaintView(BackToMainType::backToGallery);
    case Reason::ClickMoreStoryExit:
      return ExitPaintView(BackToMainType::backToStoryDetail);
    case Reason::ClickRecommendPic:
      return ClearPaintPicInfo();
    case Reason::JigsawContinClick:
      if (!ScreenOpeners::ShowJigsawFinish.IsFilled())
        return ExitPaintView(BackToMainType::backToStart);
      return ScreenOpeners::ShowJigsawFinish(args.picName, m_pictureItemClickArgs, args.picRect.Get());
  }
}

// Returns from the finished piece. The player can have touched another piece since, without opening it.
void UILogicController::OnJigsawFinishViewExit(const JigsawFinishViewExitArgs& args)
{
  m_pictureItemClickArgs.picName = args.picName;
  ExitPaintView(BackToMainType::backToStart);
}

void UILogicController::BackToMainView(BackToMainType backToMainType)
{
  const NetFeatureConfig* const feature =
      NetDataHelper::GetNetFeatureConfig(DataHelper::GetPicFeatureId(m_pictureItemClickArgs.picName));
  const bool isStory = feature && feature->type == FeatureThemeType::Books;
  const PicViewType viewType = m_pictureItemClickArgs.GetViewType();
  if (backToMainType == BackToMainType::backToStoryDetail && isStory)
    return ShowStory();
  if (backToMainType == BackToMainType::backToGallery)
    return ShowGallery();
  if (backToMainType == BackToMainType::backToStart && viewType == PicViewType::MyPaint && feature &&
      (isStory ? ScreenOpeners::ShowFeatureStory : ScreenOpeners::ShowFeatureTheme).IsFilled())
    return isStory ? ShowStory() : ShowFeature();
  (this->*GetWaysBack(viewType).finished)();
}

void UILogicController::ExitPaintView(BackToMainType backToMainType)
{
  BackToMainView(backToMainType);
  const std::string picName = m_pictureItemClickArgs.picName;
  const auto finish = [=, this, touch = m_touch] {
    AfterExitPaintView(picName, ExitPaintViewReasonType::PaintFinish, touch);
  };
  const auto playFeature = [=, this] {
    ScreenOpeners::PlayFinishFeature(m_pictureItemClickArgs.GetPictureWindow().Get(), this, finish);
  };
  if (!ScreenOpeners::FlyFinishedPicture(PrepareLanding(picName), IsWithoutFlight(), this, playFeature))
    playFeature();
}

// Scrolls to the picture if it isn't visible any more. For example, a new event card may have moved it down.
static void BringIntoView(IPictureWindowAgent& window, const std::string& picName)
{
  const SceneObject* const picture = window.GetPictureRectTransform(picName);
  if (!picture || !FullViewTimer::IsMiddleInView(window, *picture))
    window.MoveToPicItem(picName);
}

// Brings the picture into view in the list to which the player returns. The returned function finds its place
// there, where the flight of the picture ends; null if there is none.
std::function<SceneObject*()> UILogicController::PrepareLanding(const std::string& picName) const
{
  const Ref<IPictureWindowAgent> window = m_pictureItemClickArgs.GetPictureWindow();
  if (window)
    BringIntoView(*window, picName);
  return [window, picName] { return window ? window->GetPictureRectTransform(picName) : nullptr; };
}

bool UILogicController::IsWithoutFlight() const
{
  const PicViewType type = m_pictureItemClickArgs.GetViewType();
  return type == PicViewType::Pet || type == PicViewType::Sign || type == PicViewType::ChristmasSign;
}

// Checks what is due after the return from a picture, such as pop-ups and an ad. Does nothing if the player
// has clicked another picture before the flight ended.
void UILogicController::AfterExitPaintView(const std::string& picName, ExitPaintViewReasonType type,
                                           int touch)
{
  if (touch != m_touch)
    return;
  ScreenOpeners::CheckPetClothingWindow();
  ScreenOpeners::CheckLongPressGuidePic();
  ScreenOpeners::CheckRewardsAfterPainting();
  ScreenOpeners::CheckSeasonNotice();
  if (type == ExitPaintViewReasonType::PaintFinish)
    CheckToShowPopWindowCtrl::Instance()->CheckPopViewWhenFinishPainting(picName);
  else
    CheckToShowPopWindowCtrl::Instance()->CheckPopViewWhenLeavingPicture(picName);
  ShowInterstitialAdOnExit(picName, type);
  ClearPaintPicInfo();
}

void UILogicController::ShowInterstitialAdOnExit(const std::string& picName, ExitPaintViewReasonType type)
{
  if (type == ExitPaintViewReasonType::PaintFinish)
    return ShowInterstitialAd(picName, IVTrigger::finish);
  const int limit = ServerConfigHelper::GetInterAdABTest_BackToMain();
  if (limit >= 0 && DataHelper::GetRecordFinishedPicCount() <= limit)
    return Log::Info("中途退出插屏, 但未达到AB测数量(quit_unfinish_inter_test = " + std::to_string(limit) +
                     ")");
  ShowInterstitialAd(picName, IVTrigger::exit);
}

}  // namespace vessa
