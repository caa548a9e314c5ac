#include "data/UserPropDataProxy.h"

#include <algorithm>
#include <limits>

#include "analytics/ToolEvents.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "data/ServerConfigHelper.h"
#include "data/ShowProxy.h"
#include "engine/base/Log.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

static constexpr char prefKey[] = "__UserPropDataPrefKey";

static std::string GetUserPropPath()
{
  return PathDefine::GetPlayerSavePath("userProp");
}

// Members of PropSaveData in the order of PropType
static constexpr int PropSaveData::*storedCounts[] = {&PropSaveData::hint, &PropSaveData::videoToken,
                                                      &PropSaveData::bucket};
static constexpr PropType stored[] = {PropType::Hint, PropType::VideoToken, PropType::Bucket};

static bool IsStored(PropType type)
{
  return type >= PropType::Hint && type <= PropType::Bucket;
}

int PropSaveData::GetPropCount(PropType type) const
{
  if (type == PropType::Npk)
    return PropOwners::GetNpkCount();
  return IsStored(type) ? this->*storedCounts[int(type)] : 0;
}

void UserPropDataProxy::Init()
{
  GameResponse::Common::onRefreshNetGlobalConfig.Subscribe(this,
                                                           &UserPropDataProxy::OnRefreshNetGlobalConfig);
}

bool PropSaveData::DoPatch(int, int newVersion)
{
  if (newVersion == 3) {
    const bool isNewDay = !isHintRewardGet || GlobalData::isDailyFirstEnter();
    lastRefreshDate = isNewDay ? DateTime::Min() : DataHelper::GetDate();
  }
  return true;
}

std::optional<PropSaveData> UserPropDataProxy::ReadText() const
{
  const std::string text = GamePrefs::GetString(prefKey);
  PropSaveData data;
  if (text.empty() || !FromJson(DecryptArchive(text), data))
    return std::nullopt;
  return data;
}

void UserPropDataProxy::Load()
{
  PropSaveData ofFile;
  const bool hasFile = LoadArchive(GetUserPropPath(), ofFile, true);
  const std::optional<PropSaveData> ofText = ReadText();
  if (!hasFile && !ofText)
    MakeNew();
  else
    m_data = ofText && (!hasFile || ofText->saveCount >= ofFile.saveCount) ? *ofText : ofFile;
  if (hasFile && ofText && ofText->saveCount == ofFile.saveCount)
    m_written = ToJson(m_data);
  m_data.Check();
  for (const auto count : storedCounts)
    m_data.*count = std::max(0, m_data.*count);
  CheckVersion();
  SetDone();
  WriteToFile();
}

void UserPropDataProxy::MakeNew()
{
  Log::Info("新的用户道具数据");
  m_data = {};
  SetDataVersion(2);
  if (!GlobalData::OfThisRun().isNewUser)
    return;
  m_data.hint = m_data.videoToken = 3;
  m_isCanModifyHintCount = m_isCanModifyFreePicCount = true;
}

// At the next start, the text preference is used unless the file is newer. It is cleared until the file is
// written, so that it is never newer than other files saved at the same time, for example the save with a
// picture that a token has unlocked.
void UserPropDataProxy::WriteToFile()
{
  if (!IsDone() || ToJson(m_data) == m_written)
    return;
  ++m_data.saveCount;
  m_written = ToJson(m_data);
  const std::string text = EncryptArchive(m_written);
  GamePrefs::SetString(prefKey, "");
  Files::Save(
      this, GetUserPropPath(), [text] { return text; }, Files::Previous::Keep,
      [this, text, saved = m_data.saveCount](bool isHeld) {
        if (isHeld && saved == m_data.saveCount)
          GamePrefs::SetString(prefKey, text);
      });
}

static void ReportGrant(const AddPropInfo& prop, PropChangedReason reason)
{
  using namespace StatisticsHelper;
  Source_AddProp source = Source_AddProp::reward;
  if (reason == PropChangedReason::WatchVideo)
    source = Source_AddProp::hint_ad;
  else if (reason == PropChangedReason::PopVideo)
    source = Source_AddProp::pop_up_ad;
  else if (reason == PropChangedReason::DailyReward)
    source = Source_AddProp::daily_reward;
  else if (reason == PropChangedReason::CheckIn)
    source = Source_AddProp::check_in;
  static_assert(int(Object_GetTool::paint_bucket) == int(PropType::Bucket));
  Send_AddProp(Object_GetTool(prop.type), source);
}

// Returns the changed numbers, or nothing if one of them would become negative.
static std::optional<PropSaveData> Apply(PropSaveData data, const std::vector<AddPropInfo>& props)
{
  for (const PropType type : {PropType::Hint, PropType::VideoToken, PropType::Bucket, PropType::Npk}) {
    std::int64_t count = data.GetPropCount(type);
    for (const AddPropInfo& prop : props)
      count += prop.type == type ? prop.count : 0;
    if (count < 0)
      return std::nullopt;
    if (IsStored(type))
      data.*storedCounts[int(type)] = int(std::min<std::int64_t>(count, std::numeric_limits<int>::max()));
  }
  return data;
}

static void AddNutrients(int count)
{
  PropOwners::AddNpkCount(count);
  GameResponse::Data::UpdateNpkCount.Raise();
  GameResponse::Data::OnSeasonInnerRedDotChange.Raise();
}

bool UserPropDataProxy::AddMultiPropCount(const std::vector<AddPropInfo>& props, PropChangedReason reason,
                                          PropChangeWish wish)
{
  const std::optional<PropSaveData> next = Apply(m_data, props);
  if (props.empty() || !next)
    return false;
  const auto has = [&](PropType type) {
    return std::ranges::find(props, type, &AddPropInfo::type) != props.end();
  };
  if (has(PropType::VideoToken))
    MarkFreePicCountSolid();
  if (has(PropType::Hint))
    MarkHintCountSolid();

  const int oldNpk = GetPropCount(PropType::Npk);
  const PropSaveData old = std::exchange(m_data, *next);
  for (const AddPropInfo& prop : props) {
    if (prop.type == PropType::Npk)
      AddNutrients(prop.count);
    else if (prop.count > 0 && IsStored(prop.type))
      ReportGrant(prop, reason);
  }
  const auto gathered =
      std::ranges::find_if(props, [](auto& prop) { return prop.type == PropType::Hint && prop.count > 0; });
  if (gathered != props.end())
    DataHelper::AddAchievementFinishCount(gathered->count, AchievementRewardType::GatherHint, -1);

  PropCountChangedArgs changed{.reason = reason};
  const auto add = [&](PropType type, int before, int now) {
    if (before != now)
      changed.changeList.emplace_back(type, before, now);
  };
  for (const PropType type : stored)
    add(type, old.GetPropCount(type), GetPropCount(type));
  if (wish.opensRewardWindow && std::ranges::any_of(changed.changeList, [](auto& change) {
        return change.count_new > change.count_old;
      }))
    PropOwners::ShowRewardAnimation(reason);
  add(PropType::Npk, oldNpk, GetPropCount(PropType::Npk));
  if (ShowProxy* const shown = ShowProxy::Get())
    shown->Follow(changed.changeList);
  GameResponse::Data::onPropCountChanged.Raise(changed);
  if (wish.savesAtOnce)
    WriteToFile();
  return true;
}

void UserPropDataProxy::MarkHintCountSolid()
{
  if (std::exchange(m_isCanModifyHintCount, false))
    StatisticsHelper::Send_Act_SetStarterHint(m_data.hint);
}

void UserPropDataProxy::OnRefreshNetGlobalConfig()
{
  const auto set = [](int& count, const std::optional<std::string>& value) {
    if (value && !value->empty())
      count = std::max(0, ParseHelper::TryParseInt(*value, count));
  };
  if (m_isCanModifyFreePicCount)
    set(m_data.videoToken, ServerConfigHelper::GetFreePicCountConfig());
  if (m_isCanModifyHintCount)
    set(m_data.hint, ServerConfigHelper::GetHintCountConfig());
  MarkFreePicCountSolid();
  MarkHintCountSolid();
  WriteToFile();
  if (ShowProxy* const shown = ShowProxy::Get())
    shown->CatchUp();
}

}  // namespace vessa
