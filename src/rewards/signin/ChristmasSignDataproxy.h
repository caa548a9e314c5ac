#pragma once

#include <optional>

#include "data/DataProxy.h"
#include "engine/base/DateTime.h"
#include "rewards/PlayerRewards.h"

namespace vessa {

struct EnterTomorrowArgs;
struct RefreshNetGlobalConfigArgs;
struct UpdateNetTimeArgs;

namespace GameConfig {
struct ChristmasSignConfigData;
}

struct ChristmasSignSaveData : BaseSaveData {
  std::vector<std::int64_t> signTimeStamps;  // of each box, when it was opened; 0: it is closed
  bool getAllFinishedReward = false;
};
REFLECT_FROM(ChristmasSignSaveData, BaseSaveData, signTimeStamps, getAllFinishedReward)

// December: a box for each of 25 days. Missed ones are bought back, one a minute. Who has opened all gets one
// more reward.
class ChristmasSignDataproxy : public VitalDataProxy {
public:
  enum class ChristmasSignRewardState : std::int32_t { CanSign, CanReSign, Signed, CanNotSign };
  enum class ChristmasSignState : std::int32_t { CanSign, CanReSign, SignCd, ReSignCd, AllSigned, Final };

  static constexpr int MaxCount = 25;

  ChristmasSignDataproxy() : VitalDataProxy("ChristmasSignDataproxy") {}
  static ChristmasSignDataproxy* Get()
  {
    return DataSets<LocalData>::Get<ChristmasSignDataproxy>(LocalData::ChristmasSign);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;
  void Tick(float seconds) override;

  bool IsActivityOpen() const { return m_isActivityOpen; }
  static int GetCurrentDay();  // 1 on the first day; below it before
  ChristmasSignRewardState GetState(int day) const;
  ChristmasSignState GetSignState() const;
  int CountInState(ChristmasSignRewardState state) const;
  int FindMissed() const;   // the first day whose box can be bought back; 0: there is none
  int GetCoolDown() const;  // seconds until the next missed box can be opened
  bool HaveGotAllFinishedReward() const { return m_data.getAllFinishedReward; }
  bool NeedShowRedPoint() const;

  // Opens a box, and pays a picture or props. Nothing: it can't be opened.
  std::optional<PlayerRewards> Sign(int day);
  std::optional<PlayerRewards> GetAllFinishedReward();

private:
  using Row = GameConfig::ChristmasSignConfigData;

  bool IsTableSound() const;
  const Row* FindRow(int type, int day) const;
  void TotalCheck();
  PlayerRewards PayReward(const Row& row) const;
  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs&) { TotalCheck(); }
  void OnEnterTomorrow(const EnterTomorrowArgs&) { TotalCheck(); }
  void OnAfterUpdateNetTime(const UpdateNetTimeArgs&) { TotalCheck(); }

  ChristmasSignSaveData m_data;
  bool m_isActivityOpen = false;
  bool m_waitForCoolDownEnded = false;
};

}  // namespace vessa
