#pragma once

#include "data/DataProxy.h"
#include "rewards/signin/SignRounds.h"

namespace vessa {

struct EnterTomorrowArgs;
struct RefreshNetGlobalConfigArgs;
struct UpdateNetTimeArgs;

struct NetSignConfigSaveData {
  int version = 1;
  int totalSignCount = 0;
  std::int64_t lastSignTimeStamp = 0;   // the start of the day on which the player signed last
  int normalRoundOrder = 0;             // of the last normal round that has begun
  std::vector<std::string> specialIds;  // special rounds that have begun
  RoundData curRoundData;
};
REFLECT(NetSignConfigSaveData, version, totalSignCount, lastSignTimeStamp, normalRoundOrder, specialIds,
        curRoundData)

// The daily check-in: each calendar day signs the next day of a round. Missed days wait. The next round
// begins on the day after the last one has ended. Without the server's time nothing moves on.
class SignConfigDataProxy : public VitalDataProxy {
public:
  SignConfigDataProxy() : VitalDataProxy("SignConfigDataProxy") {}
  static SignConfigDataProxy* Get()
  {
    return DataSets<LocalData>::Get<SignConfigDataProxy>(LocalData::SignConfig);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  int GetTotalSignCount() const { return m_data.totalSignCount; }
  const RoundData* GetCurrentSignRoundData() const;  // null: there is none
  std::optional<PlayerRewards> GetAvailableSignReward(int dayOrder) const;
  bool TryToSign(int dayOrder, const PlayerRewards& reward);

private:
  bool IsSignedToday() const;
  void CheckStatus();
  bool CreateNextRoundData();
  void SetToday(int dayOrder);
  void AskForPictures() const;
  void OnUpdateNetTime(const UpdateNetTimeArgs&) { CheckStatus(); }
  void OnEnterTomorrow(const EnterTomorrowArgs&);
  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs&) { AskForPictures(); }

  std::vector<SignRoundConfig> m_rounds;  // that ship with the game
  NetSignConfigSaveData m_data;
};

}  // namespace vessa
