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

// What one watering has done. All of it is stored already, so whoever shows it can stop at any time.
struct Watering {
  int flowerId = 0;
  int oldLevel = 0;
  int oldExp = 0;
  int used = 0;  // nutrients; 0: nothing has happened
  int newLevel = 0;
  std::optional<AddPropInfo> reward;  // for the new level

  bool HasGrown() const { return newLevel > oldLevel; }
};

// The player's garden: nutrients, the flowers of the season and what stays of all seasons. Each change is
// written at once, together with what it pays.
class SeasonProxy : public VitalDataProxy {
public:
  static constexpr char cloudField[] = "seasonData";

  SeasonProxy() : VitalDataProxy("SeasonProxy", 2) {}
  static SeasonProxy* Get() { return DataSets<LocalData>::Get<SeasonProxy>(LocalData::Season); }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  const SeasonSaveData& GetSaveData() const { return m_data; }
  int GetNpkCount() const { return m_data.npkCount; }
  bool IsNpkEnough(int count) const { return m_data.npkCount >= count; }
  // Null while nothing is loaded.
  WarehouseDataModel::WarehouseSaveData* GetWarehouseSaveData()
  {
    return IsDone() ? &m_data.warehouseSaveData : nullptr;
  }

  // Of the season; its manager calls these.
  void OpenNewSeason(int newSeasonId);
  void OnFirstPlayNewSeason();
  void GetFlower(int flowerId);  // as a seed
  void CheckNextDayTimeStamp();
  void OnTablesChanged();  // puts right what needs them
  void RecordNotice();

  // Flowers. Without a row or a record nothing happens.
  const SeasonFlowerSaveData* GetFlowerData(int flowerId) const;  // null: the player has no such flower
  void SowFlower(int flowerId);
  Watering AddFlowerExp(int flowerId, int exp);  // takes what the next level needs, at most
  std::optional<AddPropInfo> GetUpgradeFlowerReward(int flowerId, int level) const;
  static int GetExpOfLevel(int flowerId, int level);  // needed to leave it
  bool IsFlowerFinished(int flowerId) const;
  bool IsFlowerMaxLevel(int flowerId) const { return IsFlowerFinished(flowerId); }
  static bool IsFlowerSpecial(int flowerId);
  bool IsFlowerUpgradeCostEnough(int flowerId) const;
  void SowSpecialFlower(int flowerId);

  // False: fewer are there than would go.
  bool AddNpkCount(int count, GetNpkWay getNpkWay);
  // Pays what the season's table says for it. Nothing: the player has it already, or there is none.
  std::optional<AddPropInfo> GatherProgressReward(int progressIndex);
  void RecordClickCollectionGuide();
  // What a flower in bloom brings, once: its picture, or what the player gets in place of it.
  static PlayerRewards GetFlowerPresent(int flowerId);
  // Pays it. Nothing: the flower hasn't bloomed, or he has its present.
  std::optional<PlayerRewards> GatherWarehouseFlowerReward(int flowerId);

  // With the copy in the account. The garden that is further takes the place of the other one; of the
  // warehouse nothing is lost.
  void MergeData(const std::string& netInfo);
  Event<> onRecordReplaced;  // by that copy

  // For developers.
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
