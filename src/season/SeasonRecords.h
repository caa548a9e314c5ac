#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "config/TableRows.h"
#include "data/BaseSaveData.h"
#include "data/Props.h"

namespace vessa {

// As the season's tables write rewards: "Hint_2". Nothing: "0" or empty.
std::optional<AddPropInfo> ReadSeasonReward(const std::string& text);

// What stays of all seasons: each flower that has bloomed, and a stage of the season's cup for each of them.
namespace WarehouseDataModel {

struct CupGotInfo {
  int stageId = 0;  // from 1
  std::int64_t gotTime = 0;
};
REFLECT(CupGotInfo, stageId, gotTime)

struct WarehouseCupInfo {
  int id = 0;
  std::vector<CupGotInfo> gotInfos;

  void AddCupGotInfo(std::int64_t gotTime);  // the next stage
  int GetStage() const { return int(gotInfos.size()); }

  // Names of sprites; empty: there is none.
  static std::string GetCupBigImageName(const GameConfig::TbSeasonCupConfig* row, int stage);
  static std::string GetCupIconShadowName(const GameConfig::TbSeasonCupConfig* row, int stage);
};
REFLECT(WarehouseCupInfo, id, gotInfos)

struct WarehouseFlowerInfo {
  int id = 0;
  std::int64_t gotTime = 0;
  bool isGotReward = false;

  // Names of sprites, and of a template; empty: there is none.
  static std::string GetFlowerBigImageName(const GameConfig::TbSeasonFlowerConfig* row);
  static std::string GetFlowerBigGrayImageName(const GameConfig::TbSeasonFlowerConfig* row);
  static std::string GetFlowerSkeletalTemplateName(const GameConfig::TbSeasonFlowerConfig* row);
};
REFLECT(WarehouseFlowerInfo, id, gotTime, isGotReward)

struct WarehouseSaveData {
  std::vector<WarehouseCupInfo> cupInfos;
  std::vector<WarehouseFlowerInfo> flowerInfos;

  // Null: there is none, and none was to be made.
  WarehouseFlowerInfo* GetFlowerInfo(int id, bool createIfNotExists);
  WarehouseCupInfo* GetCupInfo(int id, bool createIfNotExists);
  // False: it was there already. Special flowers win no stage of the cup.
  bool AddFinishedFlower(int flowerId, int cupId, std::int64_t now);
  // Nothing of either is lost.
  void Unite(const WarehouseSaveData& other);
};
REFLECT(WarehouseSaveData, cupInfos, flowerInfos)

}  // namespace WarehouseDataModel

struct SeasonFlowerSaveData {
  int Id = 0;
  int Level = 0;  // 0: a seed, 1: sown, up to the MaxLevel of its row
  int Exp = 0;    // towards the next level
  int ShowLevel = 0;
  bool CanShow = false;
};
REFLECT(SeasonFlowerSaveData, Id, Level, Exp, ShowLevel, CanShow)

// Of one season. Times are in Unix seconds.
struct SeasonGarden {
  int currentSeasonId = 0;
  std::int64_t firstOpenTimeStamp = 0;  // 0: the player hasn't been there yet
  std::vector<SeasonFlowerSaveData> FlowerDataList;
  std::vector<int> getProgressRewardList;
  bool isClickCollectionGuide = false;
  int dailyPaintCount = 0;
  int dailyPaintTextureMapCount = 0;
  int dailyPaintDailyCount = 0;
  std::int64_t nextDayTimeStamp = 0;
  std::int64_t noticeWindowShowTimeStamp = 0;
  int curSpecialFlowerId = 0;

  int CountLevels() const;
  void AddClaims(const SeasonGarden& other);  // neither device pays these again
};
REFLECT(SeasonGarden, currentSeasonId, firstOpenTimeStamp, FlowerDataList, getProgressRewardList,
        isClickCollectionGuide, dailyPaintCount, dailyPaintTextureMapCount, dailyPaintDailyCount,
        nextDayTimeStamp, noticeWindowShowTimeStamp, curSpecialFlowerId)

// The present season's garden, and what is the player's in all of them.
struct SeasonSaveData : BaseSaveData, SeasonGarden {
  WarehouseDataModel::WarehouseSaveData warehouseSaveData;
  int npkCount = 0;  // nutrients
  // The last ones before this one. A clock that was wrong may have closed them too early.
  std::vector<SeasonGarden> otherSeasons;

  void OnDeSerialize() override;
  // Nutrients and warehouse go along. A garden that the player had in this season before is there again.
  void BeginSeason(int seasonId, std::int64_t nextDay);
  // Whether this one is further than the other one.
  bool IsAheadOf(const SeasonSaveData& other) const;
  void KeepOtherSeasons(const SeasonSaveData& other);  // of another device; the further garden of each
};
REFLECT_FROM(SeasonSaveData, BaseSaveData, warehouseSaveData, npkCount, currentSeasonId, firstOpenTimeStamp,
             FlowerDataList, getProgressRewardList, isClickCollectionGuide, dailyPaintCount,
             dailyPaintTextureMapCount, dailyPaintDailyCount, nextDayTimeStamp, noticeWindowShowTimeStamp,
             curSpecialFlowerId, otherSeasons)

}  // namespace vessa
