#include "paintview/PopRewardChecker.h"

#include "config/ServerConfigHelper.h"
#include "data/GamePrefs.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Common.h"
#include "framework/events/Paint.h"
#include "framework/events/UIBridge.h"

namespace vessa {

static constexpr char dataKey[] = "__PopRewardCheckerData";

void PopRewardChecker::OnInit()
{
  m_data = GamePrefs::GetString(dataKey);
  Subscribe(GameResponse::Paint::onPaintRoom, &PopRewardChecker::OnPaintRoom);
  Subscribe(UIBridge::onClickColorBlock, &PopRewardChecker::OnClickColorBlock);
  Subscribe(UIBridge::onClickHelpGame, &PopRewardChecker::OnClickHelpGame);
}

void PopRewardChecker::StartCheck()
{
  StopCheck();
  m_triggerTime = ServerConfigHelper::GetPopRewardCheckTime();
  m_duration = ServerConfigHelper::GetPopRewardDuration();
  m_check = Run(Check(this));
}

void PopRewardChecker::StopCheck()
{
  m_status = PopRewardStatus::Wait;
  m_check.Stop();
}

Routine PopRewardChecker::Check(PopRewardChecker* self)
{
  for (;;) {
    co_yield Seconds{1};
    if (self->m_status == PopRewardStatus::Wait || ++self->m_timer < self->m_triggerTime)
      continue;
    self->m_status = PopRewardStatus::Wait;
    if (ScreenOpeners::IsVideoReady())
      GameResponse::Common::onTriggerPopReward.Raise({.duration = self->m_duration});
  }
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
  m_status = PopRewardStatus::Start;
  m_timer = 0;
}

void PopRewardChecker::RecordUseStatus(bool isUse)
{
  if (m_data.size() >= 10)
    m_data.erase(0, 1);
  m_data += isUse ? '1' : '0';
  GamePrefs::SetString(dataKey, m_data);
}

}  // namespace vessa
