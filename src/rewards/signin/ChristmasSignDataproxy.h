#pragma once

#include <optional>

#include "data/DataProxy.h"
#include "engine/base/DateTime.h"
#include "rewards/PlayerRewards.h"

namespace vessa {

namespace GameConfig {
struct ChristmasSignConfigData;
}

// The opened boxes and the final reward of the Christmas event, as they are saved.
struct ChristmasSignSaveData : BaseSaveData {
  std::vector<std::int64_t> signTimeStamps;  // Unix time in seconds when each box was opened; 0: closed
  bool getAllFinishedReward = false;
};
REFLECT_FROM(ChristmasSignSaveData, BaseSaveData, signTimeStamps, getAllFinishedReward)

// The Christmas event, which comes each year: a box with a reward for each day from 1 to 25 December. Missed
// boxes can be opened later for a video or a token, one a minute. Opening all boxes earns another reward.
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
  static int GetCurrentDay();  // day of the event: 1 on 1 December, more than 25 after its end
  ChristmasSignRewardState GetState(int day) const;
  ChristmasSignState GetSignState() const;
  int CountInState(ChristmasSignRewardState state) const;
  int FindMissed() const;   // first day whose box was missed; 0: none
  int GetCoolDown() const;  // seconds until the next missed box can be opened
  bool HaveGotAllFinishedReward() const { return m_data.getAllFinishedReward; }
  bool NeedShowRedPoint() const;

  // Opens a box and pays its reward. Returns nothing if the box can't be opened.
  std::optional<PlayerRewards> Sign(int day);
  std::optional<PlayerRewards> GetAllFinishedReward();

private:
  using Row = GameConfig::ChristmasSignConfigData;

  bool IsTableSound() const;
  const Row* FindRow(int type, int day) const;
  void ReadYear();
  void TotalCheck();
  PlayerRewards PayReward(const Row& row) const;

  ChristmasSignSaveData m_data;
  int m_year = 0;  // year whose boxes are in m_data
  bool m_isActivityOpen = false;
  bool m_waitForCoolDownEnded = false;
};

}  // namespace vessa
