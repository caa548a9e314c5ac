#include "paintview/Panel_PaintView.h"

#include <algorithm>

#include "analytics/PictureEvents.h"
#include "analytics/StatisticsHelper.h"
#include "app/GameHelper.h"
#include "app/PopUITaskMananger.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/base/Clock.h"
#include "engine/scene/Motion.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "framework/events/Painting.h"
#include "paint/PaintController.h"
#include "paint/PaintSetting.h"
#include "paintview/ClickPaintViews.h"
#include "paintview/PaintViewExit.h"
#include "paintview/Panel_BlackPictureTipView.h"
#include "paintview/Panel_Guide_BucketCtrl.h"
#include "ui/screen/UIConst.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

static Ref<Panel_PaintView> s_shown;

PaintViewHost* PaintViewHost::Instance()
{
  return s_shown.Get();
}

void Panel_PaintView::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Normal;
}

void Panel_PaintView::OnInitEnd()
{
  Subscribe(m_blockPanel->onSelItem, &Panel_PaintView::OnSelItem);
  m_commonTip->Init();
}

float Panel_PaintView::GetBlockPanelBottomDistance() const
{
  return GameHelper::GetPaintViewBottomSpaceSmart();
}

float Panel_PaintView::GetBlockPanelHeight() const
{
  return m_blockPanel->GetObject().GetRect().height;
}

float Panel_PaintView::GetBottomPanelHeight() const
{
  return m_bottomPanel->GetRect().height;
}

bool Panel_PaintView::IsHintShow() const
{
  return !GetObject().Get<PaintViewClickPaint>()->IsPanelShown();
}

bool Panel_PaintView::IsBucketShow() const
{
  const auto* const bucket = m_bucketTool ? m_bucketTool->Get<IPaintViewTool>() : nullptr;
  return IsHintShow() && bucket && bucket->IsShown();
}

// Makes the palette smaller on wide screens and keeps both bars away from the edges of phones with a notch.
void Panel_PaintView::Adapt()
{
  using namespace UIConst;
  const bool hasClickPaint = PaintSetting::Get().CanUseClickPaintFunc;
  PaintViewBlockPanelReduceHeight = hasClickPaint ? 0
                                                  : (1 - GameUtil::GetProportion_DesignSizeAndCanvasSize()) *
                                                        PaintViewBlockPanelHeight_Design;
  const float height = hasClickPaint ? PaintViewBottomHeight_AutoUI : PaintViewBottomHeight_Normal;
  m_bottomPanel->SetHeight(GetBlockPanelBottomDistance() + height - PaintViewBlockPanelReduceHeight);
  constexpr float above = 20;
  m_blockPanel->GetObject().SetPosition({0, -above - height + PaintViewBottomHeight_Normal});
  m_blockPanel->GetObject().SetHeight(PaintViewBlockPanelHeight_Design - PaintViewBlockPanelReduceHeight);
  m_topBar->SetPosition({0, -GetIphoneXDistanceIfNeed()});
  // On tablets, a tall picture covers the usual place of the percentage, but leaves space at its sides.
  if (GameUtil::IsIPad())
    m_percent->SetPlace(m_percentOnTablets->GetPlace());
}

// Sends the two screen areas into which pictures have to fit on tablets: the area above the palette with the
// top bar, for tall pictures, and without the top bar, for square ones.
void Panel_PaintView::SendPaintArea()
{
  const Canvas* const canvas = GetObject().GetAbove<Canvas>();
  const auto top = m_topBar->GetWorldCorners(), bottom = m_bottomPanel->GetWorldCorners();
  const Vec2 low = canvas->WorldToScreen(bottom[1]);
  const Vec2 high = canvas->WorldToScreen(top[2]), highInner = canvas->WorldToScreen(top[3]);
  UIBridge::onPaintAreaRectangleChanged.Raise({Rect::Between(low, high), Rect::Between(low, highInner)});
}

void Panel_PaintView::OnBeforeShow(UIWindowContextData* showData)
{
  const PaintController* const controller = PaintController::Instance();
  if (!controller || !controller->GetCurrentRuntimeData())
    return Hide();
  s_shown = this;
  const bool* const isInGuide = OpenedWith<bool>(showData, "isInNewUserGuide");
  m_isInNewUserGuide = isInGuide && *isInGuide;
  m_picName = controller->GetCurrentPicNameID();
  HasPaintOneRoom = false;
  m_stayTime = 0;
  m_isNeedPlayBlockAnimation = !DataHelper::IsPictureHasPainted(m_picName);
  ReportEntering();
  DataHelper::RecordPictureEnterCount(m_picName);
  GamePrefs::SetString(GamePrefsKey::lastLoginEnterPicName, m_picName);
  PopUITaskMananger::Instance()->SetActive(PopWindowScene::Paint, !m_isInNewUserGuide, this);

  Adapt();
  FillPalette();
  m_btn_reset->GetObject().SetActive(false);
  m_commonTip->Hide();
  SubscribeToAll();
  m_bottomPanel->SetPosition({0, 0});  // final position, from which the picture's area is calculated
  SendPaintArea();
  m_topRight->OnBeforeShow();
  m_bottomPanel->SetPosition({0, -GetBottomPanelHeight()});
  m_topGroup->SetAlpha(0);
  Panel_Guide_BucketCtrl::Instance()->OnUIBeforeShow();
  m_music.emplace("test_bgm_02");
}

void Panel_PaintView::SubscribeToAll()
{
  namespace Paint = GameResponse::Paint;
  SubscribeWhileShown(Paint::onPaintRoom, &Panel_PaintView::OnPaintRoom);
  SubscribeWhileShown(Paint::onPaintRoomHitFailed, &Panel_PaintView::OnPaintRoomHitFailed);
  SubscribeWhileShown(Paint::onFinishRoomGroup, &Panel_PaintView::OnFinishRoomGroup);
  SubscribeWhileShown(Paint::onRoomLongPress, &Panel_PaintView::OnRoomLongPress);
  SubscribeWhileShown(Paint::onHighlightRoomGroupChanged, &Panel_PaintView::OnHighlightChanged);
  SubscribeWhileShown(Paint::onNeedShowOrHideResetViewButton, &Panel_PaintView::OnResetButton);
  SubscribeWhileShown(UIBridge::onFinishNewUserGuide, &Panel_PaintView::OnFinishNewUserGuide);
}

void Panel_PaintView::FillPalette()
{
  const auto data = PaintController::Instance()->GetCurrentRuntimeData();
  std::vector<RuntimeRoomGroupPtr> groups = data->GetRemainGroups();
  groups.insert(groups.end(), data->GetFinishedGroups().begin(), data->GetFinishedGroups().end());
  std::ranges::sort(groups, {}, &RuntimeRoomGroup::groupID);
  m_blockPanel->InitData(groups);
  ShowProgress(data->CalculateTotalPaintProgress(), 0);
  const bool isComplete = data->IsFinishAll();
  m_notice->SetActive(isComplete);
  m_blockPanel->GetObject().SetActive(!isComplete);
}

void Panel_PaintView::ReportEntering() const
{
  using namespace StatisticsHelper;
  Send_ImageFunnel(Action_ImageFunnel::enter, m_picName);
  const auto& click = GetPicExtraDataForImageFunner();
  if (click && click->viewType == PicViewType::PersonalRecommend)
    Send_Personalized_Funnel(Action_Personalized_Funnel::enter, m_picName);
  const auto data = PaintController::Instance()->GetCurrentRuntimeData();
  const std::size_t rooms = data->GetRemainRooms().size() + data->GetFinishedRooms().size();
  SendFacebookImageEvent(Action_ImageFunnel::enter, m_picName, int(rooms));
}

void Panel_PaintView::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  constexpr float delay = 0.1f, seconds = 0.4f;
  NewTransition()
      .Insert(delay, FadeTo(*m_topGroup, 1, seconds))
      .Insert(delay, engine::MoveTo(*m_bottomPanel, {0, 0}, seconds))
      .OnComplete(std::move(onComplete));
}

void Panel_PaintView::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  onComplete();
}

void Panel_PaintView::OnAfterShow(UIWindowContextData*)
{
  m_stayTime = Clock::GameTime();
  RemindToSelectLater();
  UIBridge::onPaintViewAfterShow.Raise({});
  if (PaintController::Instance()->GetDamage().colors)
    Panel_BlackPictureTipView::TryShowView(m_picName);
}

// Adds to the player's painting time each second, so that saved and displayed values are up to date.
void Panel_PaintView::OnUpdate()
{
  if (Clock::GameTime() >= m_stayTime + 1)
    CountStay();
}

void Panel_PaintView::CountStay()
{
  if (m_stayTime > 0)
    DataHelper::AddTotalPaintTime(float(Clock::GameTime() - std::exchange(m_stayTime, Clock::GameTime())));
}

void Panel_PaintView::OnBeforeHide(UIWindowContextData*)
{
  if (s_shown.Get() != this)
    return;
  m_remindSelect.Stop();
  m_topRight->OnBeforeHide();
  PopUITaskMananger::Instance()->SetActive(PopWindowScene::Paint, false);
  CountStay();
  Panel_Guide_BucketCtrl::Instance()->OnUIBeforeHide();
  UIBridge::OnPaintViewHide.Raise();
  m_music.reset();
}

void Panel_PaintView::OnAfterHide(UIWindowContextData*)
{
  m_blockPanel->Clear();
  Panel_CommonTipView::HideView();
  s_shown = nullptr;
}

void Panel_PaintView::OnClickButton(SceneObject& button)
{
  if (&button == &m_btn_back->GetObject())
    OnAndroidBackDown();
  else if (&button == &m_btn_reset->GetObject())
    UIBridge::onClickResetEvent.Raise({});
}

void Panel_PaintView::OnAndroidBackDown()
{
  GetObject().Get<PaintViewExit>()->ClickBack();
}

}  // namespace vessa
