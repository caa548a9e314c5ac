#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/DataProxy.h"
#include "data/Props.h"
#include "engine/base/DateTime.h"
#include "framework/Opener.h"

namespace vessa {

struct RefreshNetGlobalConfigArgs;

struct PropSaveData : BaseSaveData {
  PropSaveData() : BaseSaveData(4) {}
  bool DoPatch(int oldVersion, int newVersion) override;

  DateTime lastRefreshDate;
  bool isHintRewardGet = false;
  int hint = 0;
  int videoToken = 0;
  int bucket = 0;
  int saveCount = 0;  // tells which of the two copies is newer

  int GetPropCount(PropType type) const;
};
REFLECT_FROM(PropSaveData, BaseSaveData, lastRefreshDate, isHintRewardGet, hint, videoToken, bucket,
             saveCount)

// What other folders do for the props. They fill these in.
namespace PropOwners {

inline constinit Opener<int()> GetNpkCount;
inline constinit Opener<void(int count)> AddNpkCount;
// Flies new props to the counters, which show the old counts until they land.
inline constinit Opener<void(PropChangedReason reason)> ShowRewardAnimation;

}  // namespace PropOwners

// Counts the player's hints, tokens and buckets. They are stored twice, as a text of the preferences and as a
// file, so that no single damage loses them.
class UserPropDataProxy : public VitalDataProxy {
public:
  UserPropDataProxy() : VitalDataProxy("UserPropDataProxy", 2) {}
  static UserPropDataProxy* Get() { return DataSets<LocalData>::Get<UserPropDataProxy>(LocalData::UserProp); }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  int GetPropCount(PropType type) const { return m_data.GetPropCount(type); }
  // All of the list or nothing. False, and nothing changed: it spends more than there is, or is empty.
  bool AddMultiPropCount(const std::vector<AddPropInfo>& props, PropChangedReason reason,
                         PropChangeWish wish);

  // From now on the server doesn't change what a new player began with.
  void MarkHintCountSolid();
  void MarkFreePicCountSolid() { m_isCanModifyFreePicCount = false; }

private:
  std::optional<PropSaveData> ReadText() const;
  void MakeNew();
  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs& args);

  PropSaveData m_data;
  std::string m_written;
  bool m_isCanModifyFreePicCount = false;
  bool m_isCanModifyHintCount = false;
};

}  // namespace vessa
