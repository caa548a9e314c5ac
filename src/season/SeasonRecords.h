#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "config/TableRows.h"
#include "data/BaseSaveData.h"
#include "data/Props.h"

namespace vessa {

// Parses a reward in the season's config tables, such as "Hint_2" for two hints. Returns nothing if the text
// is empty, "0" or invalid.
std::optional<AddPropInfo> ReadSeasonReward(const std::string& text);

// The collection that the player keeps after each season: all flowers that have bloomed, and a vase (cup) for
// each season with one stage for each of its flowers in bloom.
namespace WarehouseDataModel {

// A stage of a cup, and when the player has reached it.
struct CupGotInfo {
  int stageId = 0;  // number of the stage, starting with 1
  std::int64_t gotTime = 0;
};
REFLECT(CupGotInfo, stageId, gotTime)

// A season's cup (vase) in the collection.
struct WarehouseCupInfo {
  int id = 0;
  std::vector<CupGotInfo> gotInfos;

  void AddCupGotInfo(std::int64_t gotTime);  // adds the next stage of the cup
  int GetStage() const { return int(gotInfos.size()); }

  // The functions for cup images return an empty text if there is none.
  static std::string GetCupBigImageName(const GameConfig::TbSeasonCupConfig* row, int stage);
  static std::string GetCupIconShadowName(const GameConfig::TbSeasonCupConfig* row, int stage);
};
REFLECT(WarehouseCupInfo, id, gotInfos)

// A flower that has bloomed and is kept in the collection.
struct WarehouseFlowerInfo {
  int id = 0;
  std::int64_t gotTime = 0;
  bool isGotReward = false;

  // The functions for flower images and templates return an empty text if there is none.
  static std::string GetFlowerBigImageName(const GameConfig::TbSeasonFlowerConfig* row);
  static std::string GetFlowerBigGrayImageName(const GameConfig::TbSeasonFlowerConfig* row);
  static std::string GetFlowerSkeletalTemplateName(const GameConfig::TbSeasonFlowerConfig* row);
};
REFLECT(WarehouseFlowerInfo, id, gotTime, isGotReward)

// All flowers and cups in the collection.
struct WarehouseSaveData {
  std::vector<WarehouseCupInfo> cupInfos;
  std::vector<WarehouseFlowerInfo> flowerInfos;

  // GetFlowerInfo() and GetCupInfo() return null if the entry doesn't exist and createIfNotExists is false.
  WarehouseFlowerInfo* GetFlowerInfo(int id, bool createIfNotExists);
  WarehouseCupInfo* GetCupInfo(int id, bool createIfNotExists);
  // Adds a flower that has bloomed, and a stage to the season's cup. Returns false if the flower was already
  // there. Special flowers add no stage.
  bool AddFinishedFlower(int flowerId, int cupId, std::int64_t now);
  // Merges another collection into this one. Keeps the flowers of both, and for each cup the one with more
  // stages.
  void Unite(const WarehouseSaveData& other);
};
REFLECT(WarehouseSaveData, cupInfos, flowerInfos)

}  // namespace WarehouseDataModel

// A flower in the garden.
struct SeasonFlowerSaveData {
  int Id = 0;
  int Level = 0;  // growth of the flower: 0: seed, 1: sown, MaxLevel of the config table: in bloom
  int Exp = 0;    // nutrients that the flower has got for the next level
  int ShowLevel = 0;
  bool CanShow = false;
};
REFLECT(SeasonFlowerSaveData, Id, Level, Exp, ShowLevel, CanShow)

// The garden of one season. Times are Unix time in seconds.
struct SeasonGarden {
  int currentSeasonId = 0;
  std::int64_t firstOpenTimeStamp = 0;  // time of the player's first visit in this season; 0: none yet
  std::vector<SeasonFlowerSaveData> FlowerDataList;
  std::vector<int> getProgressRewardList;
  bool isClickCollectionGuide = false;
  int dailyPaintCount = 0;
  int dailyPaintTextureMapCount = 0;
  int dailyPaintDailyCount = 0;
  std::int64_t nextDayTimeStamp = 0;
  std::int64_t noticeWindowShowTimeStamp = 0;
  int curSpecialFlowerId = 0;
  // Number of nutrients that the player had when this season began. -1: unknown, because an older version of
  // the game began it, or because of a wrong clock.
  int npkAtSeasonStart = -1;

  // Returns the sum of all levels, and the nutrients that flowers have got for their next levels. The garden
  // with the higher pair has more progress.
  std::pair<int, std::int64_t> GetProgress() const;
  // marks the rewards taken on another device as taken, so they aren't paid twice
  void AddClaims(const SeasonGarden& other);
};
REFLECT(SeasonGarden, currentSeasonId, firstOpenTimeStamp, FlowerDataList, getProgressRewardList,
        isClickCollectionGuide, dailyPaintCount, dailyPaintTextureMapCount, dailyPaintDailyCount,
        nextDayTimeStamp, noticeWindowShowTimeStamp, curSpecialFlowerId, npkAtSeasonStart)

// All saved data: the garden of the current season, and what the player keeps in all seasons.
struct SeasonSaveData : BaseSaveData, SeasonGarden {
  WarehouseDataModel::WarehouseSaveData warehouseSaveData;
  int npkCount = 0;  // number of nutrients that the player has
  // Gardens of other seasons. They are kept because a wrong clock may have ended their season too early.
  std::vector<SeasonGarden> otherSeasons;

  void OnDeSerialize() override;
  // Starts the garden of a season. Nutrients and collection are kept. If the player already had a garden in
  // this season, it is restored.
  void BeginSeason(int seasonId, std::int64_t nextDay);
  // Returns whether this record belongs to a later season than the other one, or has more progress in the
  // same season. Nutrients that the player hasn't given to a flower yet count, too.
  bool IsAheadOf(const SeasonSaveData& other) const;
  // Adds nutrients that another device had left in the last season. They are missing if the new season began
  // before the two records were merged.
  void AddNpkOfLastSeason(const SeasonSaveData& other);
  // Merges the gardens of other seasons from another device. For each season, the garden with more progress
  // is kept.
  void KeepOtherSeasons(const SeasonSaveData& other);
};
REFLECT_FROM(SeasonSaveData, BaseSaveData, warehouseSaveData, npkCount, currentSeasonId, firstOpenTimeStamp,
             FlowerDataList, getProgressRewardList, isClickCollectionGuide, dailyPaintCount,
             dailyPaintTextureMapCount, dailyPaintDailyCount, nextDayTimeStamp, noticeWindowShowTimeStamp,
             curSpecialFlowerId, npkAtSeasonStart, otherSeasons)

}  // namespace vessa
