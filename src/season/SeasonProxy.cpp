#include "season/SeasonProxy.h"

#include <algorithm>
#include <limits>

#include "account/CloudFields.h"
#include "config/ConfigTableLoader.h"
#include "data/BonusPictures.h"
#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "framework/GameEvents.h"
#include "framework/events/Data.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/StaticTools_parse.h"
#include "rewards/ShowRewardsAfterPaintingMgr.h"
#include "season/SeasonMgr.h"

namespace vessa {

using GameConfig::FlowerType;
using GameConfig::TbSeasonFlowerConfig;
using StaticTools_parse::GetNextDayMidnightUnixTimestamp;

static std::string GetPath()
{
  return PathDefine::GetNewConfigSavePath("__SeasonData");
}

static void TellRedDot()
{
  GameResponse::Data::OnSeasonInnerRedDotChange.Raise();
}

const SeasonSaveData& SeasonProxy::GetRecord()
{
  static const SeasonSaveData empty;
  const SeasonProxy* const proxy = Get();
  return proxy ? proxy->m_data : empty;
}

void SeasonProxy::Init()
{
  eventOf<GameEventType::Paint_FinishAllPaint_>.Subscribe(this, &SeasonProxy::OnPaintFinished);
}

void SeasonProxy::Load()
{
  const bool isThere = LoadArchive(GetPath(), m_data);
  CheckVersion();
  SetDone();
  if (!isThere)
    MarkDirty();
}

void SeasonProxy::WriteToFile()
{
  if (!IsDone() || !IsDirty())
    return;
  ClearDirty();
  for (SeasonFlowerSaveData& flower : m_data.FlowerDataList)
    flower.ShowLevel = flower.Level;
  SaveArchive(GetPath(), m_data);
}

void SeasonProxy::Store(bool isForAccount)
{
  MarkDirty();
  WriteToFile();
  if (isForAccount)
    CloudFields::Upload(cloudField);
}

void SeasonProxy::OpenNewSeason(int newSeasonId)
{
  m_data.BeginSeason(newSeasonId, GetNextDayMidnightUnixTimestamp());
  Store();
}

void SeasonProxy::OnFirstPlayNewSeason()
{
  const Files::Together together;
  m_data.firstOpenTimeStamp = DataHelper::GetTimeStamp();
  const auto* const season = SeasonMgr::GetSeasonConfig(m_data.currentSeasonId);
  AddNpkCount(season ? season->InitNpkCount : 0, GetNpkWay::gift);
}

void SeasonProxy::GetFlower(int flowerId)
{
  if (!SeasonMgr::GetSeasonFlowerConfig(flowerId) || Find(flowerId))
    return;
  m_data.FlowerDataList.push_back({.Id = flowerId, .CanShow = m_data.FlowerDataList.empty()});
  Store(false);
  GameResponse::Data::OnSeasonFlowerDataChange.Raise();
  TellRedDot();
}

// Resets the daily counts at midnight. Only the server's time counts, because otherwise setting the clock
// forward would bring the daily bonuses again and again. Saved times that lie too far ahead come from a wrong
// clock and are corrected.
void SeasonProxy::CheckNextDayTimeStamp()
{
  constexpr int twoDays = 2 * 86'400;
  const TimeManager* const clock = TimeManager::Instance();
  if (!clock || !clock->IsNetTime())
    return;
  const std::int64_t now = clock->GetTimeSecond();
  for (std::int64_t* const past : {&m_data.firstOpenTimeStamp, &m_data.noticeWindowShowTimeStamp}) {
    if (*past > now) {
      *past = now;
      MarkDirty();
    }
  }
  const std::int64_t rest = m_data.nextDayTimeStamp - now;
  if (rest > 0 && rest < twoDays)
    return;
  m_data.nextDayTimeStamp = GetNextDayMidnightUnixTimestamp();
  m_data.dailyPaintCount = m_data.dailyPaintTextureMapCount = m_data.dailyPaintDailyCount = 0;
  Store();
  GameResponse::Data::OnSeasonEnterTomorrow.Raise();
}

void SeasonProxy::RecordNotice()
{
  m_data.noticeWindowShowTimeStamp = DataHelper::GetTimeStamp();
  Store(false);
}

SeasonFlowerSaveData* SeasonProxy::Find(int flowerId)
{
  const auto flower = std::ranges::find(m_data.FlowerDataList, flowerId, &SeasonFlowerSaveData::Id);
  return flower == m_data.FlowerDataList.end() ? nullptr : &*flower;
}

const SeasonFlowerSaveData* SeasonProxy::GetFlowerData(int flowerId) const
{
  return const_cast<SeasonProxy*>(this)->Find(flowerId);
}

void SeasonProxy::SowFlower(int flowerId)
{
  SeasonFlowerSaveData* const flower = Find(flowerId);
  if (!flower || !SeasonMgr::GetSeasonFlowerConfig(flowerId))
    return;
  flower->Level = std::max(1, flower->Level);
  flower->CanShow = true;
  Store();
  GameResponse::Data::OnSeasonFlowerDataChange.Raise();
  TellRedDot();
}

// Levels beyond the end of the table use its last entry.
int SeasonProxy::GetExpOfLevel(int flowerId, int level)
{
  const TbSeasonFlowerConfig* const row = SeasonMgr::GetSeasonFlowerConfig(flowerId);
  if (!row || row->Exp.empty())
    return 1;
  return std::max(1, row->Exp[std::clamp(level, 0, int(row->Exp.size()) - 1)]);
}

std::optional<AddPropInfo> SeasonProxy::GetUpgradeFlowerReward(int flowerId, int level) const
{
  const TbSeasonFlowerConfig* const row = SeasonMgr::GetSeasonFlowerConfig(flowerId);
  if (!row || level < 1 || level > int(row->ProgressRewards.size()))
    return std::nullopt;
  return ReadSeasonReward(row->ProgressRewards[level - 1]);
}

Watering SeasonProxy::AddFlowerExp(int flowerId, int exp)
{
  SeasonFlowerSaveData* const flower = Find(flowerId);
  if (!flower || !SeasonMgr::GetSeasonFlowerConfig(flowerId))
    return {.flowerId = flowerId};
  Watering watering{
      .flowerId = flowerId, .oldLevel = flower->Level, .oldExp = flower->Exp, .newLevel = flower->Level};
  if (IsFlowerFinished(flowerId))
    return watering;
  const Files::Together withItsReward;
  const int needed = GetExpOfLevel(flowerId, flower->Level);
  watering.used = std::clamp(needed - flower->Exp, 0, std::clamp(exp, 0, m_data.npkCount));
  m_data.npkCount -= watering.used;
  flower->Exp += watering.used;
  if (flower->Exp >= needed)
    UpgradeFlower(*flower, watering);
  StatisticsHelper::Send_Act_Season(StatisticsHelper::ActionSeason::cultivate_success, flowerId, flower->Exp,
                                    {}, flower->Level);
  Store();
  GameResponse::Data::UpdateNpkCount.Raise();
  TellRedDot();
  return watering;
}

void SeasonProxy::UpgradeFlower(SeasonFlowerSaveData& flower, Watering& watering)
{
  watering.newLevel = ++flower.Level;
  flower.Exp = 0;
  if (IsFlowerFinished(flower.Id)) {
    const auto* const season = SeasonMgr::GetSeasonConfig(m_data.currentSeasonId);
    m_data.warehouseSaveData.AddFinishedFlower(flower.Id, season ? season->CupId : 0,
                                               DataHelper::GetTimeStamp());
    CheckSpecialFlowerFinish(flower.Id);
    eventOf<ActivityEventType::Data_Warehouse_DataChanged_>.Raise();
  }
  watering.reward = GetUpgradeFlowerReward(flower.Id, watering.newLevel);
  if (watering.reward)
    DataHelper::AddPropCount(watering.reward->count, watering.reward->type, PropChangedReason::Season,
                             {.savesAtOnce = true});
}

bool SeasonProxy::IsFlowerFinished(int flowerId) const
{
  const SeasonFlowerSaveData* const flower = GetFlowerData(flowerId);
  const TbSeasonFlowerConfig* const row = SeasonMgr::GetSeasonFlowerConfig(flowerId);
  return flower && row && flower->Level >= row->MaxLevel;
}

bool SeasonProxy::IsFlowerSpecial(int flowerId)
{
  const TbSeasonFlowerConfig* const row = SeasonMgr::GetSeasonFlowerConfig(flowerId);
  return row && row->Type == FlowerType::Special;
}

bool SeasonProxy::IsFlowerUpgradeCostEnough(int flowerId) const
{
  const SeasonFlowerSaveData* const flower = GetFlowerData(flowerId);
  return flower && SeasonMgr::GetSeasonFlowerConfig(flowerId) && !IsFlowerFinished(flowerId) &&
         IsNpkEnough(GetExpOfLevel(flowerId, flower->Level) - flower->Exp);
}

void SeasonProxy::SowSpecialFlower(int flowerId)
{
  m_data.curSpecialFlowerId = flowerId;
  Store();
}

// Called when a flower has bloomed. If the player had chosen this flower as his special flower, resets the
// choice, so that he can choose the next one. Also resets a choice that is left over from an earlier season:
// such a flower is already in the collection.
void SeasonProxy::CheckSpecialFlowerFinish(int flowerId)
{
  const int chosen = m_data.curSpecialFlowerId;
  if (chosen == flowerId || (chosen > 0 && m_data.warehouseSaveData.GetFlowerInfo(chosen, false)))
    m_data.curSpecialFlowerId = 0;
}

bool SeasonProxy::AddNpkCount(int count, GetNpkWay getNpkWay)
{
  const std::int64_t next = std::int64_t(m_data.npkCount) + count;
  if (next < 0)
    return false;
  const int old = m_data.npkCount;
  m_data.npkCount = int(std::min<std::int64_t>(next, std::numeric_limits<int>::max()));
  Store();
  StatisticsHelper::Send_Act_Season(StatisticsHelper::ActionSeason::get_nutrients, {}, {}, getNpkWay, old);
  return true;
}

void SeasonProxy::OnPaintFinished(const GameEventArgs::Paint_FinishAllPaint& finish)
{
  const SeasonMgr& season = *SeasonMgr::Instance();
  if (!season.IsInValidTime())
    return;
  int amount = season.GetCurSeasonConfig()->PaintNpkCount;
  GetNpkWay source = GetNpkWay::pic;
  const auto addBonus = [&](int& takenToday, int bonus, GetNpkWay way) {
    if (takenToday >= 1)
      return;
    ++takenToday;
    amount += bonus;
    source = way;
  };
  ++m_data.dailyPaintCount;
  const PicDataPtr picture = DataHelper::GetGenericPicData(finish.picNameID);
  if (picture && picture->GetPicDataType() == PicDataType::Daily)
    addBonus(m_data.dailyPaintDailyCount, dailyBonus, GetNpkWay::daily);
  if (picture && picture->GetPicSelfType() == PictureSelfType::TextureMap)
    addBonus(m_data.dailyPaintTextureMapCount, animatedBonus, GetNpkWay::animated);
  AddNpkCount(amount, source);
  ShowRewardsAfterPaintingMgr::Instance()->AddShowRewardAfterFinishingPainting(
      ShowRewardItem::RewardItemType::SeasonNPK, amount);
  GameResponse::Data::UpdateNpkCount.Raise();
}

std::optional<AddPropInfo> SeasonProxy::GatherProgressReward(int progressIndex)
{
  const auto* const season = SeasonMgr::GetSeasonConfig(m_data.currentSeasonId);
  if (!season || progressIndex < 0 || progressIndex >= int(season->SeasonRewards.size()) ||
      std::ranges::count(m_data.getProgressRewardList, progressIndex) > 0)
    return std::nullopt;
  const Files::Together withItsReward;
  m_data.getProgressRewardList.push_back(progressIndex);
  Store();
  const auto reward = ReadSeasonReward(season->SeasonRewards[progressIndex]);
  if (reward)
    DataHelper::AddPropCount(reward->count, reward->type, PropChangedReason::SeasonProgress,
                             {.savesAtOnce = true});
  TellRedDot();
  return reward;
}

void SeasonProxy::RecordClickCollectionGuide()
{
  m_data.isClickCollectionGuide = true;
  Store(false);
}

PlayerRewards SeasonProxy::GetFlowerPresent(int flowerId)
{
  const TbSeasonFlowerConfig* const row = SeasonMgr::GetSeasonFlowerConfig(flowerId);
  PromisedRewards rewards;
  rewards.AddPictures(row ? row->PictureReward : "");
  return rewards.ForPlayer();
}

std::optional<PlayerRewards> SeasonProxy::GatherWarehouseFlowerReward(int flowerId)
{
  const TbSeasonFlowerConfig* const row = SeasonMgr::GetSeasonFlowerConfig(flowerId);
  WarehouseDataModel::WarehouseFlowerInfo* const flower =
      m_data.warehouseSaveData.GetFlowerInfo(flowerId, false);
  if (!row || !flower || flower->isGotReward)
    return {};
  const Files::Together withItsPresent;
  PlayerRewards present = GetFlowerPresent(flowerId);
  flower->isGotReward = true;
  Store();
  if (!present.IsEmpty()) {
    StatisticsHelper::Send_Act_Collection_Activity_Funnel(
        StatisticsHelper::Action_Collection_Activity_Funnel::get_bouns_flower, std::to_string(flowerId));
    present.Pay(PropChangedReason::Season);
  }
  eventOf<ActivityEventType::Data_Warehouse_DataChanged_>.Raise();
  return present;
}

void SeasonProxy::MergeData(const std::string& netInfo)
{
  SeasonSaveData other;
  if (!IsDone() || netInfo.empty() || !FromJson(netInfo, other))
    return;
  other.OnDeSerialize();
  other.Check();
  // On another device, a later season may have opened too early. Then the gardens of the running season are
  // compared.
  if (other.currentSeasonId > m_data.currentSeasonId &&
      SeasonMgr::Instance()->IsRunning(m_data.currentSeasonId))
    other.BeginSeason(m_data.currentSeasonId, m_data.nextDayTimeStamp);
  const Files::Together together;
  const bool isFurther = other.IsAheadOf(m_data);
  if (isFurther)
    std::swap(m_data, other);
  if (other.currentSeasonId == m_data.currentSeasonId)
    m_data.AddClaims(other);
  m_data.AddNpkOfLastSeason(other);
  m_data.KeepOtherSeasons(other);
  m_data.warehouseSaveData.Unite(other.warehouseSaveData);
  OnTablesChanged();
  Store(false);
  GameResponse::Data::UpdateNpkCount.Raise();
  // Another device may have taken rewards.
  eventOf<ActivityEventType::Data_Warehouse_DataChanged_>.Raise();
  if (!isFurther)
    return TellRedDot();
  SeasonMgr::Instance()->OnRecordReplaced();
  onRecordReplaced.Raise();
}

void SeasonProxy::OnTablesChanged()
{
  FillCups();
  AddClaimedPictures();
}

// Adds missing stages, so that each vase has one for each bloomed flower of its season. Stages can be missing
// after a merge, if each device had other flowers.
void SeasonProxy::FillCups()
{
  using namespace WarehouseDataModel;
  WarehouseSaveData& warehouse = m_data.warehouseSaveData;
  for (const auto& season : ConfigTableLoader::Configs().TbSeason->DataList()) {
    std::vector<std::int64_t> times;
    for (const int id : season.Flowers) {
      const WarehouseFlowerInfo* const flower = warehouse.GetFlowerInfo(id, false);
      if (flower && !IsFlowerSpecial(id))
        times.push_back(flower->gotTime);
    }
    WarehouseCupInfo* const cup = times.empty() ? nullptr : warehouse.GetCupInfo(season.CupId, true);
    std::ranges::sort(times);
    while (cup && cup->GetStage() < int(times.size())) {
      cup->gotInfos.push_back({cup->GetStage() + 1, times[cup->GetStage()]});
      MarkDirty();
    }
  }
}

// Adds the pictures of all taken flower rewards to the player's pictures, in case they were taken on another
// device.
void SeasonProxy::AddClaimedPictures()
{
  std::vector<std::string> pictures;
  for (const auto& flower : m_data.warehouseSaveData.flowerInfos) {
    const TbSeasonFlowerConfig* const row = SeasonMgr::GetSeasonFlowerConfig(flower.id);
    if (flower.isGotReward && row && !row->PictureReward.empty())
      pictures.push_back(row->PictureReward);
  }
  DataHelper::RestoreWonPictures(pictures);
}

void SeasonProxy::GmClearNpkCount()
{
  m_data.npkCount = 0;
  Store();
}

void SeasonProxy::GmClearFlowerData(int flowerId)
{
  if (SeasonFlowerSaveData* const flower = Find(flowerId)) {
    flower->Level = 1;
    flower->Exp = 0;
    Store();
  }
}

void SeasonProxy::GmClearData()
{
  static_cast<SeasonGarden&>(m_data) = {.currentSeasonId = m_data.currentSeasonId,
                                        .nextDayTimeStamp = GetNextDayMidnightUnixTimestamp()};
  Store(false);
}

}  // namespace vessa
