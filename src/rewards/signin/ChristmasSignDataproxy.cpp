#include "rewards/signin/ChristmasSignDataproxy.h"

#include <algorithm>

#include "analytics/ActivityEvents.h"
#include "config/ConfigTableLoader.h"
#include "data/BonusPictures.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/ParseHelper.h"
#include "net/BonusPicConfigCheckLoader.h"
#include "rewards/signin/SignDayRewardData.h"

namespace vessa {

using GameConfig::ChristmasSignConfigData;
using BoxState = ChristmasSignDataproxy::ChristmasSignRewardState;
using SignState = ChristmasSignDataproxy::ChristmasSignState;

static constexpr int coolDown = 60;
// values of the table's column Type: a box, the reward for opening all boxes
static constexpr int boxType = 1, finishType = 2;

// Returns the first day of this year's event or, from January to November, of last year's. The first event
// was in 2024.
static DateTime GetChristmasStart()
{
  return DateTime(std::max(2024, DataHelper::GetDate().AddMonths(-11).Year()), 12, 1);
}

// Returns the file with the boxes of a year. Each year has its own file, so that the boxes of the right year
// are kept when the clock is wrong.
static std::string GetChristmasSignPath(int year)
{
  const std::string firstYear = "__ChristmasSignDataproxy";
  return PathDefine::GetNewConfigSavePath(year <= 2024 ? firstYear : firstYear + std::to_string(year));
}

static std::int64_t GetNow()
{
  return GameUtil::GetTimestampFromDateTime(DataHelper::GetTime());
}

void ChristmasSignDataproxy::Init()
{
  using namespace GameResponse::Common;
  onRefreshNetGlobalConfig.Subscribe(this, &ChristmasSignDataproxy::TotalCheck);
  onEnterTomorrow.Subscribe(this, &ChristmasSignDataproxy::TotalCheck);
  onAfterUpdateNetTime.Subscribe(this, &ChristmasSignDataproxy::TotalCheck);
}

void ChristmasSignDataproxy::Load()
{
  if (!IsTableSound())
    Log::Error("-------> Error: ChristmasSignDataproxy CheckConfigAvailable Fail!");
  ReadYear();
  CheckVersion();
  SetDone();
  TotalCheck();
}

void ChristmasSignDataproxy::ReadYear()
{
  m_year = GetChristmasStart().Year();
  m_data = {};
  LoadArchive(GetChristmasSignPath(m_year), m_data, true);
  if (m_data.signTimeStamps.size() < MaxCount)
    m_data.signTimeStamps.resize(MaxCount);
}

void ChristmasSignDataproxy::WriteToFile()
{
  if (!IsDirty())
    return;
  ClearDirty();
  SaveArchive(GetChristmasSignPath(m_year), m_data, true);
}

const ChristmasSignConfigData* ChristmasSignDataproxy::FindRow(int type, int day) const
{
  const auto& rows = ConfigTableLoader::GetChristmaskConfigs();
  const auto row = std::ranges::find_if(
      rows, [&](const Row& row) { return row.Type == type && (type == finishType || row.Id == day); });
  return row == rows.end() ? nullptr : &*row;
}

bool ChristmasSignDataproxy::IsTableSound() const
{
  const auto& rows = ConfigTableLoader::GetChristmaskConfigs();
  int boxes = 0;
  for (int day = 1; day <= MaxCount; ++day)
    boxes += FindRow(boxType, day) != nullptr;
  return boxes == MaxCount && rows.size() == MaxCount + 1 && FindRow(finishType, 0) &&
         std::ranges::all_of(
             rows, [](const Row& row) { return !row.NormalRewards.empty() || !row.StableRewards.empty(); });
}

int ChristmasSignDataproxy::GetCurrentDay()
{
  return int((DataHelper::GetDate() - GetChristmasStart()).TotalDays()) + 1;
}

// Opens or closes the event. It never opens on the day on which the player has started the game for the first
// time.
void ChristmasSignDataproxy::TotalCheck()
{
  const int today = GetCurrentDay();
  const bool isOpen = IsDone() && ServerConfigHelper::OpenChristmasCheckIn() && IsTableSound() &&
                      GlobalData::retentionDayCount > 1 && today >= 1 && today <= MaxCount &&
                      TimeManager::Instance()->IsNetTime();
  if (isOpen && m_year != GetChristmasStart().Year())
    ReadYear();
  if (IsDone() && today > MaxCount && TimeManager::Instance()->IsNetTime())
    GetAllFinishedReward();  // pays the final reward if the player has earned but not collected it
  if (std::exchange(m_isActivityOpen, isOpen) == isOpen)
    return;
  if (isOpen) {
    std::vector<std::string> names;
    for (const Row& row : ConfigTableLoader::GetChristmaskConfigs())
      names.insert(names.end(), row.RewardPictures.begin(), row.RewardPictures.end());
    BonusPicConfigCheckLoader::CheckToLoadBonusConfig(names);
  }
  GameResponse::Data::OnChristmasSignSwitchChanged.Raise(isOpen);
}

BoxState ChristmasSignDataproxy::GetState(int day) const
{
  const int today = GetCurrentDay();
  if (m_data.signTimeStamps.at(day - 1) > 0)
    return BoxState::Signed;
  if (day == today)
    return BoxState::CanSign;
  return day < today ? BoxState::CanReSign : BoxState::CanNotSign;
}

int ChristmasSignDataproxy::CountInState(ChristmasSignRewardState state) const
{
  int count = 0;
  for (int day = 1; day <= MaxCount; ++day)
    count += GetState(day) == state;
  return count;
}

int ChristmasSignDataproxy::FindMissed() const
{
  int day = 1;
  while (day <= MaxCount && GetState(day) != BoxState::CanReSign)
    ++day;
  return day <= MaxCount ? day : 0;
}

SignState ChristmasSignDataproxy::GetSignState() const
{
  if (!m_isActivityOpen)
    return SignState::Final;
  if (CountInState(BoxState::CanSign) > 0)
    return SignState::CanSign;
  if (CountInState(BoxState::Signed) == MaxCount)
    return SignState::AllSigned;
  if (CountInState(BoxState::CanReSign) == 0)
    return SignState::SignCd;
  return GetCoolDown() > 0 ? SignState::ReSignCd : SignState::CanReSign;
}

// Returns the seconds until the next missed box can be opened: one minute after the last one was opened. The
// box of the current day starts no cooldown.
int ChristmasSignDataproxy::GetCoolDown() const
{
  const auto before = std::clamp(GetCurrentDay() - 1, 0, MaxCount);
  const auto last = std::max_element(m_data.signTimeStamps.begin(), m_data.signTimeStamps.begin() + before);
  return before == 0 ? 0 : int(std::max<std::int64_t>(0, *last + coolDown - GetNow()));
}

void ChristmasSignDataproxy::Tick(float)
{
  if (!m_waitForCoolDownEnded || GetCoolDown() > 0)
    return;
  m_waitForCoolDownEnded = false;
  GameResponse::Data::OnChristmasSignCoolDownChanged.Raise();
}

bool ChristmasSignDataproxy::NeedShowRedPoint() const
{
  if (!m_isActivityOpen)
    return false;
  if (CountInState(BoxState::CanSign) + CountInState(BoxState::CanReSign) > 0)
    return GetCoolDown() == 0;
  return CountInState(BoxState::Signed) == MaxCount && !m_data.getAllFinishedReward;
}

// Parses a reward such as "Bucket,2". Unknown names mean hints. Returns nothing if the count is invalid.
static std::optional<AddPropInfo> ReadReward(const std::string& text)
{
  const auto parts = ParseHelper::Split(text, ',');
  const int count = parts.size() == 2 ? ParseHelper::TryParseInt(parts[1], 0) : 0;
  if (count < 1)
    return {};
  return AddPropInfo{parts[0] == "Bucket"       ? PropType::Bucket
                     : parts[0] == "VideoToken" ? PropType::VideoToken
                                                : PropType::Hint,
                     count};
}

// Pays the reward of a box: a picture that the player doesn't have yet. If there is none, he gets all of the
// row's StableRewards, or without these a random one of its NormalRewards.
PlayerRewards ChristmasSignDataproxy::PayReward(const Row& row) const
{
  const auto choose = [](const std::vector<std::string>& list) {
    return list[std::size_t(Random::Range(0, int(list.size())))];
  };
  std::vector<std::string> texts = row.StableRewards;
  if (texts.empty())
    texts.push_back(choose(row.NormalRewards));
  std::vector<AddPropInfo> props;
  for (const std::string& text : texts) {
    if (const auto prop = ReadReward(text))
      props.push_back(*prop);
  }
  PlayerRewards reward = ChooseReward(row.RewardPictures, props);
  if (!reward.GetPictures().IsEmpty())
    reward = reward.WithOnly(choose(reward.GetPictures().GetNames()));
  reward.Give(PropChangedReason::ChristmasCheckIn);
  return reward;
}

std::optional<PlayerRewards> ChristmasSignDataproxy::Sign(int day)
{
  if (!m_isActivityOpen || day < 1 || day > GetCurrentDay() || GetState(day) == BoxState::Signed)
    return {};
  const Files::Together together;
  m_data.signTimeStamps[day - 1] = GetNow();
  MarkDirty();
  const PlayerRewards reward = PayReward(*FindRow(boxType, day));
  WriteToFile();
  m_waitForCoolDownEnded = GetCoolDown() > 0;
  using namespace StatisticsHelper;
  Send_ChristmasCheckIn(Action_ChristmasCheckIn::get_reward, Scenes_ChristmasCheckIn::gallery_icon, {}, 1,
                        reward.GetPictures().IsEmpty() ? "" : reward.GetPictures().GetNames().front(),
                        &reward.GetProps());
  if (CountInState(BoxState::Signed) == MaxCount)
    Send_ChristmasCheckIn(Action_ChristmasCheckIn::show_final_reward, Scenes_ChristmasCheckIn::gallery, {},
                          1);
  GameResponse::Data::OnChristmasSignRecordDataChanged.Raise();
  return reward;
}

std::optional<PlayerRewards> ChristmasSignDataproxy::GetAllFinishedReward()
{
  if (m_data.getAllFinishedReward || CountInState(BoxState::Signed) < MaxCount)
    return {};
  const Files::Together together;
  m_data.getAllFinishedReward = true;
  MarkDirty();
  const PlayerRewards reward = PayReward(*FindRow(finishType, 0));
  WriteToFile();
  GameResponse::Data::OnChristmasAllFinishedRewardGot.Raise();
  return reward;
}

}  // namespace vessa
