#include "activities/dice/SeasonRollGame.h"

#include <algorithm>

#include "activities/common/LimitCount.h"
#include "analytics/ActivityEvents.h"
#include "analytics/AdEvents.h"
#include "data/DataHelper.h"
#include "engine/files/Files.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/RandomTool.h"
#include "rewards/ShowRewardsAfterPaintingMgr.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

using namespace StatisticsHelper;

// Leaves out cells whose ID is empty or was already used, and those beyond mostCells. Returns false if no
// cell is left or the settings can't be read.
bool SeasonRollActivityMemoryData::ReadSettings(const std::string& json)
{
  if (!FromJson(json, m_config))
    return false;
  m_config.preWarm_hour = std::max(m_config.preWarm_hour, 0);
  for (const SeasonRollItemConfig& cell : std::exchange(m_config.itemConfigs, {})) {
    if (!cell.id.empty() && FindCell(cell.id) < 0 && int(m_config.itemConfigs.size()) < mostCells)
      m_config.itemConfigs.push_back(cell);
  }
  return !m_config.itemConfigs.empty();
}

bool SeasonRollActivityMemoryData::MergeGameConfig(const std::string& table)
{
  SeasonRollActivityConfigData data;
  if (!FromJson(table, data))
    return false;
  m_tasks = data.rollTaskConfig;
  for (int* const tokens : {&m_tasks.token_pic, &m_tasks.token_watchAd})
    *tokens = LimitCount(*tokens);
  for (const SeasonRollOtherConfig& other : data.rollOtherConfig) {
    if (other.key == SeasonRollOtherConfigKey::clickGetProp_noCount_tip && !other.value.empty())
      m_noMoreTip = other.value;
  }
  return true;
}

// Places the player on the first cell if he is new or if the server has removed his cell. Also resets the
// daily counts on a new day.
void SeasonRollActivityMemoryData::OnRecordRead()
{
  SeasonRollDiceInfo& info = save.rollDiceInfo;
  const bool isNewDay = BeginDay(), isNew = info.id.empty();
  if (FindCell(info.id) < 0) {
    const SeasonRollItemConfig& first = m_config.itemConfigs.front();
    info.id = first.id;
    info.startCount += isNew && first.type == SeasonRollItemType::start ? 1 : 0;
  } else if (!isNewDay) {
    return;
  }
  if (isNew)
    save.InitSpecialRoundInfos(m_config.specialRoundConfigs);
  Store();
}

int SeasonRollActivityMemoryData::FindCell(const std::string& id) const
{
  const auto& cells = m_config.itemConfigs;
  const auto found = std::ranges::find(cells, id, &SeasonRollItemConfig::id);
  return found == cells.end() ? -1 : int(found - cells.begin());
}

int SeasonRollActivityMemoryData::GetCell() const
{
  return std::max(FindCell(save.rollDiceInfo.id), 0);
}

// Draws the result of the die. The weights of the reachable cells decide; if a special cell is due, the
// nearest one in reach is chosen. On a ring with fewer cells than the die has faces, several results lead to
// the same cell, and the smallest is returned.
int SeasonRollActivityMemoryData::DrawSteps(int from) const
{
  const auto& cells = m_config.itemConfigs;
  const int count = int(cells.size());
  const bool isSpecialDue = save.CanSpecialRoundConfig();
  RandomTool::WeightedRandom<int> pool;
  for (int steps = 1; steps <= faces; ++steps) {
    const SeasonRollItemConfig& cell = cells[std::size_t((from + steps) % count)];
    if (isSpecialDue && cell.type == SeasonRollItemType::special)
      return steps;
    pool.AddItem(steps, float(std::max(cell.weight, 0)));
  }
  return (pool.GetRandomItem() - 1) % count + 1;
}

std::optional<SeasonRollLotteryData> SeasonRollActivityMemoryData::DoLottery()
{
  if (save.token < 1)
    return {};
  const Files::Together together;
  const auto& cells = m_config.itemConfigs;
  SeasonRollDiceInfo& info = save.rollDiceInfo;
  SeasonRollLotteryData move{.lastCell = GetCell()};
  move.count = DrawSteps(move.lastCell);
  for (int step = 1; step <= move.count; ++step) {
    const int index = (move.lastCell + step) % int(cells.size());
    const SeasonRollItemConfig& cell = cells[std::size_t(index)];
    const bool isStart = cell.type == SeasonRollItemType::start;
    if (step < move.count && !isStart)
      continue;
    info.startCount += isStart ? 1 : 0;
    if (const auto prop = cell.rewards.normal.GetProp())
      move.payments.push_back({.cell = index, .prop = *prop});
    if (step == move.count)
      info.id = cell.id;
    if (step == move.count && cell.type == SeasonRollItemType::special)
      ++info.specialCount;
  }
  --save.token;
  ++info.diceCount;
  save.showGuide = true;
  for (SeasonRollLotteryData::Payment& payment : move.payments) {
    payment.held = std::make_shared<HeldProps>();
    DataHelper::AddMultiPropCount({payment.prop}, PropChangedReason::Activity_Roll);
    payment.newCount = DataHelper::GetPropCount(payment.prop.type);
  }
  Store();
  return move;
}

bool SeasonRollActivityMemoryData::BeginDay()
{
  SeasonRollTaskInfo& info = save.rollTaskInfo;
  const TimeManager& clock = *TimeManager::Instance();
  if (info.dayTick > 0 &&
      GameUtil::IsSameDay(GameUtil::GetDateTimeFromTimestamp(info.dayTick), clock.GetTime()))
    return false;
  info = {.dayTick = clock.GetTimeSecond(), .redTip = true};
  return true;
}

void SeasonRollActivityMemoryData::OnEnterTomorrow()
{
  if (BeginDay())
    Store();
}

int SeasonRollActivityMemoryData::GetBadge() const
{
  return HasStarted() && (save.token > 0 || save.rollTaskInfo.redTip) ? -1 : 0;
}

void SeasonRollActivityMemoryData::GotPropViewShown()
{
  if (std::exchange(save.rollTaskInfo.redTip, false))
    Store();
}

void SeasonRollActivityMemoryData::OnEntranceClicked(bool started)
{
  Send_Act_SeasonRoll_Activity_Funnel(
      Action_SeasonRoll::clk_activity_btn, Object_SeasonRoll::none,
      started ? Status_SeasonRoll::activity_start : Status_SeasonRoll::activity_not_start);
  if (!started)
    Panel_CommonTipView::ShowView("The event has not started");
}

bool SeasonRollActivityMemoryData::TryToFinishTask_SeasonRoll(int& dayCount, int most, int tokens)
{
  if (dayCount >= most)
    return false;
  ++dayCount;
  save.token = LimitCount(save.token + tokens);
  Store();
  return true;
}

void SeasonRollActivityMemoryData::OnPictureFinished()
{
  if (!HasStarted())
    return;
  const bool isPaid =
      TryToFinishTask_SeasonRoll(save.rollTaskInfo.picDayCount, m_tasks.dayMaxCount_pic, m_tasks.token_pic);
  if (!isPaid || m_tasks.token_pic < 1)
    return;
  Send_Act_SeasonRoll_Activity_Funnel(Action_SeasonRoll::get_dice, Object_SeasonRoll::color);
  ShowRewardsAfterPaintingMgr::Instance()->AddShowRewardAfterFinishingPainting(
      ShowRewardItem::RewardItemType::SeasonRoll, m_tasks.token_pic);
}

// The tasks can refer to "this", because events exist until the program ends.
std::vector<TokenTask> SeasonRollActivityMemoryData::GetTokenTasks()
{
  using enum TokenTask::Look;
  const auto getState = [](int done, int most, int tokens) {
    const int left = std::max(most - done, 0);
    return TokenTask::State{left > 0 ? ToDo : Done, tokens, left, most};
  };
  TokenTask picture = TokenTask::ForPainting([this, getState] {
    return getState(save.rollTaskInfo.picDayCount, m_tasks.dayMaxCount_pic, m_tasks.token_pic);
  });
  const auto give = [this](TokenOrVideo::Paid) {
    if (!TryToFinishTask_SeasonRoll(save.rollTaskInfo.watchAdDayCount, m_tasks.dayMaxCount_watchAd,
                                    m_tasks.token_watchAd))
      return false;
    Send_Act_SeasonRoll_Activity_Funnel(Action_SeasonRoll::get_dice, Object_SeasonRoll::ad);
    return true;
  };
  TokenTask video =
      TokenTask::ForVideo(*this,
                          [this, getState] {
                            return getState(save.rollTaskInfo.watchAdDayCount, m_tasks.dayMaxCount_watchAd,
                                            m_tasks.token_watchAd);
                          },
                          {.label = "season_roll", .scene = Scenes_ShowAd::activity_common, .give = give});
  picture.doneTip = video.doneTip = m_noMoreTip;
  picture.onTouch = [] { Send_Act_SeasonRoll_Activity_Funnel(Action_SeasonRoll::clk_task_color); };
  video.onTouch = [] { Send_Act_SeasonRoll_Activity_Funnel(Action_SeasonRoll::clk_task_watch_ad); };
  return {picture, video};
}

}  // namespace vessa
