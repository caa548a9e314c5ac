#pragma once

#include "data/DataProxy.h"
#include "data/PlayerSaveData.h"

namespace vessa {

struct DataInitFinishArgs;
struct FeatureConfigChangedArgs;
struct FinishAllPaintArgs;
struct MyPictureSyncFinishArgs;
struct NetFeatureConfig;
struct SavePaintedDataArgs;

// Keeps the player's save, and tells lists and screens what has changed in it.
class PlayerDataProxy : public VitalDataProxy {
public:
  PlayerDataProxy() : VitalDataProxy("PlayerDataProxy", 4) {}
  static PlayerDataProxy* Get();  // null before its data set was made

  void Init() override;
  void Load() override;
  void WriteToFile() override;
  void DeleteData();

  const PlayerSaveData& GetPlayerData() const { return m_data; }
  // With each record of strokes that is written while somebody paints: a kill leaves none without a work that
  // tells how far it is.
  void RecordUnfinishedWork(const SavePaintedDataArgs& args);
  void RecordPictureEnterCount(const std::string& picName);
  void RecordRecentPicDatas(RecentPicDataType type, const std::string& picName);
  // The newest first; those after a moment, and at most so many, where these are above 0.
  std::vector<std::string> GetRecentPicDatas(RecentPicDataType type, int maxCount, std::int64_t afterTicks);

  void DeletePicSaveData(const std::string& picName, bool deletesPainting);
  // Nobody sees the work any more, but the disk keeps it until something of the new one is saved. Who leaves
  // that without a stroke deletes it.
  void BeginAnew(const std::string& picName);
  // Whether a painting of that time went with what the player has deleted here. None takes the place of one
  // that he is beginning anew.
  bool IsPicDeleted(const std::string& picName, const std::string& timestamp) const;
  // Works from another device, and from paintings whose entry was lost, stand where their time puts them. An
  // empty time means now. Nothing happens for pictures that no catalogue knows.
  void SaveFinishedPicBySync(const std::string& picName, const std::string& timestamp);
  void SavePicByDataRecover(const std::string& picName, bool isFinished, float progress,
                            const std::string& timestamp);
  bool RemovePicWatermark(const std::string& picName);
  bool RemoveJigsawWaterMark(const std::string& jigsawId);
  void AddWatchUnlockVideoPic(const std::string& picName, bool raisesEvent);
  bool RecordFavouritePic(const std::string& picName);
  bool RemoveFavouritePic(const std::string& picName);
  void AddDislikePicture(const std::vector<std::string>& picNames);
  void RemoveDislikePicture(const std::vector<std::string>& picNames);
  void AddTotalPaintTime(float seconds);
  // The player has what a finished collection brings; paying it is up to the caller. False: there is nothing
  // to be had.
  bool TakeFeatureReward(const std::string& featureId, int hintsForPicture);

  bool IsNeedUpdateApp() const;  // whether the server asks for a newer version

protected:
  bool DoPatch(int oldVersion, int newVersion) override;

private:
  void OnSavePaintedData(const SavePaintedDataArgs& args);
  void OnFinishAllPaint(const FinishAllPaintArgs& args);
  void OnDataInitFinish(const DataInitFinishArgs&) { CheckAllFeatureReward(); }
  void OnFeatureConfigChanged(const FeatureConfigChangedArgs&) { CheckAllFeatureReward(); }
  void OnMyPictureSyncFinish(const MyPictureSyncFinishArgs&) { CheckAllFeatureReward(); }
  void CheckAllFeatureReward();
  void CheckFeatureReward(const NetFeatureConfig& feature);
  void SetFeatureReward(const FeatureRewardInfo& reward);
  void Touch(const std::string& picName, const std::string& timestamp, const PlayerSaveData::Change& change);
  void ForgetDeletion(const std::string& picName);
  void CompleteDeletions();

  PlayerSaveData m_data;
};

}  // namespace vessa
