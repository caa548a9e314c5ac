#include "season/SeasonWarehouse.h"

#include <algorithm>
#include <set>

#include "config/ConfigTableLoader.h"
#include "framework/Ask.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"

namespace vessa {

using GameConfig::TbSeasonCupConfig;
using GameConfig::TbSeasonFlowerConfig;
using WarehouseDataModel::WarehouseCupInfo;
using WarehouseDataModel::WarehouseFlowerInfo;
using WarehouseDataModel::WarehouseSaveData;

WarehouseSaveData* DataHelper::GetWarehouseSaveData()
{
  return Ask(&SeasonProxy::GetWarehouseSaveData);
}

std::vector<std::string> DataHelper::GetAllWarehouseBonusPicList()
{
  std::vector<std::string> pictures;
  for (const TbSeasonFlowerConfig& row : ConfigTableLoader::Configs().TbSeasonFlower->DataList()) {
    if (!row.PictureReward.empty())
      pictures.push_back(row.PictureReward);
  }
  return pictures;
}

template <class Table>
static auto GetRows(const Table& table, const std::set<int>& ids)
{
  std::vector<const typename Table::Row*> rows;
  for (const int id : ids) {
    if (const auto* const row = table.GetOrDefault(id))
      rows.push_back(row);
  }
  std::ranges::stable_sort(rows, std::greater(), &Table::Row::Order);
  return rows;
}

template <class Info>
static void AddIds(std::set<int>& ids, std::vector<Info> WarehouseSaveData::*infos)
{
  const WarehouseSaveData* const warehouse = DataHelper::GetWarehouseSaveData();
  for (const Info& info : warehouse ? warehouse->*infos : std::vector<Info>())
    ids.insert(info.id);
}

std::vector<const TbSeasonFlowerConfig*> DataHelper::GetFlowerConfigListForShow()
{
  const auto* const season = SeasonMgr::Instance()->GetCurSeasonConfig();
  std::set<int> ids;
  if (season)
    ids.insert(season->Flowers.begin(), season->Flowers.end());
  AddIds(ids, &WarehouseSaveData::flowerInfos);
  return GetRows(*ConfigTableLoader::Configs().TbSeasonFlower, ids);
}

std::vector<const TbSeasonCupConfig*> DataHelper::GetCupConfigListForShow()
{
  const auto* const season = SeasonMgr::Instance()->GetCurSeasonConfig();
  std::set<int> ids;
  if (season && season->CupId > 0)
    ids.insert(season->CupId);
  AddIds(ids, &WarehouseSaveData::cupInfos);
  return GetRows(*ConfigTableLoader::Configs().TbSeasonCup, ids);
}

bool DataHelper::IsFlowerInCurrentSeason(int flowerId)
{
  const auto* const season = SeasonMgr::Instance()->GetCurSeasonConfig();
  return flowerId > 0 && season && std::ranges::count(season->Flowers, flowerId) > 0;
}

const WarehouseFlowerInfo* DataHelper::GetFlowerInfo(int flowerId)
{
  WarehouseSaveData* const warehouse = GetWarehouseSaveData();
  return warehouse && flowerId > 0 ? warehouse->GetFlowerInfo(flowerId, false) : nullptr;
}

const WarehouseCupInfo* DataHelper::GetCupInfo(int cupId)
{
  WarehouseSaveData* const warehouse = GetWarehouseSaveData();
  return warehouse && cupId > 0 ? warehouse->GetCupInfo(cupId, false) : nullptr;
}

std::string DataHelper::GetCupTitle(int id)
{
  const auto* const season = SeasonMgr::GetSeasonConfig(id);
  return season ? season->Title : "";
}

int DataHelper::GetWarehouseFlowerRewardCount()
{
  const WarehouseSaveData* const warehouse = GetWarehouseSaveData();
  return warehouse ? int(std::ranges::count(warehouse->flowerInfos, false, &WarehouseFlowerInfo::isGotReward))
                   : 0;
}

int DataHelper::GetWarehouseFlowerCount()
{
  const WarehouseSaveData* const warehouse = GetWarehouseSaveData();
  return warehouse ? int(warehouse->flowerInfos.size()) : 0;
}

int DataHelper::GetWarehouseCupCount()
{
  const WarehouseSaveData* const warehouse = GetWarehouseSaveData();
  return warehouse ? int(warehouse->cupInfos.size()) : 0;
}

}  // namespace vessa
