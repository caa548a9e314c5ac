#pragma once

#include <any>
#include <optional>
#include <string>

#include "analytics/ActivityEvents.h"
#include "data/DataProxy.h"
#include "engine/base/Event.h"
#include "framework/GameEvents.h"
#include "rewards/PlayerRewards.h"
#include "season/SeasonRecords.h"

namespace vessa {

// Result of watering a flower once. Everything in it is already saved, so its animation can be stopped at any
// time.
struct Watering {
  int flowerId = 0;
  int oldLevel = 0;
  int oldExp = 0;
  int used = 0;  // nutrients that were used; 0: nothing has changed
  int newLevel = 0;
  std::optional<AddPropInfo> reward;  // reward for reaching the new level, already paid

  bool HasGrown() const { return newLevel > oldLevel; }
};

// Saves the player's garden: nutrients, the flowers of the season, and the collection of all seasons. Each
// action of the player is saved at once, together with its reward.
class SeasonProxy : public VitalDataProxy {
public:
  static constexpr char cloudField[] = "seasonData";
  // additional nutrients for the first daily and the first animated picture of a day
  static constexpr int dailyBonus = 5, animatedBonus = 3;

  SeasonProxy() : VitalDataProxy("SeasonProxy", 2) {}
  static SeasonProxy* Get() { return DataSets<LocalData>::Get<SeasonProxy>(LocalData::Season); }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  const SeasonSaveData& GetSaveData() const { return m_data; }
  static const SeasonSaveData& GetRecord();  // like GetSaveData(), but empty before the game's data is loaded
  int GetNpkCount() const { return m_data.npkCount; }
  bool IsNpkEnough(int count) const { return m_data.npkCount >= count; }
  // Null until the data is loaded.
  WarehouseDataModel::WarehouseSaveData* GetWarehouseSaveData()
  {
    return IsDone() ? &m_data.warehouseSaveData : nullptr;
  }

  void OpenNewSeason(int newSeasonId);
  void OnFirstPlayNewSeason();
  void GetFlower(int flowerId);  // adds the flower as a seed
  void CheckNextDayTimeStamp();
  void OnTablesChanged();  // updates data that depends on the season's config tables
  void RecordNotice();

  // Returns null if the player doesn't have the flower.
  const SeasonFlowerSaveData* GetFlowerData(int flowerId) const;
  // SowFlower() and AddFlowerExp() do nothing if the player doesn't have the flower or the config table lacks
  // it.
  void SowFlower(int flowerId);
  // Waters a flower with up to "exp" nutrients, but not more than the next level needs.
  Watering AddFlowerExp(int flowerId, int exp);
  std::optional<AddPropInfo> GetUpgradeFlowerReward(int flowerId, int level) const;
  // nutrients needed to get the flower from this level to the next
  static int GetExpOfLevel(int flowerId, int level);
  bool IsFlowerFinished(int flowerId) const;
  bool IsFlowerMaxLevel(int flowerId) const { return IsFlowerFinished(flowerId); }
  static bool IsFlowerSpecial(int flowerId);
  bool IsFlowerUpgradeCostEnough(int flowerId) const;
  void SowSpecialFlower(int flowerId);

  // Adds nutrients; a negative count takes some away. Returns false if the player has too few.
  bool AddNpkCount(int count, GetNpkWay getNpkWay);
  // Pays the reward for a number of bloomed flowers. Returns nothing if it was already paid or doesn't exist.
  std::optional<AddPropInfo> GatherProgressReward(int progressIndex);
  void RecordClickCollectionGuide();
  // Returns the reward for a flower that has bloomed: a picture, or something else if the player already has
  // the picture.
  static PlayerRewards GetFlowerPresent(int flowerId);
  // Pays the reward for a flower in the collection. Returns nothing if the flower hasn't bloomed or its
  // reward was already paid.
  std::optional<PlayerRewards> GatherWarehouseFlowerReward(int flowerId);

  // Merges the copy in the player's account. The garden with more progress replaces the other one. The
  // collections are united.
  void MergeData(const std::string& netInfo);
  Event<> onRecordReplaced;  // raised when the garden in the account has replaced the local one

  // The functions with "Gm" are called by the developers' tools only.
  void GmClearNpkCount();
  void GmClearFlowerData(int flowerId);
  void GmClearData();

private:
  void OnPaintFinished(const GameEventArgs::Paint_FinishAllPaint& finish);
  SeasonFlowerSaveData* Find(int flowerId);
  void UpgradeFlower(SeasonFlowerSaveData& flower, Watering& watering);
  void CheckSpecialFlowerFinish(int flowerId);
  void FillCups();
  void AddClaimedPictures();
  void Store(bool isForAccount = true);

  SeasonSaveData m_data;
};

}  // namespace vessa
