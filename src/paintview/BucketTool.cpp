#include "paintview/BucketTool.h"

#include "analytics/AdEvents.h"
#include "analytics/ToolEvents.h"
#include "app/TokenOrVideo.h"
#include "config/Texts.h"
#include "data/DataHelper.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Format.h"
#include "engine/scene/Motion.h"
#include "framework/events/Data.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "paint/PaintController.h"
#include "paint/PaintSetting.h"
#include "paintview/BlockPanel.h"
#include "paintview/PaintTool_QuickPainter.h"
#include "ui/texts/StaticToolUI.h"

namespace vessa {

using namespace StatisticsHelper;

void BucketTool::OnWindowInitEnd()
{
  Subscribe(m_btn_main->onClick, &BucketTool::OnClick);
}

void BucketTool::OnWindowBeforeShow(UIWindowContextData*)
{
  SubscribeWhileShown(GameResponse::Data::onPropCountChanged, &BucketTool::Refresh);
  SubscribeWhileShown(GameResponse::Paint::onPaintRoom, &BucketTool::OnPaintRoom);
  SubscribeWhileShown(UIBridge::OnBucketGuideBeforeShow, &BucketTool::OnBucketGuideBeforeShow);
  SubscribeWhileShown(UIBridge::OnBucketGuide, &BucketTool::OnBucketGuide);
  m_isShow = PaintSetting::Get().AllowBucket;
  m_adOrFreeOnce = true;
  m_isFree = false;
  m_obj_mask->SetActive(false);
  Refresh();
  PaintViewHost::Instance()->TopRightLayout(false);
}

void BucketTool::OnWindowBeforeHide(UIWindowContextData*)
{
  if (auto* const wand = PaintTool_QuickPainter::Instance())
    wand->Stop();
  m_isShow = false;
}

BucketState BucketTool::GetState() const
{
  if (m_isFree)
    return BucketState::Free;
  if (DataHelper::GetPropCount(PropType::Bucket) > 0)
    return BucketState::Normal;
  return m_adOrFreeOnce ? BucketState::Ad : BucketState::Close;
}

void BucketTool::Refresh()
{
  using enum ZephTools::CoinsDisplayType;
  const BucketState state = GetState();
  if (state != BucketState::Close)
    return ZephTools::SetCoinsCountDisplay(m_txt_main,
                                           state == BucketState::Normal ? Count
                                           : state == BucketState::Ad   ? AD
                                                                        : Free,
                                           DataHelper::GetPropCount(PropType::Bucket), m_rect_txt.Get());
  if (!m_isShow || PaintTool_QuickPainter::IsPainting())
    return;
  m_isShow = false;
  if (PaintViewHost* const view = PaintViewHost::Instance())
    view->TopRightLayout(true);
}

void BucketTool::OnBucketGuideBeforeShow()
{
  m_isFree = true;
  Refresh();
}

void BucketTool::OnBucketGuide(const bool& isUsed)
{
  const bool hasStarted = isUsed && StartBucket();
  if (hasStarted)
    m_owesRoom = false;
  m_isFree = false;
  Refresh();
}

void BucketTool::OnClick()
{
  PaintViewHost* const view = PaintViewHost::Instance();
  if (!m_isShow || !view)
    return;
  if (!view->GetCurSelBlockItem())
    return view->DoRemindSelBlock();
  const BucketState state = GetState();
  if (state == BucketState::Ad) {
    Pay();
  } else if (state == BucketState::Normal && StartBucket()) {
    DataHelper::AddPropCount(-1, PropType::Bucket, PropChangedReason::Use);
    Send_UseTool(Object_UseTool::bucket, Status_UseTool::balance);
  }
}

static std::string GetQuestion()
{
  return Format(DataHelper::GetLocalizationText("Fill {0} areas?"), ServerConfigHelper::BucketShotNum());
}

void BucketTool::Pay()
{
  using TokenOrVideo::Paid;
  const int picture = PaintController::Instance()->GetPictureNumber();
  const auto use = [self = Ref(this), picture](bool isPaidByVideo = false) {
    const bool isHere = self && self->m_isShow && PaintController::Instance()->GetPictureNumber() == picture;
    const bool hasStarted = isHere && self->StartBucket(isPaidByVideo);
    if (hasStarted)
      self->m_adOrFreeOnce = false;
    return hasStarted;
  };
  const auto give = [use](Paid paid) {
    if (paid == Paid::Token)
      return use();
    if (use(true))
      Send_AddProp(Object_GetTool::paint_bucket, Source_AddProp::paint_bucket_ad);
    else  // the bucket couldn't start, so the player keeps it for later
      DataHelper::AddPropCount(1, PropType::Bucket, PropChangedReason::FinishWatchVideo,
                               {.savesAtOnce = true});
    Send_UseTool(Object_UseTool::bucket, Status_UseTool::ad_ready);
    return true;
  };
  const auto hasVideo = std::make_shared<bool>(false);
  TokenOrVideo::Ask(this, {.label = "Bucket",
                           .scene = Scenes_ShowAd::paint_bucket,
                           .give = give,
                           .onEnd =
                               [hasVideo](Paid paid) {
                                 if (*hasVideo && paid == Paid::Nothing)
                                   Send_UseTool(Object_UseTool::bucket, Status_UseTool::no_ad);
                               },
                           .thing = "reward/bucket",
                           .question = GetQuestion(),
                           .onVideoStart = [hasVideo] { *hasVideo = true; }});
}

// Starts to paint with the bucket. Returns false if nothing can be painted now.
bool BucketTool::StartBucket(bool isPaidByVideo)
{
  PaintViewHost* const view = PaintViewHost::Instance();
  auto* const wand = PaintTool_QuickPainter::Instance();
  if (!view || !wand || wand->OnAnimation() || !PaintController::Instance()->CanFocusRoom() ||
      view->GetBlockPanel().GetUnFinishGroups().empty())
    return false;
  if (const BlockItem* const colour = view->GetCurSelBlockItem())
    UIBridge::onUseBucket.Raise({.groupId = colour->GetGroupID(), .isPaidByVideo = isPaidByVideo});
  m_owesRoom = true;
  m_scaling.Kill();
  m_scaling = Tween().Append(ScaleTo(*m_rect_scale, 1.1333f, 0.5f));
  m_obj_mask->SetActive(true);
  m_maskCtrl->SetAmount(0);
  wand->StartPaint(
      view->GetBlockPanel(), GetObject(), [this](float progress) { m_targetValue = progress; },
      [this] { OnFinish(); });
  return true;
}

void BucketTool::OnPaintRoom(const PaintRoomArgs& args)
{
  if (args.result == PaintResultType::Success)
    m_owesRoom = false;
}

// Called after each run, even a stopped one. If the run hasn't painted a single room, the player gets the
// bucket back, unless it was free.
void BucketTool::OnFinish()
{
  if (std::exchange(m_owesRoom, false))
    DataHelper::AddPropCount(1, PropType::Bucket, PropChangedReason::FinishWatchVideo, {.savesAtOnce = true});
  m_obj_mask->SetActive(false);
  m_scaling.Kill();
  m_scaling = Tween().Append(ScaleTo(*m_rect_scale, 1, 0.5f));
  Refresh();
}

void BucketTool::OnFrame()
{
  const float amount = m_maskCtrl->GetAmount();
  if (m_obj_mask->IsActive())
    m_maskCtrl->SetAmount(amount + (m_targetValue - amount) / 5);
}

}  // namespace vessa
