#pragma once

#include "data/DataProxy.h"
#include "data/PlayerSaveData.h"

namespace vessa {

struct FinishAllPaintArgs;
struct NetFeatureConfig;
struct SavePaintedDataArgs;

// Loads, changes and saves the player's main save (PlayerSaveData). Most changes raise an event.
class PlayerDataProxy : public VitalDataProxy {
public:
  PlayerDataProxy() : VitalDataProxy("PlayerDataProxy", 4) {}
  static PlayerDataProxy* Get();  // Returns null before the data sets are created.

  void Init() override;
  void Load() override;
  void WriteToFile() override;
  void DeleteData();

  const PlayerSaveData& GetPlayerData() const { return m_data; }
  // Updates the progress of an unfinished painting in the save. Called whenever the painted areas are written
  // to disk, so that each stored painting has an entry even if the program is killed.
  void RecordUnfinishedWork(const SavePaintedDataArgs& args);
  void RecordPictureEnterCount(const std::string& picName);
  void RecordRecentPicDatas(RecentPicDataType type, const std::string& picName);
  // Returns pictures, newest first. maxCount limits their number, afterTicks excludes older ones (in DateTime
  // ticks); 0 means no limit.
  std::vector<std::string> GetRecentPicDatas(RecentPicDataType type, int maxCount, std::int64_t afterTicks);

  void DeletePicSaveData(const std::string& picName, bool deletesPainting);
  // Hides the painting from all lists when the player restarts a picture. The old files stay on disk until
  // the new painting is saved, or are deleted if the player leaves without painting.
  void BeginAnew(const std::string& picName);
  // Whether a painting with this timestamp was deleted on this device and must not be restored. True also for
  // a picture that the player is restarting.
  bool IsPicDeleted(const std::string& picName, const std::string& timestamp) const;
  // Add paintings that come from another device or whose entry was lost. The timestamp decides their position
  // in the list of paintings; an empty one means now. Pictures that are in no catalogue get no entry.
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
  // Marks the reward of a finished collection as received. The caller gives the reward. Returns false if no
  // reward is waiting.
  bool TakeFeatureReward(const std::string& featureId, int hintsForPicture);

  bool IsNeedUpdateApp() const;  // whether the server has announced a newer version of the game

protected:
  bool DoPatch(int oldVersion, int newVersion) override;

private:
  void OnSavePaintedData(const SavePaintedDataArgs& args);
  void OnFinishAllPaint(const FinishAllPaintArgs& args);
  void CheckAllFeatureReward();
  void CheckFeatureReward(const NetFeatureConfig& feature);
  void SetFeatureReward(const FeatureRewardInfo& reward);
  void Touch(const std::string& picName, const std::string& timestamp, const PlayerSaveData::Change& change);
  void ForgetDeletion(const std::string& picName);
  void CompleteDeletions();

  PlayerSaveData m_data;
};

}  // namespace vessa
