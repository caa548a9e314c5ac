#include "activities/egg/EggActivityMemoryData.h"

#include <algorithm>

#include "activities/common/LimitCount.h"
#include "analytics/ActivityEvents.h"
#include "analytics/AdEvents.h"
#include "engine/files/Files.h"
#include "framework/GameEvents.h"
#include "framework/time/TimeManager.h"
#include "net/AskUntilAnswered.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"
#include "rewards/ShowRewardsAfterPaintingMgr.h"

namespace vessa {

using namespace StatisticsHelper;

EggActivityMemoryData::EggActivityMemoryData()
{
  eventOf<ActivityEventType::Data_CommonActivitySwitchChanged_>.Subscribe(
      this, &EggActivityMemoryData::OnSwitchChanged);
}

void EggActivityMemoryData::StoreAndTell(EggDataChangeReason reason, std::function<void()> onWritten)
{
  Store(std::move(onWritten));
  eventOf<ActivityEventType::Data_Egg_DataChanged_>.Raise({reason});
}

bool EggActivityMemoryData::ReadSettings(const std::string& json)
{
  EggJsonConfig_Server settings;
  FromJson(json, settings);
  m_serverLevels = std::move(settings.globalLevelConfigs);
  return true;
}

bool EggActivityMemoryData::MergeGameConfig(const std::string& table)
{
  if (!FromJson(table, m_config) || !IsLadder(GetGlobalLevels()) || !IsLadder(GetUserLevels()))
    return false;
  EggTaskConfig& tasks = m_config.eggTaskConfig;
  for (int* const eggs : {&tasks.token_pic, &tasks.token_useProp, &tasks.token_watchAd})
    *eggs = LimitCount(*eggs);
  if (IsLadder(m_serverLevels))
    m_config.eggGlobalLevelConfigs = m_serverLevels;
  return true;
}

void EggActivityMemoryData::OnRecordRead()
{
  save.eggTaskInfo.CheckReset(TimeManager::Instance()->GetTime());
  save.currentTokenInfo.maxGlobalTarget = GetGlobalLevels().back().targetGlobleToken;
  save.currentTokenInfo.maxUserTarget = GetUserLevels().back().targetToken;
}

std::vector<std::string> EggActivityMemoryData::GetRewardPictures() const
{
  std::vector<std::string> pictures;
  const auto add = [&](const auto& levels) {
    for (const auto& level : levels) {
      const std::vector<std::string> more = level.rewards.Read().pictures;
      pictures.insert(pictures.end(), more.begin(), more.end());
    }
  };
  add(GetGlobalLevels());
  add(GetUserLevels());
  return pictures;
}

static bool IsGotIn(const std::vector<EggLevelInfo>& infos, const std::string& id)
{
  const auto info = std::ranges::find(infos, id, &EggLevelInfo::id);
  return info != infos.end() && info->isGot;
}

bool EggActivityMemoryData::IsGot(const EggGlobalLevelConfig& level) const
{
  return IsGotIn(save.globalLevelInfos, level.id);
}

bool EggActivityMemoryData::IsGot(const EggUserLevelConfig& level) const
{
  return IsGotIn(save.userLevelInfos, level.id);
}

int EggActivityMemoryData::GetBadge() const
{
  const EggCurrentTokenInfo& totals = save.currentTokenInfo;
  const bool isWaiting =
      save.token > 0 ||
      std::ranges::any_of(GetGlobalLevels(),
                          [&](const EggGlobalLevelConfig& level) {
                            return level.IsFinish(totals.globalToken, totals.userToken) && !IsGot(level);
                          }) ||
      std::ranges::any_of(GetUserLevels(), [&](const EggUserLevelConfig& level) {
        return level.IsFinish(totals.userToken) && !IsGot(level);
      });
  return isWaiting ? -1 : 0;
}

template <class Level>
std::optional<PlayerRewards> EggActivityMemoryData::Gather(const Level* level, bool isFinished,
                                                           std::vector<EggLevelInfo>& infos)
{
  if (!level || !isFinished || IsGot(*level))
    return {};
  const Files::Together together;
  PlayerRewards rewards = level->rewards.Read().ForPlayer();
  rewards.Pay(PropChangedReason::Activity_Egg);
  std::erase_if(infos, [&](const EggLevelInfo& info) { return info.id == level->id; });
  infos.push_back({.id = level->id, .isGot = true});
  StoreAndTell(EggDataChangeReason::RewardGot);
  return rewards;
}

template <class Level>
static const Level* FindLevel(const std::vector<Level>& levels, const std::string& id)
{
  const auto level = std::ranges::find(levels, id, &Level::id);
  return level == levels.end() ? nullptr : &*level;
}

std::optional<PlayerRewards> EggActivityMemoryData::TayToGatherGlobalReward(const std::string& id)
{
  const EggGlobalLevelConfig* const level = FindLevel(GetGlobalLevels(), id);
  const EggCurrentTokenInfo& totals = save.currentTokenInfo;
  return Gather(level, level && level->IsFinish(totals.globalToken, totals.userToken), save.globalLevelInfos);
}

std::optional<PlayerRewards> EggActivityMemoryData::TayToGatherUserReward(const std::string& id)
{
  const EggUserLevelConfig* const level = FindLevel(GetUserLevels(), id);
  return Gather(level, level && level->IsFinish(save.currentTokenInfo.userToken), save.userLevelInfos);
}

void EggActivityMemoryData::OnEntranceClicked(bool)
{
  Send_Easter2025_Activity(Action_Easter2025_Activity::click_entrance);
}

void EggActivityMemoryData::OnEnterTomorrow()
{
  if (save.eggTaskInfo.CheckReset(TimeManager::Instance()->GetTime()))
    StoreAndTell(EggDataChangeReason::TaskChange);
  CheckToRequestCurrentToken();
}

// Adds the eggs for one finished task. Returns false if today's limit of this task is reached.
bool EggActivityMemoryData::FinishTask(EggTaskType type)
{
  const EggTaskConfig& tasks = m_config.eggTaskConfig;
  EggTaskInfo& today = save.eggTaskInfo;
  int eggs = tasks.token_pic;
  Source_Easter2025_Activity source = Source_Easter2025_Activity::completed_pic;
  if (type == EggTaskType::UseProp) {
    if (today.usePropDayCount >= tasks.dayMaxCount_useProp)
      return false;
    ++today.usePropDayCount;
    eggs = tasks.token_useProp;
    source = Source_Easter2025_Activity::use_props;
  } else if (type == EggTaskType::WatchAd) {
    if (today.watchAdDayCount >= tasks.dayMaxCount_watchAd)
      return false;
    ++today.watchAdDayCount;
    today.lastWatchAdTimeTick = TimeManager::GetCurrentTimeTick();
    eggs = tasks.token_watchAd;
    source = Source_Easter2025_Activity::watch_ad;
  }
  if (eggs > 0) {
    save.token = LimitCount(save.token + eggs);
    Send_Easter2025_Activity(Action_Easter2025_Activity::get_egg, source, save.token);
    if (type != EggTaskType::WatchAd)
      ShowRewardsAfterPaintingMgr::Instance()->AddShowRewardAfterFinishingPainting(
          ShowRewardItem::RewardItemType::EggToken, eggs);
  }
  StoreAndTell(EggDataChangeReason::TaskChange);
  return true;
}

int EggActivityMemoryData::GetCoolDown() const
{
  const std::int64_t last = save.eggTaskInfo.lastWatchAdTimeTick;
  const int seconds = m_config.eggTaskConfig.cdSeconds_watchAd;
  const std::int64_t rest = last + seconds - TimeManager::GetCurrentTimeTick();
  // rest > seconds means that the clock was set back; then there is no cooldown
  return last > 0 && rest > 0 && rest <= seconds ? int(rest) : 0;
}

// The tasks can refer to "this", because events exist until the program ends.
std::vector<TokenTask> EggActivityMemoryData::GetTokenTasks()
{
  using State = TokenTask::State;
  using enum TokenTask::Look;
  const EggTaskConfig& tasks = m_config.eggTaskConfig;
  TokenTask useProp = TokenTask::ForPainting([this, &tasks] {
    const int left = std::max(tasks.dayMaxCount_useProp - save.eggTaskInfo.usePropDayCount, 0);
    return State{left > 0 ? ToDo : Done, tasks.token_useProp, left, tasks.dayMaxCount_useProp};
  });
  useProp.icon = "reward/hint";
  useProp.title = "Use a hint or a bucket";
  const auto getVideoState = [this, &tasks] {
    const int left = std::max(tasks.dayMaxCount_watchAd - save.eggTaskInfo.watchAdDayCount, 0);
    State state{left > 0 ? ToDo : Done, tasks.token_watchAd, left, tasks.dayMaxCount_watchAd};
    if (const int coolDown = left > 0 ? GetCoolDown() : 0) {
      state.look = Wait;
      state.caption = std::to_string(coolDown) + "s";
    }
    return state;
  };
  return {TokenTask::ForPainting([&tasks] { return State{.gain = tasks.token_pic}; }), useProp,
          TokenTask::ForVideo(
              *this, getVideoState,
              {.label = "egg", .scene = Scenes_ShowAd::activity_common, .give = [this](TokenOrVideo::Paid) {
                 return FinishTask(EggTaskType::WatchAd);
               }})};
}

bool EggActivityMemoryData::TryToSubmitToken()
{
  const int count = std::exchange(save.token, 0);
  if (count <= 0)
    return false;
  save.currentTokenInfo.userToken = LimitCount(save.currentTokenInfo.userToken + count);
  StoreAndTell(EggDataChangeReason::SubmitToken, [this, count] { Report(count); });
  return true;
}

void EggActivityMemoryData::SetTokenCount(int count)
{
  save.token = count;
  StoreAndTell(EggDataChangeReason::TaskChange);
}

// Adds the submitted eggs to the server's count of all players. A failed report is never repeated, because
// the server couldn't detect a duplicate. The report is sent only after the record was written, so that a
// crash can't return the submitted eggs to the player.
void EggActivityMemoryData::Report(int count)
{
  NetConfigDataLoader::CounterReport(this, CounterReportType::activity_common,
                                     std::to_string(save.activity_id), count,
                                     [this](NetLoadResponseType, const TempData_CounterReport* answer) {
                                       if (answer && answer->success == 1)
                                         OnReceiveGlobalEggToken(answer->cnt);
                                     });
}

void EggActivityMemoryData::SyncCurrentShowToken(int global, int user)
{
  EggCurrentTokenInfo& totals = save.currentTokenInfo;
  const bool isGlobalNew = global > totals.globalToken_show && global <= totals.globalToken;
  const bool isUserNew = user > totals.userToken_show && user <= totals.userToken;
  if (isGlobalNew)
    totals.globalToken_show = global;
  if (isUserNew)
    totals.userToken_show = user;
  if (isGlobalNew || isUserNew)
    Store();
}

void EggActivityMemoryData::OnReceiveGlobalEggToken(int count)
{
  if (count <= save.currentTokenInfo.globalToken)
    return;
  save.currentTokenInfo.globalToken = count;
  save.currentTokenInfo.lastUpdateTimeTick = TimeManager::GetCurrentTimeTick();
  StoreAndTell(EggDataChangeReason::GlobalTokenChange);
}

void EggActivityMemoryData::CheckToRequestCurrentToken()
{
  constexpr int pause = 600;
  const std::int64_t age = TimeManager::GetCurrentTimeTick() - save.currentTokenInfo.lastUpdateTimeTick;
  if (!isOpen || !m_question.IsDone() || (age >= 0 && age <= pause))
    return;
  const auto ask = [this](const std::function<void(NetLoadResponseType)>& onAnswer) {
    NetConfigDataLoader::CounterSum(
        this, CounterReportType::activity_common, std::to_string(save.activity_id),
        [this, onAnswer](NetLoadResponseType result, const TempData_CounterSum* answer) {
          if (answer && isOpen)
            OnReceiveGlobalEggToken(answer->cnt);
          onAnswer(result);
        });
  };
  m_question = AskUntilAnswered("counterSum", 60, ask).Start(this);
}

void EggActivityMemoryData::OnSwitchChanged(
    const ActivityEventArgs::Data_CommonActivitySwitchChanged_& change)
{
  if (change.type != type)
    return;
  if (change.isOpen)
    CheckToRequestCurrentToken();
  else
    m_question.Stop();
}

}  // namespace vessa
