#pragma once

#include "achievements/Achievements.h"
#include "data/DataProxy.h"

namespace vessa {

struct PicFavouriteStatusChanged;
struct RecordFinishPicArgs;

// Saved state of one tier of an achievement. needFinishCount identifies the tier.
struct AchievementRewardSaveInfo {
  std::string date;
  int needFinishCount = 0;
  AchievementRewardStatus status{};
};
REFLECT(AchievementRewardSaveInfo, date, needFinishCount, status)

// Saved progress of one achievement, which type and picClassId identify.
struct AchievementSaveInfo {
  int picClassId = -1;
  AchievementRewardType type{};
  int totalFinishCount = 0;
  int mostCount = -1;
  std::vector<AchievementRewardSaveInfo> rewardInfoList;
};
REFLECT(AchievementSaveInfo, picClassId, type, totalFinishCount, mostCount, rewardInfoList)

// The save file with the player's achievements.
struct AchievementRewardSaveData : BaseSaveData {
  std::vector<AchievementSaveInfo> infoList;  // can also contain achievements that this version doesn't know
};
REFLECT_FROM(AchievementRewardSaveData, BaseSaveData, infoList)

// Counts the player's actions and pays hints or tokens for each tier, once.
class AchievementRewardDataProxy : public VitalDataProxy {
public:
  AchievementRewardDataProxy() : VitalDataProxy("AchievementRewardDataProxy", 2) {}
  static AchievementRewardDataProxy* Get()
  {
    return DataSets<LocalData>::Get<AchievementRewardDataProxy>(LocalData::AchievementReward);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;
  void DeleteData();

  const std::vector<AchievementInfo>& GetInfoList() const { return m_infoList; }
  const AchievementInfo* GetInfo(AchievementRewardType type, int picClassId = -1) const;
  void AddFinishCount(int count, AchievementRewardType type, int picClassId = -1);
  bool GatherReward(AchievementRewardType type, int picClassId, int stageId);

private:
  void CreateInfos();
  void SetFinishCount(AchievementInfo& info, int count, bool isFresh);
  // Raises an achievement's count to "count", but never lowers it, because finished pictures are missing in
  // "count" until their catalogue entries are loaded.
  void RaiseTo(int count, AchievementRewardType type, int picClassId, bool isFresh);
  void FollowRecords(bool isFresh);
  void FollowList(AchievementInfo& info);
  void FollowDays(bool isFresh);

  void OnRecordFinishPic(const RecordFinishPicArgs& args);
  void CatchUp() { FollowRecords(false); }
  void OnPicFavouriteStatusChanged(const PicFavouriteStatusChanged& args);
  void OnSharePicture();
  void OnEnterTomorrow() { FollowDays(true); }
  void OnMerged() { FollowDays(false); }

  AchievementRewardSaveData m_data;
  std::vector<AchievementInfo> m_infoList;
};

}  // namespace vessa
