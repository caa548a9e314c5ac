#include "rewards/signin/ValentineSignDataProxy.h"

#include <algorithm>

#include "analytics/ActivityEvents.h"
#include "config/ConfigTableLoader.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Format.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "framework/time/TimeManager.h"
#include "net/BonusPicConfigCheckLoader.h"

namespace vessa {

using enum ValentineSignDataProxy::RewardItemType;

// Returns the first day of this year's event. The first event was in 2025.
static DateTime GetValentineStart()
{
  return DateTime(std::max(2025, DataHelper::GetDate().Year()), 2, 10);
}

// Returns the file with the days and tasks of a year. Each year has its own file, so that those of the right
// year are kept when the clock is wrong.
static std::string GetValentineSignPath(int year)
{
  const std::string firstYear = "__ValentineSignConfigJsonKey";
  return PathDefine::GetNewConfigSavePath(year <= 2025 ? firstYear : firstYear + std::to_string(year));
}

static void SendEvent()
{
  GameResponse::Data::onValentineSignDataChanged.Raise({});
}

void ValentineSignDataProxy::Init()
{
  GameResponse::Common::onUpdateNetTime.Subscribe(this, &ValentineSignDataProxy::CheckDataVaild);
  GameResponse::Common::onDataInitFinish.Subscribe(this, &ValentineSignDataProxy::CheckDataVaild);
  GameResponse::Common::onEnterTomorrow.Subscribe(this, &ValentineSignDataProxy::OnEnterTomorrow);
  GameResponse::Common::onRefreshNetGlobalConfig.Subscribe(this, &ValentineSignDataProxy::AskForPictures);
  GameResponse::Paint::onFinishAllPaint.Subscribe(this, &ValentineSignDataProxy::OnFinishAllPaint);
  UIBridge::onUseBucket.Subscribe(this, &ValentineSignDataProxy::OnUseBucket);
}

void ValentineSignDataProxy::Load()
{
  for (const SignRoundConfig& round : ReadSignRounds(ConfigTableLoader::GetBuiltinSignConfigs())) {
    if (round.roundType == valentineRoundType)
      m_rewards = round;
  }
  ReadYear();
  CheckVersion();
  SetDone();
  CheckDataVaild();
}

void ValentineSignDataProxy::ReadYear()
{
  m_year = DataHelper::GetDate().Year();
  m_data = {};
  if (LoadArchive(GetValentineSignPath(m_year), m_data, true))
    return;
  for (int day = 1; day <= configDays; ++day)
    m_data.signDaysInfos.push_back({.day = day});
}

void ValentineSignDataProxy::WriteToFile()
{
  if (!IsDirty())
    return;
  ClearDirty();
  SaveArchive(GetValentineSignPath(m_year), m_data, true);
}

DateTime ValentineSignDataProxy::GetEnd()
{
  return GetValentineStart().AddDays(configDays);
}

int ValentineSignDataProxy::GetTodayDayId()
{
  return int((DataHelper::GetDate() - GetValentineStart()).TotalDays()) + 1;
}

void ValentineSignDataProxy::CheckDataVaild()
{
  if (!IsDone() || !TimeManager::Instance()->IsNetTime())
    return;
  const int today = GetTodayDayId();
  const bool isValid = today >= 1 && today <= configDays;
  if (isValid && m_year != DataHelper::GetDate().Year()) {
    WriteToFile();
    ReadYear();
    m_data.isValid = false;  // the screens show another year
  }
  if (today > configDays && GlobalData::OfThisRun().dataInitFinished) {
    // Pays rewards that the player earned, but didn't collect before the end. Waits until all data is loaded,
    // because the won pictures are loaded after this data set.
    for (const RewardItemType type : {pic, bucket, finalreward})
      GatherReward(type);
  }
  if (std::exchange(m_data.isValid, isValid) == isValid)
    return;
  AskForPictures();
  SendEvent();
}

void ValentineSignDataProxy::OnEnterTomorrow()
{
  const bool wasValid = DataIsValid();
  CheckDataVaild();
  if (wasValid && DataIsValid())
    SendEvent();  // lets the screens update to the new day
}

void ValentineSignDataProxy::AskForPictures()
{
  if (!DataIsValid() || !ServerConfigHelper::OpenCheckinTest())
    return;
  std::vector<std::string> names;
  for (const SignDayConfig& day : m_rewards.dayConfigs)
    names.insert(names.end(), day.picListReward.begin(), day.picListReward.end());
  BonusPicConfigCheckLoader::CheckToLoadBonusConfig(names);
}

// Counts an action for the task. Actions aren't counted while the task's reward is waiting to be taken.
void ValentineSignDataProxy::Count(ValentineTaskInfo& task)
{
  if (!IsDone() || !DataIsValid() || task.current >= task.target)
    return;
  ++task.current;
  MarkDirty();
  SendEvent();
}

int ValentineSignDataProxy::GetProgress() const
{
  const auto days = std::ranges::count(m_data.signDaysInfos, true, &ValentineSignDayInfo::isGetReward);
  return std::min(finalRewardTaskCount,
                  int(days) + m_data.useBucketTask.gotCount + m_data.finishPicTask.gotCount);
}

auto ValentineSignDataProxy::GetState(RewardItemType type, int dayId) const -> State
{
  if (type == pic || type == bucket)
    return GetTask(type).IsComplete() ? State::CanGet : State::CanNotGet;
  if (type == finalreward)
    return m_data.isGetFinalReward                 ? State::Complete
           : GetProgress() == finalRewardTaskCount ? State::CanGet
                                                   : State::CanNotGet;
  const auto day = std::ranges::find(m_data.signDaysInfos, dayId, &ValentineSignDayInfo::day);
  const int today = GetTodayDayId();
  if (day == m_data.signDaysInfos.end() || dayId > today)
    return State::CanNotGet;
  if (day->isGetReward)
    return State::Complete;
  return dayId == today ? State::CanGet : State::NeedResign;
}

bool ValentineSignDataProxy::HasWork() const
{
  return GetState(sign, GetTodayDayId()) == State::CanGet ||
         std::ranges::any_of(std::array{pic, bucket, finalreward},
                             [this](RewardItemType type) { return GetState(type) == State::CanGet; });
}

SignDayRewardData ValentineSignDataProxy::GetRewardInfo(RewardItemType type, int dayId) const
{
  const auto day = std::ranges::find(m_data.signDaysInfos, dayId, &ValentineSignDayInfo::day);
  return type == sign && day != m_data.signDaysInfos.end() && day->isGetReward
             ? day->rewardData
             : SignDayRewardData::Of(GetReward(type, dayId));
}

PlayerRewards ValentineSignDataProxy::GetReward(RewardItemType type, int dayId) const
{
  // ends of the rewards' IDs, in the order of RewardItemType
  static constexpr const char* ids[] = {"{0}", "pic", "bucket", "final"};
  const std::string id = Format("{0}_{1}", m_rewards.GetRoundId(), Format(ids[int(type)], dayId));
  const auto config = std::ranges::find(m_rewards.dayConfigs, id, &SignDayConfig::id);
  return config == m_rewards.dayConfigs.end() ? PlayerRewards()
                                              : ChooseReward(config->picListReward, {config->propReward});
}

bool ValentineSignDataProxy::MarkTaken(RewardItemType type, int dayId, const SignDayRewardData& reward)
{
  const State state = GetState(type, dayId);
  if (state != State::CanGet && state != State::NeedResign)
    return false;
  if (type == sign) {
    auto& day = *std::ranges::find(m_data.signDaysInfos, dayId, &ValentineSignDayInfo::day);
    day.isGetReward = true;
    day.rewardData = reward;
  } else if (type == finalreward) {
    m_data.isGetFinalReward = true;
  } else {
    ValentineTaskInfo& task = type == pic ? m_data.finishPicTask : m_data.useBucketTask;
    task.current = 0;
    ++task.gotCount;
  }
  return true;
}

std::optional<PlayerRewards> ValentineSignDataProxy::GatherReward(RewardItemType type, int dayId)
{
  const Files::Together together;
  const PlayerRewards reward = GetReward(type, dayId);
  if (!MarkTaken(type, dayId, SignDayRewardData::Of(reward)))
    return {};
  reward.Give(PropChangedReason::ValentineCheckIn);
  MarkDirty();
  WriteToFile();
  using namespace StatisticsHelper;
  if (type == finalreward)
    Send_ValentineSign(Action_ValentineSign::show_final_reward, Scenes_ValentineSign::gallery_icon);
  const std::string picture = reward.GetPictures().IsEmpty() ? "" : reward.GetPictures().GetNames().front();
  Send_ValentineSign(Action_ValentineSign::get_reward, Scenes_ValentineSign::gallery_icon, {},
                     GetCheckInReward(picture, reward.GetProps()));
  SendEvent();
  return reward;
}

}  // namespace vessa
