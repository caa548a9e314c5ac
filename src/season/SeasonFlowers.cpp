#include "season/SeasonFlowers.h"

#include <algorithm>

#include "config/ConfigTableLoader.h"
#include "data/DataHelper.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "season/SeasonWarehouse.h"

namespace vessa {

std::vector<SeasonFlowerSaveData> SeasonFlowers::GetSeasonFlowerCanShowUIDataList()
{
  std::vector<SeasonFlowerSaveData> flowers = SeasonProxy::GetRecord().FlowerDataList;
  std::ranges::sort(flowers, {}, &SeasonFlowerSaveData::Id);
  std::erase_if(flowers, [](const SeasonFlowerSaveData& flower) {
    return !flower.CanShow || !SeasonMgr::GetSeasonFlowerConfig(flower.Id);
  });
  return flowers;
}

int SeasonFlowers::GetFinishedFlowerCount()
{
  return int(std::ranges::count_if(
      SeasonProxy::GetRecord().FlowerDataList,
      [](const SeasonFlowerSaveData& flower) { return SeasonProxy::Get()->IsFlowerFinished(flower.Id); }));
}

int SeasonFlowers::GetSeasonNormalFlowerCount()
{
  const auto* const season = SeasonMgr::Instance()->GetCurSeasonConfig();
  return season ? int(season->Flowers.size()) : 0;
}

std::vector<int> SeasonFlowers::GetSeasonUISeedDataList()
{
  constexpr std::size_t places = 4;
  const auto* const season = SeasonMgr::Instance()->GetCurSeasonConfig();
  std::vector<int> seeds = season ? season->Flowers : std::vector<int>();
  std::erase_if(seeds, [](int id) {
    const SeasonFlowerSaveData* const flower = SeasonProxy::Get()->GetFlowerData(id);
    return (flower && flower->Level > 0) || !SeasonMgr::GetSeasonFlowerConfig(id);
  });
  std::ranges::sort(seeds);
  seeds.resize(std::min(seeds.size(), places));
  return seeds;
}

int SeasonFlowers::GetCurSpecialFlowerId()
{
  return SeasonProxy::GetRecord().curSpecialFlowerId;
}

void SeasonFlowers::SetCurSpecialFlowerId(int flowerId)
{
  if (SeasonProxy::IsFlowerSpecial(flowerId))
    SeasonProxy::Get()->SowSpecialFlower(flowerId);
}

bool SeasonFlowers::IsFlowerClaimed(int flowerId)
{
  return DataHelper::GetFlowerInfo(flowerId) != nullptr;
}

bool SeasonFlowers::HaveAllBloomed()
{
  return GetFinishedFlowerCount() >= GetSeasonNormalFlowerCount();
}

bool SeasonFlowers::CanChooseSpecialFlower()
{
  return HaveAllBloomed() && GetCurSpecialFlowerId() == 0 &&
         std::ranges::any_of(ConfigTableLoader::Configs().TbSeasonFlower->DataList(),
                             [](const GameConfig::TbSeasonFlowerConfig& row) {
                               return row.Type == GameConfig::FlowerType::Special && !IsFlowerClaimed(row.Id);
                             });
}

SeasonFlowers::LevelState SeasonFlowers::GetLevelState(int progressIndex)
{
  if (std::ranges::count(SeasonProxy::GetRecord().getProgressRewardList, progressIndex) > 0)
    return LevelState::HaveGot;
  return progressIndex < GetFinishedFlowerCount() ? LevelState::CanGet : LevelState::CanNotGet;
}

bool SeasonFlowers::CanShowSeasonRedDot()
{
  if (!SeasonMgr::Instance()->CanShowEntrance())
    return false;
  for (int level = 0; level < int(SeasonMgr::Instance()->GetCurSeasonConfig()->SeasonRewards.size());
       ++level) {
    if (GetLevelState(level) == LevelState::CanGet)
      return true;
  }
  return std::ranges::any_of(GetSeasonUISeedDataList(),
                             [](int seed) { return SeasonProxy::Get()->GetFlowerData(seed) != nullptr; });
}

static const SeasonFlowerSaveData* GetFirstFlower()
{
  const auto& flowers = SeasonProxy::GetRecord().FlowerDataList;
  const auto first = std::ranges::min_element(flowers, {}, &SeasonFlowerSaveData::Id);
  return first == flowers.end() ? nullptr : &*first;
}

int SeasonFlowers::CanShowClickSeedGuide()
{
  const SeasonFlowerSaveData* const first = GetFirstFlower();
  return first && first->Level == 0 ? first->Id : 0;
}

int SeasonFlowers::CanShowUpgradeFlowerGuide()
{
  const SeasonFlowerSaveData* const first = GetFirstFlower();
  const bool canGrow = first && first->Level == 1 && SeasonProxy::Get()->IsFlowerUpgradeCostEnough(first->Id);
  return canGrow ? first->Id : 0;
}

int SeasonFlowers::CanShowGetProgressRewardGuide()
{
  const SeasonFlowerSaveData* const first = GetFirstFlower();
  const bool isFirstReward = GetFinishedFlowerCount() == 1 && GetLevelState(0) == LevelState::CanGet;
  return first && isFirstReward ? first->Id : 0;
}

int SeasonFlowers::CanShowClickCollectionGuide()
{
  const SeasonFlowerSaveData* const first = GetFirstFlower();
  return first && GetFinishedFlowerCount() > 0 && !SeasonProxy::GetRecord().isClickCollectionGuide ? first->Id
                                                                                                   : 0;
}

}  // namespace vessa
