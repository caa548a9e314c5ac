#include "paint/PaintAutoSaver.h"

#include "engine/base/Clock.h"
#include "framework/GameStatus.h"
#include "framework/events/Paint.h"
#include "paint/PaintController.h"

namespace vessa {

void PaintAutoSaver::OnCreated()
{
  Subscribe(GameResponse::Paint::onPaintInitFinish, &PaintAutoSaver::OnPaintInitFinish);
  Subscribe(GameResponse::Paint::onPaintRoom, &PaintAutoSaver::OnPaintRoom);
  Subscribe(GameResponse::Paint::onExitPaint, &PaintAutoSaver::OnExitPaint);
}

float PaintAutoSaver::CalcNextSaveProgress(float currentProgress)
{
  const int percent = int(std::floor(currentProgress * 100));
  return percent < 0 || percent >= 90 ? -1 : float(percent / 10 + 1) / 10;
}

void PaintAutoSaver::OnPaintInitFinish(const PaintInitFinishArgs& args)
{
  m_hasStarted = true;
  m_nextSaveProgress = CalcNextSaveProgress(args.runtimeData->CalculateTotalPaintProgress());
  m_lastSaveTime = Clock::GameTime();
}

void PaintAutoSaver::OnPaintRoom(const PaintRoomArgs& args)
{
  if (!Enable || !m_hasStarted || GameStatus::isNowPaintintByTestTools ||
      args.result != PaintResultType::Success)
    return;
  const float progress = args.runtimeData->CalculateTotalPaintProgress();
  const bool isMilestone = m_nextSaveProgress > 0 && progress >= m_nextSaveProgress;
  if (isMilestone || m_nextSaveProgress <= 0)
    m_nextSaveProgress = CalcNextSaveProgress(progress);
  m_isDue |= isMilestone;
}

void PaintAutoSaver::OnLateFrame()
{
  PaintController* const controller = PaintController::InstanceNotAutoCreate();
  if (!m_hasStarted || !controller)
    return;
  const bool isLate = controller->HasUnsavedSteps() && Clock::GameTime() - m_lastSaveTime >= 10;
  if (!std::exchange(m_isDue, false) && !isLate)
    return;
  m_lastSaveTime = Clock::GameTime();
  controller->SaveRecordData();
}

void PaintAutoSaver::OnExitPaint()
{
  m_hasStarted = m_isDue = false;
  m_nextSaveProgress = -1;
}

}  // namespace vessa
