#include "analytics/Liquidity.h"
#include "analytics/PictureEvents.h"
#include "app/PopUITaskMananger.h"
#include "data/DataHelper.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Log.h"
#include "framework/events/Painting.h"
#include "paint/PaintController.h"
#include "paintview/PaintTool_QuickPainter.h"
#include "paintview/Panel_PaintView.h"
#include "sdk/SDKManager.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/windows/AfterQuiet.h"

namespace vessa {

void Panel_PaintView::ShowProgress(float progress, float seconds)
{
  m_progressTween.Kill();
  m_progressTween = Tween(m_shownProgress, progress, seconds, [this](float value) {
    m_shownProgress = value;
    m_progress->SetFill(value);
  });
  m_lb_progress->SetText(std::to_string(int(progress * 100)) + "%");
}

void Panel_PaintView::OnPaintRoom(const PaintRoomArgs& args)
{
  if (args.result != PaintResultType::Success) {
    if (m_isNeedPlayBlockAnimation)
      DoRemindSelBlock();
    return;
  }
  m_notice->SetActive(false);
  m_blockPanel->RefreshItemFillAmount(args.groupID);
  OnFirstPaint(*args.runtimeData);
  ShowProgress(args.runtimeData->CalculateTotalPaintProgress(), 0.3f);
}

// Once a room is painted, a picture that costs a video can be opened without one.
void Panel_PaintView::OnFirstPaint(const IPaintRuntimeData& data)
{
  using namespace StatisticsHelper;
  const bool isFirst = !std::exchange(HasPaintOneRoom, true);
  if (isFirst && !DataHelper::GetPicUnlokData(m_picName, DataHelper::PicTypeInUI::baseType))
    DataHelper::AddWatchUnlockVideoPic(m_picName);
  if (data.GetFinishedRooms().size() != 1)
    return;
  SendRecommended_PicStart(m_picName);
  Send_ImageFunnel(Action_ImageFunnel::start, m_picName);
  Send_Act_Like_Pic_WithCheckInLike(Action_Act_Like_Pic::start, m_picName);
  Liquidity::CheckPictureAction(Action_LiquidityPicRecord::start, m_picName);
}

void Panel_PaintView::OnPaintRoomHitFailed(const PaintRoomHitFailedArgs& args)
{
  const bool hasNoColour = args.type == PaintRoomHitFailedArgs::FailedType::NoSelectedGroup;
  if (m_isNeedPlayBlockAnimation || (hasNoColour && !GetCurSelBlockItem()))
    DoRemindSelBlock();
}

void Panel_PaintView::DoRemindSelBlock()
{
  if (m_commonTip->isShown() || PaintController::IsAutoSelectRoom())
    return;
  m_blockPanel->PlayTipSelAnimation();
  m_commonTip->Show("Pick a color from the palette to start", false);
}

void Panel_PaintView::RemindToSelectLater()
{
  m_remindSelect.Stop();
  if (m_isInNewUserGuide || !m_isNeedPlayBlockAnimation)
    return;
  m_remindSelect = Run(AfterQuiet("Panel_PaintView", 3, [this] { DoRemindSelBlock(); }));
}

void Panel_PaintView::OnSelItem(BlockItem* const&, const bool& isManual)
{
  m_isNeedPlayBlockAnimation = false;
  m_remindSelect.Stop();
  m_commonTip->Hide();
  if (isManual)
    DataHelper::AddAchievementFinishCount(1, AchievementRewardType::SwitchColorRoom, -1);
}

void Panel_PaintView::OnRoomLongPress(const RoomLongPressArgs& args)
{
  if (!args.isPainted && !PaintController::IsAutoSelectRoom())
    m_blockPanel->SelectItemByGroupId(args.groupID, true);
}

void Panel_PaintView::OnHighlightChanged(const HighlightRoomGroupChangedArgs& args)
{
  if (args.groupID == -1)
    m_blockPanel->UnSelectCurItem();
}

void Panel_PaintView::OnFinishRoomGroup(const FinishRoomGroupArgs& args)
{
  GameSoundHelp::PlaySound2D("finish", 1);
  if (UIConfigHelper::GetShakeSwitch())
    SDKManager::Instance()->DeviceVibrate(DeviceVibrateLevel::level2);
  BlockItem* const item = m_blockPanel->FindItem(args.groupID);
  if (!item)
    return Log::Error("PaintView => __FinishBlockItem, item 意外的为null, groupId = " +
                      std::to_string(args.groupID));
  if (m_blockPanel->IsItemFullVisible(*item))
    FinishBlockItem(*item, false);
  else
    m_blockPanel->AdjustItemToMiddle(*item, [this, item] { FinishBlockItem(*item, true); });
}

// Moves the button of a finished colour to the end of the palette, then calls SelectNextColour().
// wasOutOfView: whether the palette has scrolled to show the finished colour; it then scrolls on to the
// selected one.
void Panel_PaintView::FinishBlockItem(BlockItem& item, bool wasOutOfView)
{
  m_blockPanel->PlayItemFinishAnimation(item, [=, this, &item] {
    const int index = m_blockPanel->GetItemIndex(item.GetGroupID());
    m_blockPanel->MoveItemToLast(item);
    m_blockPanel->LayoutWithEffect([=, this, &item] {
      SelectNextColour(item, index);
      const BlockItem* const chosen = GetCurSelBlockItem();
      if (wasOutOfView && chosen && !m_blockPanel->IsItemFullVisible(*chosen))
        m_blockPanel->AdjustItemToMiddle(*chosen, nullptr);
    });
  });
}

// Selects the next unfinished colour, or none if the player has switched that off. Does nothing if he has
// already chosen another colour, or if the bucket is painting.
void Panel_PaintView::SelectNextColour(const BlockItem& finished, int index)
{
  if (GetCurSelBlockItem() != &finished || PaintTool_QuickPainter::IsPainting())
    return;
  if (UIConfigHelper::GetAutoSwitchStatus() && m_blockPanel->GetUnFinishItem(index))
    m_blockPanel->SelectNextItem(index);
  else
    PaintController::Instance()->HideHighlightRoomGroup();
}

void Panel_PaintView::OnResetButton(const NeedShowOrHideResetViewButtonArgs& args)
{
  m_resetBtnStatus = args.isShow;
  if (!m_isInNewUserGuide)
    m_btn_reset->GetObject().SetActive(args.isShow);
}

void Panel_PaintView::OnFinishNewUserGuide()
{
  m_isInNewUserGuide = false;
  PopUITaskMananger::Instance()->SetActive(PopWindowScene::Paint, true, this);
  m_btn_reset->GetObject().SetActive(m_resetBtnStatus);
}

}  // namespace vessa
