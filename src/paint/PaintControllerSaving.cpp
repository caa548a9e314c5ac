#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/PaintedImages.h"
#include "data/PlayerDataProxy.h"
#include "engine/files/Files.h"
#include "framework/GameEvents.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Paint.h"
#include "paint/PaintCollectionCtrl.h"
#include "paint/PaintController.h"
#include "paint/PaintedPicture.h"

namespace vessa {

void PaintController::RestorePicSaveData(const std::vector<StepInfo>& steps)
{
  for (const StepInfo& step : steps) {
    Room* const room = m_data->GetRoom(step.roomID);
    if (!room)
      continue;
    PaintRooms({room}, {room, step.x, step.y, PaintCheckResult::Result::Success},
               {.checkRuntimeData = true, .record = true});
    m_paintCollectionCtrl->OnRestoreRoom(room->roomID);
  }
}

static SavePaintedDataArgs DescribeWork(const PaintController& picture)
{
  const auto* const listener = picture.GetSide<IPaintListener>();
  const auto* const hint = picture.GetSide<IPaintHint>();
  return {.picNameID = picture.GetCurrentPicNameID(),
          .isFinishPaint = picture.GetCurrentState() == PaintController::State::Finished,
          .totalPaintTime = listener ? listener->GetTotalPaintTime() : 0,
          .totalUseHintCount = hint ? hint->GetUseHintCount() : 0,
          .totalUseBucketCount = hint ? hint->GetUseBucketCount() : 0,
          .runtimeData = picture.GetCurrentRuntimeData()};
}

// Saves the painted rooms together with the player's progress: after a crash, either both are saved or
// neither.
void PaintController::WriteRecord()
{
  const Files::Together together;
  if (PlayerDataProxy* const player = PlayerDataProxy::Get())
    player->RecordUnfinishedWork(DescribeWork(*this));
  FileHelper::SavePicData({.picNameID = m_picNameID,
                           .timestamp = std::to_string(DataHelper::GetTimeStamp()),
                           .record = {m_steps}});
  m_savedSteps = m_steps.size();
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
    Save(true);
}

// Saves the painting if it has changed. The rewards of a finished picture are saved together with it: after a
// crash, either both are saved or the picture finishes again when it is opened.
void PaintController::Save(bool canPaintOn)
{
  if (!m_finish.IsDone()) {
    m_fillAnimation->Complete(m_processor);
    m_state = State::Finished;
  }
  const Stored present{m_steps.size(), m_state == State::Finished};
  if (!m_processor.GetPaintTexture() || present == std::exchange(m_stored, present))
    return;
  const std::string picNameID = m_picNameID;  // copied, because listeners may close the picture
  std::shared_ptr<const PaintedPicture> painting;
  // If the picture's original colours are damaged, a finished painting keeps its old thumbnails.
  if (!m_damage.colors || !DataHelper::IsPictureHasFinished(picNameID)) {
    const auto pixels = m_processor.GetPaintTexture()->SharePixels();
    const bool mayChange = canPaintOn && !present.isFinished;
    painting =
        std::make_shared<PaintedPicture>(m_data, mayChange ? std::make_shared<Pixels>(*pixels) : pixels,
                                         PaintedImages::DescribeWork(m_steps, present.isFinished));
  }
  {
    const Files::Together workAndRewards;
    WriteRecord();
    TellWork();
    if (present.isFinished)
      TellFinish();
  }
  // The thumbnails come last because they take longest. If the program ends before, the painting itself is
  // already saved.
  if (painting)
    FileHelper::SavePaintedPicture(picNameID, painting);
}

void PaintController::TellWork()
{
  GameResponse::Paint::onSavePaintedData.Raise(DescribeWork(*this));
  GameResponse::Paint::onAfterSavePaintedData.Raise({});
}

void PaintController::TellFinish()
{
  const bool hasOwnColors = m_data->useOriginalPicColors, isAlive = m_endsAlive;
  const std::string picNameID = m_picNameID;
  GameResponse::Paint::onFinishAllPaint.Raise({picNameID, hasOwnColors, isAlive, m_runtimeData});
  eventOf<GameEventType::Paint_FinishAllPaint_>.Raise({picNameID, hasOwnColors, isAlive, m_runtimeData});
  if (!isAlive)  // an animated picture stays visible until its page is closed
    Hide();
}

}  // namespace vessa
