#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/PlayerDataProxy.h"
#include "engine/Files.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Paint.h"
#include "paint/PaintCollectionCtrl.h"
#include "paint/PaintController.h"
#include "paint/PaintedPicture.h"

namespace vessa {

void PaintController::RestorePicSaveData()
{
  const auto saved = FileHelper::LoadPicSaveData(m_picNameID);
  if (!saved)
    return;
  for (const StepInfo& step : saved->record.steps) {
    Room* const room = m_data->GetRoom(step.roomID);
    if (!room)
      continue;
    PaintRooms({room}, {room, step.x, step.y, PaintCheckResult::Result::Success},
               {.checkRuntimeData = true, .record = true});
    m_PaintCollectionCtrl->OnRestoreRoom(room->roomID);
  }
}

// Rooms, and what they have brought: after a kill both are there, or none.
void PaintController::WriteRecord()
{
  const Files::Together together;
  if (PlayerDataProxy* const player = PlayerDataProxy::Get())
    player->AddBegunPic(m_picNameID, m_runtimeData->CalculateTotalPaintProgress());
  FileHelper::SavePicData({.picNameID = m_picNameID,
                           .timestamp = std::to_string(DataHelper::GetTimeStamp()),
                           .record = {m_steps}});
  if (PaintSetting::Get().record)
    ScreenOpeners::SaveClickPaintRecords();
}

void PaintController::SaveRecordData()
{
  if (GetCurrentPaintTextureData())
    WriteRecord();
}

void PaintController::CheckSave()
{
  if (GetCurrentPaintTextureData())
    SavePicData(false, true);
}

void PaintController::SavePicData(bool forceSave, bool canPaintOn)
{
  const bool hasNews = m_runtimeData->HasPaintedRoom() && m_isPaintDirty && m_saveDataDirty;
  if (!m_processor.GetPaintTexture() || (!forceSave && !hasNews))
    return;
  WriteRecord();
  m_saveDataDirty = false;

  const auto* const listener = GetSide<IPaintListener>();
  const auto* const hint = GetSide<IPaintHint>();
  GameResponse::Paint::onSavePaintedData.Raise(
      {.picNameID = m_picNameID,
       .isFinishPaint = m_state == State::Finished,
       .totalPaintTime = listener ? listener->GetTotalPaintTime() : 0,
       .totalUseHintCount = hint ? hint->GetUseHintCount() : 0,
       .totalUseBucketCount = hint ? hint->GetUseBucketCount() : 0,
       .runtimeData = m_runtimeData});
  GameResponse::Paint::onAfterSavePaintedData.Raise({});

  // A finished work without its colours keeps the images that it has.
  if (m_damage.colors && DataHelper::IsPictureHasFinished(m_picNameID))
    return;
  // Last, because they take longest: whenever the program is ended, the painting itself is written.
  const auto pixels = m_processor.GetPaintTexture()->SharePixels();
  FileHelper::SavePaintedPicture(
      m_picNameID,
      std::make_shared<PaintedPicture>(m_data, canPaintOn ? std::make_shared<Pixels>(*pixels) : pixels));
}

}  // namespace vessa
