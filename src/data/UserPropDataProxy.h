#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/DataProxy.h"
#include "data/Props.h"
#include "engine/base/DateTime.h"
#include "framework/Opener.h"

namespace vessa {

// The player's hints, tokens and buckets, as they are stored
struct PropSaveData : BaseSaveData {
  PropSaveData() : BaseSaveData(4) {}
  bool DoPatch(int oldVersion, int newVersion) override;

  DateTime lastRefreshDate;
  bool isHintRewardGet = false;
  int hint = 0;
  int videoToken = 0;
  int bucket = 0;
  int saveCount = 0;  // number of saves so far; the stored copy with the higher number is newer

  int GetPropCount(PropType type) const;
};
REFLECT_FROM(PropSaveData, BaseSaveData, lastRefreshDate, isHintRewardGet, hint, videoToken, bucket,
             saveCount)

// Functions that the folders season/ and rewards/ provide
namespace PropOwners {

inline constinit Opener<int()> GetNpkCount;
inline constinit Opener<void(int count)> AddNpkCount;
// Moves new props to the counters with an animation. The counters show the old numbers until it ends.
inline constinit Opener<void(PropChangedReason reason)> ShowRewardAnimation;

}  // namespace PropOwners

// Stores the numbers of the player's hints, tokens and buckets. They are saved twice, as a text preference
// and as a file, so that one damaged copy doesn't lose them.
class UserPropDataProxy : public VitalDataProxy {
public:
  UserPropDataProxy() : VitalDataProxy("UserPropDataProxy", 2) {}
  static UserPropDataProxy* Get() { return DataSets<LocalData>::Get<UserPropDataProxy>(LocalData::UserProp); }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  int GetPropCount(PropType type) const { return m_data.GetPropCount(type); }
  // Applies all changes or none. Returns false if the list is empty or if the player has too few props.
  bool AddMultiPropCount(const std::vector<AddPropInfo>& props, PropChangedReason reason,
                         PropChangeWish wish);

  // After these calls, settings of the server can no longer change the number of hints or tokens that a new
  // player starts with. MarkHintCountSolid() also reports the number of hints to analytics.
  void MarkHintCountSolid();
  void MarkFreePicCountSolid() { m_isCanModifyFreePicCount = false; }

private:
  std::optional<PropSaveData> ReadText() const;
  void MakeNew();
  void OnRefreshNetGlobalConfig();

  PropSaveData m_data;
  std::string m_written;
  bool m_isCanModifyFreePicCount = false;
  bool m_isCanModifyHintCount = false;
};

}  // namespace vessa
