#include "season/SeasonMgr.h"

#include <algorithm>

#include "activities/common/GiveBackPictures.h"
#include "activities/common/Panel_ActivityInfo.h"
#include "analytics/ActivityEvents.h"
#include "app/Entrances.h"
#include "app/PopUITaskMananger.h"
#include "config/ConfigTableLoader.h"
#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "framework/GameEvents.h"
#include "framework/GameStatus.h"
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
#include "season/SeasonLoadingWindow.h"
#include "season/SeasonProxy.h"
#include "season/SeasonWarehouse.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/windows/AwaitedWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using GameConfig::FlowerType;
using GameConfig::TbSeasonConfig;
using GameConfig::TbSeasonFlowerConfig;

static const SeasonSaveData& GetRecord()
{
  static const SeasonSaveData empty;
  const SeasonProxy* const proxy = SeasonProxy::Get();
  return proxy ? proxy->GetSaveData() : empty;
}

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
  eventOf<AppEventType::GMTimeChanged>.Subscribe(this, &SeasonMgr::OnMoved);
  eventOf<AppEventType::Tick_HalfSecond>.Subscribe(this, &SeasonMgr::OnTick);
  GameResponse::Data::OnSeasonStateChange.Subscribe(this, &SeasonMgr::RefreshEntrances);
  GameResponse::Data::OnSeasonInnerRedDotChange.Subscribe(this, &SeasonMgr::RefreshEntrances);
  eventOf<ActivityEventType::Data_Warehouse_DataChanged_>.Subscribe(this, &SeasonMgr::OnWarehouseChanged);
}

void SeasonMgr::OnDataInitFinish(const DataInitFinishArgs&)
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

void SeasonMgr::OnMoved()
{
  m_closedSeasonId = 0;
  OnTime();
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

void SeasonMgr::OnGetNetData(const NetCommonConfigTotalData& data)
{
  const DateTime now = DataHelper::GetTime();
  const auto runs = [&](const NetCommonConfigData& entry) {
    return entry.type == "season" && entry.content.season_number != m_closedSeasonId &&
           ParseHelper::ParseStringToLongDateTime(entry.start, DateTime::Min()) <= now &&
           now <= ParseHelper::ParseStringToLongDateTime(entry.end, DateTime::Min());
  };
  const auto season = std::ranges::find_if(data.list, runs);
  // The server has withdrawn the season, but may announce it again.
  if (season == data.list.end() && CanShowEntrance()) {
    OnSeasonClosed();
    m_closedSeasonId = 0;
  }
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

void SeasonMgr::GiveBackPictures()
{
  m_release.Stop();
  m_release = vessa::GiveBackPictures({mainPackage, commonPackage}).Start(this);
}

void SeasonMgr::OnStartPainting()
{
  if (m_stage != Stage::Open && m_stage != Stage::Closing)
    return;
  for (const char* const package : {mainPackage, commonPackage})
    UIManager::Instance()->DestroyWindowsOf(package);
  GiveBackPictures();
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
  return GetSeasonConfig(GetRecord().currentSeasonId);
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

bool SeasonMgr::IsInValidTime() const
{
  return CanShowEntrance() && DataHelper::GetTimeStamp() <= GetValidEndTimestamp();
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
  const std::int64_t first = GetRecord().firstOpenTimeStamp;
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
  add(GetRecord().nextDayTimeStamp);
  for (const int flower : season.Flowers)
    add(GetFlowerUnlockTimestamp(flower));
  return next;
}

void SeasonMgr::CheckCanGetSeasonFlowers()
{
  SeasonProxy& proxy = *SeasonProxy::Get();
  const std::int64_t now = DataHelper::GetTimeStamp();
  if (!CanShowEntrance() || GetRecord().firstOpenTimeStamp == 0)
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

// The new record may belong to another season. In that case the running season is requested again.
void SeasonMgr::OnRecordReplaced()
{
  if (m_netSeasonId && *m_netSeasonId != GetRecord().currentSeasonId)
    m_netSeasonId.reset();
  GameResponse::Data::OnSeasonStateChange.Raise();
  RequestData();
  CheckSeasonState();
}

static std::vector<SeasonFlowerSaveData> GetSorted()
{
  std::vector<SeasonFlowerSaveData> flowers = GetRecord().FlowerDataList;
  std::ranges::sort(flowers, {}, &SeasonFlowerSaveData::Id);
  return flowers;
}

std::vector<SeasonFlowerSaveData> SeasonMgr::GetSeasonFlowerCanShowUIDataList() const
{
  std::vector<SeasonFlowerSaveData> flowers = GetSorted();
  std::erase_if(flowers, [](const SeasonFlowerSaveData& flower) {
    return !flower.CanShow || !GetSeasonFlowerConfig(flower.Id);
  });
  return flowers;
}

int SeasonMgr::GetFinishedFlowerCount() const
{
  return int(std::ranges::count_if(GetRecord().FlowerDataList, [](const SeasonFlowerSaveData& flower) {
    return SeasonProxy::Get()->IsFlowerFinished(flower.Id);
  }));
}

int SeasonMgr::GetSeasonNormalFlowerCount() const
{
  const TbSeasonConfig* const season = GetCurSeasonConfig();
  return season ? int(season->Flowers.size()) : 0;
}

std::vector<int> SeasonMgr::GetSeasonUISeedDataList() const
{
  constexpr std::size_t places = 4;
  const TbSeasonConfig* const season = GetCurSeasonConfig();
  std::vector<int> seeds = season ? season->Flowers : std::vector<int>();
  std::erase_if(seeds, [](int id) {
    const SeasonFlowerSaveData* const flower = SeasonProxy::Get()->GetFlowerData(id);
    return (flower && flower->Level > 0) || !GetSeasonFlowerConfig(id);
  });
  std::ranges::sort(seeds);
  seeds.resize(std::min(seeds.size(), places));
  return seeds;
}

int SeasonMgr::GetCurSpecialFlowerId() const
{
  return GetRecord().curSpecialFlowerId;
}

void SeasonMgr::SetCurSpecialFlowerId(int flowerId)
{
  if (SeasonProxy::IsFlowerSpecial(flowerId))
    SeasonProxy::Get()->SowSpecialFlower(flowerId);
}

bool SeasonMgr::IsFlowerClaimed(int flowerId) const
{
  return DataHelper::GetFlowerInfo(flowerId) != nullptr;
}

bool SeasonMgr::CanChooseSpecialFlower() const
{
  return HaveAllBloomed() && GetCurSpecialFlowerId() == 0 &&
         std::ranges::any_of(ConfigTableLoader::Configs().TbSeasonFlower->DataList(),
                             [this](const TbSeasonFlowerConfig& row) {
                               return row.Type == FlowerType::Special && !IsFlowerClaimed(row.Id);
                             });
}

SeasonMgr::LevelState SeasonMgr::GetLevelState(int progressIndex) const
{
  if (std::ranges::count(GetRecord().getProgressRewardList, progressIndex) > 0)
    return LevelState::HaveGot;
  return progressIndex < GetFinishedFlowerCount() ? LevelState::CanGet : LevelState::CanNotGet;
}

bool SeasonMgr::CanShowSeasonRedDot() const
{
  if (!CanShowEntrance())
    return false;
  for (int level = 0; level < int(GetCurSeasonConfig()->SeasonRewards.size()); ++level) {
    if (GetLevelState(level) == LevelState::CanGet)
      return true;
  }
  return std::ranges::any_of(GetSeasonUISeedDataList(),
                             [](int seed) { return SeasonProxy::Get()->GetFlowerData(seed) != nullptr; });
}

const SeasonFlowerSaveData* SeasonMgr::GetFirstFlower() const
{
  const auto& flowers = GetRecord().FlowerDataList;
  const auto first = std::ranges::min_element(flowers, {}, &SeasonFlowerSaveData::Id);
  return first == flowers.end() ? nullptr : &*first;
}

int SeasonMgr::CanShowClickSeedGuide() const
{
  const SeasonFlowerSaveData* const first = GetFirstFlower();
  return first && first->Level == 0 ? first->Id : 0;
}

int SeasonMgr::CanShowUpgradeFlowerGuide() const
{
  const SeasonFlowerSaveData* const first = GetFirstFlower();
  const bool canGrow = first && first->Level == 1 && SeasonProxy::Get()->IsFlowerUpgradeCostEnough(first->Id);
  return canGrow ? first->Id : 0;
}

int SeasonMgr::CanShowGetProgressRewardGuide() const
{
  const SeasonFlowerSaveData* const first = GetFirstFlower();
  const bool isFirstReward = GetFinishedFlowerCount() == 1 && GetLevelState(0) == LevelState::CanGet;
  return first && isFirstReward ? first->Id : 0;
}

int SeasonMgr::CanShowClickCollectionGuide() const
{
  const SeasonFlowerSaveData* const first = GetFirstFlower();
  return first && GetFinishedFlowerCount() > 0 && !GetRecord().isClickCollectionGuide ? first->Id : 0;
}

void SeasonMgr::EnterSeason()
{
  if (!CanShowEntrance())
    return;
  // The notice about the garden isn't needed any more, because the player has opened the garden himself.
  PopUITaskMananger::Instance()->RemoveWindow(PopWindowScene::Main, Panel_ActivityInfo::className);
  if (GetRecord().firstOpenTimeStamp == 0) {
    const Files::Together together;
    SeasonProxy::Get()->OnFirstPlayNewSeason();
    CheckSeasonState();
  }
  OpenMainWindow();
}

void SeasonMgr::OpenMainWindow()
{
  m_release.Stop();
  if (m_opening.IsDone())
    m_opening = Open(this).Start(this);
}

void SeasonMgr::LoadTemplates(std::vector<std::string> names, std::function<void()> onFinish)
{
  if (names.empty())
    return onFinish();
  const std::string next = names.back();
  names.pop_back();
  Game::ResourceManager::Instance()->LoadAsync<Template>(
      this, next, mainPackage, [=, this](const auto&) { LoadTemplates(names, onFinish); });
}

// Opens the garden window when its templates are loaded, unless the player has gone elsewhere by then. If the
// loading takes longer than 0.3 s, a loading window appears. Closing that window cancels the opening and
// unloads the pictures.
Routine SeasonMgr::Open(SeasonMgr* self)
{
  constexpr double patience = 0.3;
  UIManager& windows = *UIManager::Instance();
  const AwaitedWindow asked;
  std::vector<std::string> names{"SeasonMainWindow"};
  for (const SeasonFlowerSaveData& flower : self->GetSeasonFlowerCanShowUIDataList())
    names.push_back("ui/" + GetSeasonFlowerConfig(flower.Id)->ResPath);
  const auto isLoaded = std::make_shared<bool>(false);
  self->LoadTemplates(names, [self, isLoaded] {
    *isLoaded = true;
    if (self->m_opening.IsDone())
      self->GiveBackPictures();
  });
  const double end = Clock::RealTime() + patience;
  co_yield Until{[&isLoaded, end] { return *isLoaded || Clock::RealTime() >= end; }};
  if (!*isLoaded) {
    windows.ShowWindow<SeasonLoadingWindow>();
    // The loading window can't be hidden during its opening animation.
    co_yield Until{[&isLoaded, &windows] {
      return !windows.IsWindowShown<SeasonLoadingWindow>() ||
             (*isLoaded && !windows.GetWindow<SeasonLoadingWindow>()->IsLock());
    }};
    if (!windows.IsWindowShown<SeasonLoadingWindow>())
      co_return self->GiveBackPictures();
    windows.HideWindow<SeasonLoadingWindow>();
  }
  if (self->CanShowEntrance() && !GameStatus::isInPainting && !asked.IsCovered())
    windows.ShowWindow("SeasonMainWindow");
  else
    self->GiveBackPictures();
}

// Returns whether to show the notice that a flower can grow. It appears at most once in three days.
bool SeasonMgr::IsNoticeDue() const
{
  constexpr int threeDays = 3 * 86'400;
  return CanShowEntrance() &&
         DataHelper::GetTimeStamp() >= GetRecord().noticeWindowShowTimeStamp + threeDays &&
         std::ranges::any_of(GetSeasonFlowerCanShowUIDataList(), [](const SeasonFlowerSaveData& flower) {
           return SeasonProxy::Get()->IsFlowerUpgradeCostEnough(flower.Id);
         });
}

void SeasonMgr::CheckToShowNoticeWindow()
{
  const auto useUp = [this] {
    CanShowNoticeGuide = true;
    SeasonProxy::Get()->RecordNotice();
    StatisticsHelper::Send_Act_Season(StatisticsHelper::ActionSeason::cultivate_pop);
  };
  PopUITaskMananger::Instance()->QueueWhenDue({.window = std::string(Panel_ActivityInfo::className),
                                               .isDue = [this] { return IsNoticeDue(); },
                                               .useUp = useUp,
                                               .show = [this] { return ShowNoticeWindow(); }});
}

BaseWindow* SeasonMgr::ShowNoticeWindow()
{
  const auto onClose = [this](Panel_ActivityInfo::LeftBy how) {
    using enum StatisticsHelper::ActionSeason;
    m_isNoticeShown = false;
    if (how == Panel_ActivityInfo::LeftBy::Itself)
      return;
    const bool isWanted = how == Panel_ActivityInfo::LeftBy::Button;
    StatisticsHelper::Send_Act_Season(isWanted ? cultivate_pop_clk : cultivate_pop_close);
    if (isWanted)
      EnterSeason();
  };
  m_isNoticeShown = true;
  Panel_ActivityInfo::ShowView(
      this, {.content = "SeasonNoticeContent", .button = "To the garden", .onClose = onClose});
  return UIManager::Instance()->GetWindow<Panel_ActivityInfo>();
}

void SeasonMgr::PlaySound(const std::string& name)
{
  GameSoundHelp::PlaySound2D(name);
}

}  // namespace vessa
