#include "collections/daily/DailyRewardDataProxy.h"

#include <algorithm>

#include "analytics/ToolEvents.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/Paint.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/ParseHelper.h"
#include "net/NetDataHelper.h"

namespace vessa {

static constexpr char gamePreKey[] = "__DailyPicRewadLastGetRewardTime";

static std::string GetDailyRewardPath()
{
  return PathDefine::GetPlayerSavePath("dailyReward");
}

static std::string GetWaitingPath()
{
  return PathDefine::GetPlayerSavePath("dailyRewardWaiting");
}

static void RaiseStatusChanged()
{
  GameResponse::Data::onDailyPicRewardStatusChanged.Raise({});
}

void DailyRewardDataProxy::Init()
{
  using namespace GameResponse;
  Common::onDataInitFinish.Subscribe(this, &DailyRewardDataProxy::OnDataInitFinish);
  Common::onRefreshNetGlobalConfig.Subscribe(this, &DailyRewardDataProxy::OnRefreshNetGlobalConfig);
  Paint::onPaintInitFinish.Subscribe(this, &DailyRewardDataProxy::OnPaintInitFinish);
  Paint::onFinishAllPaint.Subscribe(this, &DailyRewardDataProxy::OnFinishAllPaint);
  Common::onAfterEnterTomorrow.Subscribe(this, &DailyRewardDataProxy::ResetAndUpdateData);
  Data::onMyPictureSyncFinish.Subscribe(this, &DailyRewardDataProxy::OnMyPictureSyncFinish);
  Common::onUpdateNetTime.Subscribe(this, &DailyRewardDataProxy::ResetAndUpdateData);
}

// Reads the day of the last reward. It is stored twice, in a file and in a preference, both with the DateTime
// ticks as text. Older versions wrote only the preference.
void DailyRewardDataProxy::Load()
{
  std::int64_t ofFile = 0;
  Files::Load(GetDailyRewardPath(), [&](const std::string& bytes) {
    ofFile = ParseHelper::TryParseLong(bytes, -1);
    return ofFile >= 0;
  });
  m_lastRewardTime = DateTime(
      std::max({std::int64_t(0), ofFile, ParseHelper::TryParseLong(GamePrefs::GetString(gamePreKey), 0)}));
  Files::Load(GetWaitingPath(), [&](const std::string& bytes) { return FromJson(bytes, m_waiting); });
  RemoveWaiting(m_lastRewardTime);
  if (TimeManager::Instance()->IsNetTime())
    CreateRewardStatusData();
  ParseConfgToRewardPropData();
  SetDone();
}

// Writes the preference after the file. Otherwise, if the program was killed in between, the preference would
// say that a reward was received although its hints or tokens were lost.
void DailyRewardDataProxy::WriteToFile()
{
  if (!IsDone() || !IsDirty())
    return;
  ClearDirty();
  const Files::Together together;
  Files::Save(GetWaitingPath(), ToJson(m_waiting), Files::Previous::Keep);
  const std::string ticks = std::to_string(m_lastRewardTime.Ticks());
  Files::Save(
      this, GetDailyRewardPath(), [ticks] { return ticks; }, Files::Previous::Keep,
      [ticks](bool isHeld) {
        if (isHeld)
          GamePrefs::SetString(gamePreKey, ticks);
      });
}

void DailyRewardDataProxy::ParseConfgToRewardPropData()
{
  m_rewardPropsData = {PropType::VideoToken, 1};
  const std::string config = ServerConfigHelper::Get_DailyRewardProp().value_or("");
  const auto parts = ParseHelper::Split(config, ',');
  const int count = parts.size() < 2 ? 0 : ParseHelper::TryParseInt(parts[1], 0);
  if (count < 1)
    return;
  if (parts[0] == "hint")
    m_rewardPropsData = {PropType::Hint, count};
  else if (parts[0] == "videotoken")
    m_rewardPropsData = {PropType::VideoToken, count};
}

void DailyRewardDataProxy::OnRefreshNetGlobalConfig()
{
  ParseConfgToRewardPropData();
  RaiseStatusChanged();
}

void DailyRewardDataProxy::CreateRewardStatusData()
{
  const DateTime now = DataHelper::GetTime();
  const bool isPaid = GameUtil::IsPaidFor(now, m_lastRewardTime);
  m_rewardStatusData = {.time = now, .status = isPaid ? DailyRewardStatus::Get : DailyRewardStatus::UnFinish};
}

void DailyRewardDataProxy::RemoveWaiting(DateTime day)
{
  std::erase_if(m_waiting, [&](const auto& reward) { return GameUtil::IsSameDay(reward.time, day); });
}

// Adds a reward to those that are waiting. It is saved at once, so that the player still gets it if the game
// is closed until the next day.
void DailyRewardDataProxy::Earn(const std::string& picName, DateTime time)
{
  constexpr std::size_t most = 7;  // limit for players whose server has disabled the rewards
  RemoveWaiting(time);
  m_waiting.push_back({.picName = picName, .time = time, .rewardStatus = DailyRewardStatus::NoGet});
  if (m_waiting.size() > most)
    m_waiting.erase(m_waiting.begin());
  MarkDirty();
  WriteToFile();
  if (!GameUtil::IsSameDay(time, m_rewardStatusData->time))
    return;
  m_rewardStatusData->picName = picName;
  m_rewardStatusData->status = DailyRewardStatus::NoGet;
  RaiseStatusChanged();
}

void DailyRewardDataProxy::ResetAndUpdateData()
{
  if (!IsDone() || !TimeManager::Instance()->IsNetTime())
    return;
  CreateRewardStatusData();
  if (!GlobalData::OfThisRun().dataInitFinished || !CheckToUpdateRewardStatusData())
    RaiseStatusChanged();
}

bool DailyRewardDataProxy::CheckToUpdateRewardStatusData()
{
  if (!m_rewardStatusData || m_rewardStatusData->status != DailyRewardStatus::UnFinish)
    return false;
  const auto picture = NetDataHelper::GetDailyPictureByDayTime(m_rewardStatusData->time);
  if (!picture || !DataHelper::IsPictureHasFinished(picture->GetPicNameID()))
    return false;
  Earn(picture->GetPicNameID(), m_rewardStatusData->time);
  return true;
}

void DailyRewardDataProxy::OnDataInitFinish()
{
  CheckToUpdateRewardStatusData();
}

void DailyRewardDataProxy::OnMyPictureSyncFinish()
{
  if (GlobalData::OfThisRun().dataInitFinished)
    CheckToUpdateRewardStatusData();
}

bool DailyRewardDataProxy::IsPictureOfDay(const std::string& picName) const
{
  const PicDataPtr picture = NetDataHelper::GetDailyPictureData(picName);
  return picture && GameUtil::IsSameDay(picture->GetUnlockDate(), m_rewardStatusData->time);
}

void DailyRewardDataProxy::OnPaintInitFinish(const PaintInitFinishArgs& args)
{
  m_overDayData.reset();
  if (m_rewardStatusData && m_rewardStatusData->status == DailyRewardStatus::UnFinish &&
      IsPictureOfDay(args.picNameID))
    m_overDayData = {.picName = args.picNameID, .time = m_rewardStatusData->time};
}

void DailyRewardDataProxy::OnFinishAllPaint(const FinishAllPaintArgs& args)
{
  using namespace StatisticsHelper;
  if (!m_rewardStatusData)
    return;
  if (m_overDayData && m_overDayData->picName == args.picNameID &&
      !GameUtil::IsSameDay(m_overDayData->time, m_rewardStatusData->time)) {
    Earn(m_overDayData->picName, m_overDayData->time);
    Send_ActDailyRewardFunnel(Action_ActDailyRewardFunnel::finish);
  }
  m_overDayData.reset();

  if (m_rewardStatusData->status != DailyRewardStatus::UnFinish || !IsPictureOfDay(args.picNameID))
    return;
  Send_ActDailyRewardFunnel(Action_ActDailyRewardFunnel::finish);
  Earn(args.picNameID, m_rewardStatusData->time);
}

const DailyRewardOverDayData* DailyRewardDataProxy::GetDailyRewardOverDayData() const
{
  const auto isOfDayBefore = [this](const DailyRewardOverDayData& reward) {
    return m_rewardStatusData && reward.time.Date() < m_rewardStatusData->time.Date();
  };
  const auto earned = std::ranges::find_if(m_waiting, isOfDayBefore);
  return earned != m_waiting.end() ? &*earned : m_overDayData ? &*m_overDayData : nullptr;
}

bool DailyRewardDataProxy::GatherDailyPicReward()
{
  if (!m_rewardStatusData || m_rewardStatusData->status != DailyRewardStatus::NoGet)
    return false;
  m_rewardStatusData->status = DailyRewardStatus::Get;
  GatherReward(m_rewardStatusData->time);
  RaiseStatusChanged();
  return true;
}

bool DailyRewardDataProxy::GatherDailyPicRewardWithPaintOverDay()
{
  const DailyRewardOverDayData* const earned = GetDailyRewardOverDayData();
  if (!earned || earned->rewardStatus != DailyRewardStatus::NoGet)
    return false;
  GatherReward(earned->time);
  return true;
}

void DailyRewardDataProxy::GatherReward(DateTime time)
{
  const Files::Together claimAndProps;
  RemoveWaiting(time);
  // IsPaidFor() ignores payments made more than a month after the day, because a wrong clock may have caused
  // them. A reward can wait longer than that, so today is checked, too.
  if (!GameUtil::IsPaidFor(time, m_lastRewardTime) &&
      !GameUtil::IsPaidFor(m_rewardStatusData->time, m_lastRewardTime))
    m_lastRewardTime = time;
  else
    Log::Warning(Format("更新上次领奖时间错误，lastTime:{0},updateTime:{1}",
                        m_lastRewardTime.ToString("yyyy-MM-dd HH:mm:ssZ"),
                        time.ToString("yyyy-MM-dd HH:mm:ssZ")));
  MarkDirty();
  WriteToFile();
  DataHelper::AddPropCount(m_rewardPropsData.count, m_rewardPropsData.type, PropChangedReason::DailyReward,
                           {.savesAtOnce = true});
}

static DailyRewardDataProxy* Data()
{
  return DailyRewardDataProxy::Get();
}

const DailyPicRewardStatusData* DataHelper::GetCurrentDailyPicRewardStatusData()
{
  return Data() ? Data()->GetCurrentRewardStatusData() : nullptr;
}

DailyRewardStatus DataHelper::GetCurrentDailyPicRewardStatus()
{
  const auto* const today = GetCurrentDailyPicRewardStatusData();
  return today ? today->status : DailyRewardStatus::UnFinish;
}

const DailyRewardOverDayData* DataHelper::GetDailyRewardOverDayData()
{
  return Data() ? Data()->GetDailyRewardOverDayData() : nullptr;
}

AddPropInfo DataHelper::GetDailyRewardPropInfo()
{
  return Data() ? Data()->GetDailyRewardPropInfo() : AddPropInfo();
}

bool DataHelper::GatherDailyPicReward()
{
  return Data() && Data()->GatherDailyPicReward();
}

bool DataHelper::GatherDailyPicRewardWithPaintOverDay()
{
  return Data() && Data()->GatherDailyPicRewardWithPaintOverDay();
}

}  // namespace vessa
