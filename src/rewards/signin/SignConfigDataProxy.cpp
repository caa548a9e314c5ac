#include "rewards/signin/SignConfigDataProxy.h"

#include "config/ConfigTableLoader.h"
#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/Ask.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/GameUtil.h"
#include "net/BonusPicConfigCheckLoader.h"
#include "rewards/signin/SignIn.h"
#include "rewards/signin/ValentineSignDataProxy.h"

namespace vessa {

static std::string GetSignConfigPath()
{
  return PathDefine::GetNewConfigSavePath("__SignConfigJsonKey");
}

void SignConfigDataProxy::Init()
{
  using namespace GameResponse::Common;
  onUpdateNetTime.Subscribe(this, &SignConfigDataProxy::CheckStatus);
  onEnterTomorrow.Subscribe(this, &SignConfigDataProxy::OnEnterTomorrow);
  onRefreshNetGlobalConfig.Subscribe(this, &SignConfigDataProxy::AskForPictures);
}

void SignConfigDataProxy::Load()
{
  m_rounds = ReadSignRounds(ConfigTableLoader::GetBuiltinSignConfigs());
  std::erase_if(m_rounds, [](const SignRoundConfig& round) { return round.roundType == valentineRoundType; });
  LoadArchive(GetSignConfigPath(), m_data, true);
  CheckVersion();
  if (!GetCurrentSignRoundData())
    CreateNextRoundData();
  SetDone();
  CheckStatus();
  AskForPictures();
}

void SignConfigDataProxy::WriteToFile()
{
  SaveArchive(GetSignConfigPath(), m_data, true);
}

// Requests the data of the prize pictures, but only while the check-in is enabled.
void SignConfigDataProxy::AskForPictures()
{
  if (!IsDone() || !ServerConfigHelper::OpenCheckinTest())
    return;
  std::vector<std::string> names;
  for (const SignRoundConfig& round : m_rounds) {
    for (const SignDayConfig& day : round.dayConfigs)
      names.insert(names.end(), day.picListReward.begin(), day.picListReward.end());
  }
  BonusPicConfigCheckLoader::CheckToLoadBonusConfig(names);
}

const RoundData* SignConfigDataProxy::GetCurrentSignRoundData() const
{
  return m_data.curRoundData.roundConfig.dayConfigs.empty() ? nullptr : &m_data.curRoundData;
}

void SignConfigDataProxy::OnEnterTomorrow()
{
  CheckStatus();
  AskForPictures();
}

bool SignConfigDataProxy::IsSignedToday() const
{
  return GameUtil::IsPaidFor(DataHelper::GetDate(),
                             GameUtil::GetDateTimeFromTimestamp(m_data.lastSignTimeStamp));
}

void SignConfigDataProxy::CheckStatus()
{
  if (!IsDone() || !TimeManager::Instance()->IsNetTime())
    return;
  const RoundData* const round = GetCurrentSignRoundData();
  const SignDayConfig* const next = round ? round->FindNextDay() : nullptr;
  if (IsSignedToday()) {
    if (round && !round->dayRecords.empty())
      SetToday(round->dayRecords.back().dayOrder);
  } else if (next) {
    SetToday(next->dayOrder);
  } else if (CreateNextRoundData()) {
    m_data.curRoundData.todaySignDayOrder = m_data.curRoundData.roundConfig.dayConfigs.front().dayOrder;
    GameResponse::Data::onSignDataChanged.Raise({.configChanged = true});
  }
}

void SignConfigDataProxy::SetToday(int dayOrder)
{
  if (std::exchange(m_data.curRoundData.todaySignDayOrder, dayOrder) != dayOrder)
    GameResponse::Data::onSignDataChanged.Raise({});
}

bool SignConfigDataProxy::CreateNextRoundData()
{
  const SignRoundConfig* const next = ChooseNextRound(m_rounds, m_data.normalRoundOrder, m_data.specialIds);
  if (!next || next->dayConfigs.empty()) {
    Log::Error("签到配置有错！！！");
    return false;
  }
  m_data.curRoundData = {.roundConfig = *next};
  if (next->roundType == 1)
    m_data.normalRoundOrder = next->roundOrder;
  else
    m_data.specialIds.push_back(next->GetRoundId());
  return true;
}

std::optional<PlayerRewards> SignConfigDataProxy::GetAvailableSignReward(int dayOrder) const
{
  const RoundData& round = m_data.curRoundData;
  const SignDayConfig* const day = round.roundConfig.GetSignDayConfig(dayOrder);
  if (!day || round.DayIsSigned(dayOrder))
    return std::nullopt;
  return ChooseReward(day->picListReward, {day->propReward});
}

void SignConfigDataProxy::OpenReward()
{
  m_openedOn = GameUtil::GetTimestampFromDateTime(DataHelper::GetDate());
}

bool SignConfigDataProxy::TryToSign(int dayOrder, const PlayerRewards& reward)
{
  RoundData& round = m_data.curRoundData;
  const SignDayConfig* const day = round.roundConfig.GetSignDayConfig(dayOrder);
  if (!day || round.DayIsSigned(dayOrder))
    return false;
  const Files::Together together;
  round.dayRecords.push_back({day->id, dayOrder, SignDayRewardData::Of(reward)});
  ++m_data.totalSignCount;
  const std::int64_t today = GameUtil::GetTimestampFromDateTime(DataHelper::GetDate());
  if (!IsSignedToday())
    m_data.lastSignTimeStamp = std::exchange(m_openedOn, {}).value_or(today);
  else
    Log::Error(Format("签到，出现当前时间戳 比上次时间戳小的情况. 当前时间戳:{0},上次时间戳:{1}", today,
                      m_data.lastSignTimeStamp));
  reward.Give(PropChangedReason::CheckIn);
  WriteToFile();
  GameResponse::Data::onSignDataChanged.Raise({});
  return true;
}

using Days = SignConfigDataProxy;

bool DataHelper::CanShowSignEntranceUI(SignType type)
{
  if (!ServerConfigHelper::OpenCheckinTest())
    return false;
  const bool isValentine = Ask(&ValentineSignDataProxy::DataIsValid);
  if (type == SignType::Valentine)
    return isValentine;
  return !isValentine && TimeManager::Instance()->IsNetTime() && GetCurrentSignRoundData();
}

int DataHelper::GetTotalSignCount()
{
  return Ask(&Days::GetTotalSignCount);
}

const RoundData* DataHelper::GetCurrentSignRoundData()
{
  return Ask(&Days::GetCurrentSignRoundData);
}

bool DataHelper::GetSignIsShowRedTip()
{
  const RoundData* const round = GetCurrentSignRoundData();
  return round && CanShowSignEntranceUI(SignType::NormalDaily) && round->todaySignDayOrder > 0 &&
         !round->DayIsSigned(round->todaySignDayOrder);
}

bool DataHelper::GetValentineSignIsShowRedTip()
{
  return CanShowSignEntranceUI(SignType::Valentine) && ValentineSignDataProxy::Get()->HasWork();
}

std::optional<PlayerRewards> DataHelper::GetAvailableSignReward(int dayOrder)
{
  return Ask(&Days::GetAvailableSignReward, dayOrder);
}

bool DataHelper::TryToSign(int dayOrder, const PlayerRewards& reward)
{
  return Ask(&Days::TryToSign, dayOrder, reward);
}

void DataHelper::TryToSignForTest()
{
  const RoundData* const round = GetCurrentSignRoundData();
  const SignDayConfig* const next = round ? round->FindNextDay() : nullptr;
  if (next)
    TryToSign(next->dayOrder, *GetAvailableSignReward(next->dayOrder));
}

}  // namespace vessa
