#include "paintview/ClickPaintLogic.h"

#include "framework/ScreenOpeners.h"
#include "framework/events/Finish.h"
#include "framework/events/Painting.h"
#include "paint/ClickPaintRecord.h"
#include "paint/PaintController.h"
#include "paint/PaintSetting.h"
#include "paintview/PaintTool_QuickPainter.h"

namespace vessa {

void ClickPaintLogic::OnInit()
{
  Subscribe(GameResponse::Paint::onPaintRoom, &ClickPaintLogic::OnPaintRoom);
  Subscribe(GameResponse::Paint::onPaintQuickUsed, &ClickPaintLogic::CheckToOpenClickPaint);
  Subscribe(UIBridge::onAfterDeletePicture, &ClickPaintLogic::OnAfterDeletePicture);
}

// While the power-up is active, each painted room counts against its limit, even a room in the selected
// colour.
void ClickPaintLogic::OnPaintRoom(const PaintRoomArgs& args)
{
  const auto record = PaintSetting::Get().record;
  if (!record || args.result != PaintResultType::Success)
    return;
  if (!record->ClickPaintIsOpen) {
    if (record->CollectEnergyCount < needCollectCount)
      UIBridge::onClickPaintCollectEnergyChange.Raise(++record->CollectEnergyCount);
    return CheckToOpenClickPaint();
  }
  if (record->RemainClickPaintCount > 0)
    UIBridge::onClickPaintRemainCountChange.Raise(--record->RemainClickPaintCount);
  if (record->RemainClickPaintCount <= 0)
    Switch(false);
}

// Starts the power-up when enough rooms are painted. While a bucket is painting, waits until it has finished.
void ClickPaintLogic::CheckToOpenClickPaint()
{
  const auto record = PaintSetting::Get().record;
  if (!record || record->CollectEnergyCount < needCollectCount || PaintTool_QuickPainter::IsPainting())
    return;
  record->RemainClickPaintCount = paintCount;
  record->CollectEnergyCount = 0;
  Switch(true);
}

void ClickPaintLogic::Switch(bool on)
{
  PaintController::Instance()->SetAutoSelectRoom(on);
  UIBridge::onPaintSettingChange_ClickPaint.Raise();
}

void ClickPaintLogic::CancelClickPaint()
{
  PaintSetting& setting = PaintSetting::Get();
  if (!setting.record || !setting.record->ClickPaintIsOpen)
    return;
  ++setting.currentGameCancelClickPaintCount;
  Switch(false);
}

void ClickPaintLogic::OnAfterDeletePicture(const DeletePictureArgs& args)
{
  if (const auto record = ScreenOpeners::GetClickPaintRecord(args.picName)) {
    record->CollectEnergyCount = 0;
    record->ClickPaintIsOpen = false;
  }
}

}  // namespace vessa
