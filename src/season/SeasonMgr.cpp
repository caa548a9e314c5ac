#include "season/SeasonMgr.h"

#include <algorithm>

#include "activities/common/Panel_ActivityInfo.h"
#include "app/Entrances.h"
#include "config/ConfigTableLoader.h"
#include "data/DataHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "framework/GameEvents.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/StaticTool.h"
#include "framework/tools/StaticTools_parse.h"
#include "net/BonusPicConfigCheckLoader.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"
#include "packages/ResourceManager.h"
#include "season/SeasonProxy.h"
#include "season/SeasonSpecialFlowerWindow.h"
#include "season/SeasonWarehouse.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using GameConfig::TbSeasonConfig;
using GameConfig::TbSeasonFlowerConfig;

static std::int64_t ToTimestamp(const std::string& time)
{
  return StaticTool::TimeStrConvertToLocalTimestamp(time);
}

void SeasonMgr::OnInit()
{
  GameResponse::Common::onDataInitFinish.Subscribe(this, &SeasonMgr::OnDataInitFinish);
  eventOf<GameEventType::NetTime_Update>.Subscribe(this, &SeasonMgr::OnTime);
  eventOf<GameEventType::OnEnterTomorrow>.Subscribe(this, &SeasonMgr::CheckSeasonState);
  eventOf<GameEventType::Paint_UI_StartGame_>.Subscribe(this, &SeasonMgr::OnStartPainting);
  eventOf<AppEventType::GMTimeChanged>.Subscribe(this, &SeasonMgr::OnTime);
  eventOf<AppEventType::Tick_HalfSecond>.Subscribe(this, &SeasonMgr::OnTick);
  GameResponse::Data::OnSeasonStateChange.Subscribe(this, &SeasonMgr::RefreshEntrances);
  GameResponse::Data::OnSeasonInnerRedDotChange.Subscribe(this, &SeasonMgr::RefreshEntrances);
  eventOf<ActivityEventType::Data_Warehouse_DataChanged_>.Subscribe(this, &SeasonMgr::RefreshEntrances);
}

void SeasonMgr::OnDataInitFinish()
{
  m_stage = Stage::None;
  RequestData();
}

void SeasonMgr::RefreshEntrances()
{
  Entrances::Refresh();
}

void SeasonMgr::OnTime()
{
  RequestData();
  CheckSeasonState();
}

static bool IsInView()
{
  const UIManager* const windows = UIManager::InstanceNotAutoCreate();
  return windows &&
         (windows->IsInViewOf(SeasonMgr::mainPackage) || windows->IsInViewOf(SeasonMgr::commonPackage));
}

void SeasonMgr::OnTick()
{
  if (m_stage == Stage::Closing) {
    // A window that is still opening can only be hidden by one of the next calls.
    UIManager::Instance()->HideWindow<SeasonSpecialSecondWindow>();
    UIManager::Instance()->HideWindow<SeasonSpecialFlowerWindow>();
    if (IsInView())
      return;
    ClearRes();
    RequestData();
  } else if (DataHelper::GetTimeStamp() >= m_nextChange) {
    CheckSeasonState();
  }
}

// Requests the running season if it isn't known yet. This needs the server's time, because the device's clock
// may be wrong. Should a wrong season open nevertheless, the current garden is kept in
// SeasonSaveData::otherSeasons.
void SeasonMgr::RequestData()
{
  const TimeManager* const clock = TimeManager::Instance();
  if (m_netSeasonId || m_stage == Stage::Closing || m_stage == Stage::Waiting || !clock ||
      !clock->IsNetTime())
    return;
  m_question.Ask("commonConfig", 10, [this](const auto& onAnswer) {
    NetConfigDataLoader::RequestSeasonConfig(this, [this, onAnswer](const NetCommonConfigTotalData* data) {
      onAnswer(data ? NetLoadResponseType::Success : NetLoadResponseType::Failed);
      if (data)
        OnGetNetData(*data);
    });
  });
}

static bool HasEnded(int seasonId)
{
  const TbSeasonConfig* const season = SeasonMgr::GetSeasonConfig(seasonId);
  return season && ToTimestamp(season->EndTime) < DataHelper::GetTimeStamp();
}

void SeasonMgr::OnGetNetData(const NetCommonConfigTotalData& data)
{
  const DateTime now = DataHelper::GetTime();
  // A closed season opens again if the clock was wrong or if the server had withdrawn it.
  const int over = HasEnded(m_closedSeasonId) ? m_closedSeasonId : 0;
  const auto runs = [&](const NetCommonConfigData& entry) {
    return entry.type == "season" && entry.content.season_number != over &&
           ParseHelper::ParseStringToLongDateTime(entry.start, DateTime::Min()) <= now &&
           now <= ParseHelper::ParseStringToLongDateTime(entry.end, DateTime::Min());
  };
  const auto season = std::ranges::find_if(data.list, runs);
  if (season == data.list.end() && CanShowEntrance())
    OnSeasonClosed();
  SeasonProxy* const proxy = SeasonProxy::Get();
  if (season == data.list.end() || !proxy || m_stage == Stage::Closing)
    return;
  const NetCommonConfigContentData& content = season->content;
  const std::string versions = content.season_main_package + "/" + content.season_common_package;
  if (m_netSeasonId == content.season_number && m_versions == versions)
    return;
  if (m_stage == Stage::Open && m_versions != versions && IsInView())
    // The packages can't be replaced while the garden is visible. The next daily request will replace them.
    return;
  const std::string folder = GamePackageLoader::GetRootFolder() + "Season/";
  GamePackageLoader& loader = *GamePackageLoader::Instance();
  if (!loader.UpdateConfig(mainPackage, folder + "Main/" + content.season_main_package) ||
      !loader.UpdateConfig(commonPackage, folder + "Common/" + content.season_common_package))
    return Log::Warning(
        Format("Season {0} is ignored, as its package names are unsafe", content.season_number));
  m_netSeasonId = content.season_number;
  if (content.season_number != proxy->GetSaveData().currentSeasonId)
    proxy->OpenNewSeason(content.season_number);
  LoadSeasonRes(versions);
}

void SeasonMgr::LoadSeasonRes(const std::string& versions)
{
  if (m_versions == versions)
    return m_stage == Stage::Open ? OnLoadingSeasonResComplete() : void();
  ClearRes();
  m_stage = Stage::Loading;
  m_versions = versions;
  GameResponse::Data::OnSeasonStateChange.Raise();
  LoadPackages(versions);
}

// Loads both packages of the season. After a failure it tries again, unless other versions are needed by
// then.
void SeasonMgr::LoadPackages(const std::string& versions)
{
  GamePackageLoader& loader = *GamePackageLoader::Instance();
  loader.InitLoader(this, mainPackage, [=, this, &loader](bool isMainReady) {
    loader.InitLoader(this, commonPackage, [=, this](bool isCommonReady) {
      if (m_stage != Stage::Loading || m_versions != versions)
        return;
      if (isMainReady && isCommonReady)
        OnLoadingSeasonResComplete();
      else
        LoadPackages(versions);
    });
  });
}

void SeasonMgr::OverwriteConfigs()
{
  std::map<std::string, std::string> tables;
  for (const std::string name : {"TbSeason", "TbSeasonFlower", "TbSeasonCup"}) {
    std::string file = name;
    std::ranges::transform(file, file.begin(), [](char letter) { return char(std::tolower(letter)); });
    tables[name] = Resources::ReadBytes("tables/" + file + ".bytes").value_or("");
  }
  ConfigTableLoader::OverwriteTables(tables);
}

void SeasonMgr::OnLoadingSeasonResComplete()
{
  OverwriteConfigs();
  m_stage = Stage::Open;
  SeasonProxy::Get()->OnTablesChanged();
  GameResponse::Data::OnSeasonResReady.Raise();
  m_moment = {IsInValidTime(), CanShowSeasonEndTip()};
  GameResponse::Data::OnSeasonStateChange.Raise();
  CheckSeasonState();
  BonusPicConfigCheckLoader::CheckToLoadBonusConfig(DataHelper::GetAllWarehouseBonusPicList());
}

void SeasonMgr::ClearRes()
{
  const bool hasPackages = m_stage != Stage::None;
  m_stage = Stage::None;
  m_versions.clear();
  if (!hasPackages)
    return;
  for (const char* const package : {mainPackage, commonPackage}) {
    UIManager::Instance()->DestroyWindowsOf(package);
    Game::ResourceManager::Instance()->Release_Ab_Package(package, true);
  }
}

const TbSeasonConfig* SeasonMgr::GetSeasonConfig(int seasonId)
{
  return ConfigTableLoader::Configs().TbSeason->GetOrDefault(seasonId);
}

const TbSeasonFlowerConfig* SeasonMgr::GetSeasonFlowerConfig(int flowerId)
{
  return ConfigTableLoader::Configs().TbSeasonFlower->GetOrDefault(flowerId);
}

const TbSeasonConfig* SeasonMgr::GetCurSeasonConfig() const
{
  return GetSeasonConfig(SeasonProxy::GetRecord().currentSeasonId);
}

// A season that starts in December, January or February counts as winter.
int SeasonMgr::GetTimeOfYear() const
{
  const TbSeasonConfig* const season = GetCurSeasonConfig();
  const std::int64_t time = season ? ToTimestamp(season->StartTime) : DataHelper::GetTimeStamp();
  return StaticTools_parse::TimeTickToDt_Local(time).Month() / 3 % 4;
}

bool SeasonMgr::CanShowEntrance() const
{
  return m_netSeasonId && m_stage == Stage::Open && GetCurSeasonConfig();
}

// Doesn't ask for the packages, because a picture can be finished while a new version of them is loading.
bool SeasonMgr::IsInValidTime() const
{
  return m_netSeasonId && DataHelper::GetTimeStamp() <= GetValidEndTimestamp();
}

std::int64_t SeasonMgr::GetValidEndTimestamp() const
{
  const TbSeasonConfig* const season = GetCurSeasonConfig();
  return season ? ToTimestamp(season->ValidEndTime) : 0;
}

bool SeasonMgr::CanShowSeasonEndTip() const
{
  return CanShowEntrance() && DataHelper::GetTimeStamp() >= ToTimestamp(GetCurSeasonConfig()->EndTipTime);
}

std::int64_t SeasonMgr::GetSeasonEndTimestamp() const
{
  const TbSeasonConfig* const season = m_netSeasonId ? GetSeasonConfig(*m_netSeasonId) : nullptr;
  return season ? ToTimestamp(season->EndTime) : 0;
}

// Returns when the seed becomes available. Players who first visit the garden after FlowerUnlockTimeThreshold
// use a second list of hours, counted from that threshold, so that they get seeds at once whose time has
// passed. Flowers beyond the end of the list use its last hour.
std::int64_t SeasonMgr::GetFlowerUnlockTimestamp(int flowerId) const
{
  const TbSeasonConfig* const season = GetCurSeasonConfig();
  if (!season)
    return 0;
  const std::int64_t first = SeasonProxy::GetRecord().firstOpenTimeStamp;
  const std::int64_t threshold = ToTimestamp(season->FlowerUnlockTimeThreshold);
  const bool isEarly = first < threshold;
  const auto& hours = isEarly ? season->FlowerUnlockTime : season->FlowerUnlockSecondTime;
  const auto place = std::ranges::find(season->Flowers, flowerId) - season->Flowers.begin();
  const int hour = hours.empty() ? 0 : hours[std::min<std::ptrdiff_t>(place, std::ssize(hours) - 1)];
  return (isEarly ? first : threshold) + std::int64_t(hour) * 3600;
}

void SeasonMgr::CheckSeasonState()
{
  m_nextChange = std::numeric_limits<std::int64_t>::max();
  if (!CanShowEntrance())
    return;
  if (GetSeasonEndTimestamp() < DataHelper::GetTimeStamp())
    return OnSeasonClosed();
  CheckCanGetSeasonFlowers();
  SeasonProxy::Get()->CheckNextDayTimeStamp();
  m_nextChange = FindNextChange();
  const Moment last = std::exchange(m_moment, {IsInValidTime(), CanShowSeasonEndTip()});
  if (m_moment != last)
    GameResponse::Data::OnSeasonStateChange.Raise();
}

// Returns when CheckSeasonState() must run again. That is at most a minute ahead, because the tables contain
// local times and the time zone can change.
std::int64_t SeasonMgr::FindNextChange() const
{
  const TbSeasonConfig& season = *GetCurSeasonConfig();
  const std::int64_t now = DataHelper::GetTimeStamp();
  std::int64_t next = std::min(GetSeasonEndTimestamp() + 1, now + 60);
  const auto add = [&](std::int64_t time) {
    if (time > now)
      next = std::min(next, time);
  };
  add(ToTimestamp(season.ValidEndTime) + 1);
  add(ToTimestamp(season.EndTipTime));
  add(SeasonProxy::GetRecord().nextDayTimeStamp);
  for (const int flower : season.Flowers)
    add(GetFlowerUnlockTimestamp(flower));
  return next;
}

void SeasonMgr::CheckCanGetSeasonFlowers()
{
  SeasonProxy& proxy = *SeasonProxy::Get();
  const std::int64_t now = DataHelper::GetTimeStamp();
  if (!CanShowEntrance() || SeasonProxy::GetRecord().firstOpenTimeStamp == 0)
    return;
  for (const int flower : GetCurSeasonConfig()->Flowers) {
    if (!proxy.GetFlowerData(flower) && now >= GetFlowerUnlockTimestamp(flower))
      proxy.GetFlower(flower);
  }
}

// Closes the garden. If the player is in it, its window closes first. Then the next season is requested.
void SeasonMgr::OnSeasonClosed()
{
  m_closedSeasonId = *std::exchange(m_netSeasonId, std::nullopt);
  m_stage = Stage::Closing;
  if (m_isNoticeShown)
    UIManager::Instance()->HideWindow<Panel_ActivityInfo>();
  GameResponse::Data::OnSeasonStateChange.Raise();
}

// The new record may belong to a season that has started since the last request.
void SeasonMgr::OnRecordReplaced()
{
  GameResponse::Data::OnSeasonStateChange.Raise();
  RequestData();
  CheckSeasonState();
}

}  // namespace vessa
