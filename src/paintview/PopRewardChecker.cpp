#include "paintview/PopRewardChecker.h"

#include "data/GamePrefs.h"
#include "data/ServerConfigHelper.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Common.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "ui/windows/AfterQuiet.h"

namespace vessa {

static constexpr char dataKey[] = "__PopRewardCheckerData";

void PopRewardChecker::OnInit()
{
  m_data = GamePrefs::GetString(dataKey);
  Subscribe(GameResponse::Paint::onPaintRoom, &PopRewardChecker::OnPaintRoom);
  Subscribe(UIBridge::onClickColorBlock, &PopRewardChecker::OnClickColorBlock);
  Subscribe(UIBridge::onClickHelpGame, &PopRewardChecker::OnStep);
}

void PopRewardChecker::StartCheck()
{
  StopCheck();
  m_isPainting = true;
}

void PopRewardChecker::StopCheck()
{
  m_isPainting = false;
  m_wait.Stop();
}

void PopRewardChecker::OnPaintRoom(const PaintRoomArgs& args)
{
  if (args.result == PaintResultType::Success)
    OnStep();
}

void PopRewardChecker::OnClickColorBlock(const ClickColorBlockArgs& args)
{
  if (!args.isRepeat)
    OnStep();
}

void PopRewardChecker::OnStep()
{
  m_wait.Stop();
  if (!m_isPainting)
    return;
  m_wait = Run(AfterQuiet("Panel_PaintView", ServerConfigHelper::GetPopRewardCheckTime(), [] {
    if (ScreenOpeners::IsVideoReady())
      GameResponse::Common::onTriggerPopReward.Raise(
          {.duration = ServerConfigHelper::GetPopRewardDuration()});
  }));
}

void PopRewardChecker::RecordUseStatus(bool isUse)
{
  if (m_data.size() >= 10)
    m_data.erase(0, 1);
  m_data += isUse ? '1' : '0';
  GamePrefs::SetString(dataKey, m_data);
}

}  // namespace vessa
