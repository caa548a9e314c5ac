#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "framework/events/Finish.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "paint/PaintController.h"

namespace vessa {

void PaintController::SubscribeRequests()
{
  Subscribe(UIBridge::onClickColorBlock, &PaintController::OnClickColorBlock);
  Subscribe(UIBridge::onClickResetEvent, &PaintController::OnClickReset);
  Subscribe(UIBridge::onUseQuickPainter, &PaintController::OnUseQuickPainter);
  // Finishes a picture that was already complete when it was opened. The player must see the finish, so the
  // painting screen has to appear first.
  Subscribe(UIBridge::onPaintViewAfterShow, &PaintController::CheckFinishPaint);
  Subscribe(UIBridge::onBeforePaintViewExit, &PaintController::OnBeforePaintViewExit);
  Subscribe(UIBridge::onBeforePaintFinishViewExit, &PaintController::ExitPaint);
  Subscribe(UIBridge::onPaintHighlightTextureSelect, &PaintController::OnHighlightTextureSelect);
  Subscribe(UIBridge::onPaintAreaRectangleChanged, &PaintController::OnPaintAreaChanged);
  if (auto* const dragCtrl = GetSide<IPaintDragCtrl>()) {
    Subscribe(dragCtrl->onPressUp, &PaintController::OnPressUp);
    Subscribe(dragCtrl->onLongPress, &PaintController::OnLongPress);
    Subscribe(dragCtrl->onAfterDragUpdate, &PaintController::OnAfterDragUpdate);
  }
}

void PaintController::OnClickColorBlock(const ClickColorBlockArgs& args)
{
  if (m_state != State::Ready)
    return;
  using TriggerType = SelectedRoomGroupArgs::TriggerType;
  static_assert(int(TriggerType::AutoSelected) == int(ClickColorBlockArgs::TriggerType::AutoSelected));
  const int old = std::exchange(m_selectedGroupID, args.groupId);
  ShowHighlightRoomGroup(args.groupId, !args.isRepeat);
  GameResponse::Paint::onSelectedRoomGroup.Raise({.groupID = args.groupId,
                                                  .oldGroupID = old,
                                                  .isNewGroup = !args.isRepeat,
                                                  .type = TriggerType(args.triggerType),
                                                  .runtimeData = m_runtimeData});
}

void PaintController::OnClickReset()
{
  if (CanFocusRoom())
    GetSide<IPaintDragCtrl>()->TweenResetView();
}

void PaintController::OnUseQuickPainter(const UseQuickPainterArgs& args)
{
  const bool paints = PaintBiggestRoom(args.groupId, true);
  if (args.onResult)
    args.onResult(paints);
}

void PaintController::OnBeforePaintViewExit(const PaintViewExitArgs& args)
{
  if (args.exitReason == PaintViewExitArgs::ExitReason::ClickBack)
    ExitPaint();
  else
    Hide();
}

void PaintController::ExitPaint()
{
  if (m_state == State::None)
    return;
  if (GetCurrentPaintTextureData())
    Save(false);
  if (GetCurrentPaintTextureData() && m_beginsAnew && !IsPaintDirty())
    DataHelper::DeletePicSaveData(m_picNameID, true);
  const auto* const listener = GetSide<IPaintListener>();
  GameResponse::Paint::onExitPaint.Raise(
      {.picNameID = m_picNameID,
       .isPainted = IsPaintDirty(),
       .isFinishPaint = GetIsFinishAllPaint(),
       .paintDuration = listener ? float(Clock::RealTime()) - listener->GetStartTime() : 0,
       .runtimeData = GetCurrentRuntimeData()});
  Hide();
  ResetPaint();
}

void PaintController::OnHighlightTextureSelect(const PaintHighlightTextureSelectArgs& args)
{
  m_material->SetColor("_HighlightTintColor", args.paintHighlightTextureColor);
}

void PaintController::OnPaintAreaChanged(const PaintAreaRectangleChanegedArgs& args)
{
  if (auto* const dragCtrl = GetSide<IPaintDragCtrl>())
    dragCtrl->SetStartScale(m_sizeType, m_rendererSize, args.screenRect, args.screenRect_withoutTopUI);
}

}  // namespace vessa
