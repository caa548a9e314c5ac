#pragma once

#include "data/DataProxy.h"
#include "rewards/signin/SignRounds.h"

namespace vessa {

// The player's progress in the daily check-in, as it is saved.
struct NetSignConfigSaveData {
  int version = 1;
  int totalSignCount = 0;
  std::int64_t lastSignTimeStamp = 0;   // start of the day on which the player last checked in
  int normalRoundOrder = 0;             // order number of the last normal round that was started
  std::vector<std::string> specialIds;  // IDs of the special rounds that were started
  RoundData curRoundData;
};
REFLECT(NetSignConfigSaveData, version, totalSignCount, lastSignTimeStamp, normalRoundOrder, specialIds,
        curRoundData)

// The daily check-in. A round is a list of days with rewards. Once on each calendar day, the player can check
// in for the next day of the current round and gets its reward. A missed date doesn't skip a day of the
// round. The next round begins on the date after the check-in for the last day. Nothing advances without the
// server's time.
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
  const RoundData* GetCurrentSignRoundData() const;  // null if there is no round
  std::optional<PlayerRewards> GetAvailableSignReward(int dayOrder) const;
  // Called when the player opens today's reward. The check-in counts for today, even if he takes the reward
  // after midnight.
  void OpenReward();
  bool TryToSign(int dayOrder, const PlayerRewards& reward);
  void CheckStatus();  // determines for which day of the round the player can check in today

private:
  bool IsSignedToday() const;
  bool CreateNextRoundData();
  void SetToday(int dayOrder);
  void AskForPictures();
  void OnEnterTomorrow();

  std::vector<SignRoundConfig> m_rounds;  // rounds of the check-in that ship with the game
  NetSignConfigSaveData m_data;
  std::optional<std::int64_t> m_openedOn;  // day on which the player opened a reward that he hasn't taken yet
};

}  // namespace vessa
