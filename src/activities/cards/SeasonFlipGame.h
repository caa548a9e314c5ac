#pragma once

#include <optional>
#include <string>
#include <vector>

#include "activities/cards/SeasonFlipRecords.h"
#include "activities/common/ActivityMemoryData.h"
#include "activities/common/TokenTask.h"

namespace vessa {

// What turning cards has brought. All of it is stored, and the player's already.
struct SeasonFlipMove {
  struct Card {
    int place = 0;
    LevelReward_SeasonFlip reward;
  };
  std::vector<Card> cards;
  PlayerRewards rewards;     // of all of them
  bool isRoundOver = false;  // the next one has begun
};

// Nine cards hide presents, and one of them a picture. A token turns a card. Who has found the picture may go
// on to the next round, and after the ninth card it comes by itself; the last rounds have no picture, and
// never end.
class ActivityMemoryData_SeasonFlip : public ActivityOf<SaveData_SeasonFlip> {
public:
  static constexpr int cards = SaveData_SeasonFlip::cards;

  // Nothing: there is no token, or this card lies open.
  std::optional<SeasonFlipMove> PlayerClickCard(int place);
  bool IsTurned(int place) const { return GetOrder(place) >= 0; }
  const LevelReward_SeasonFlip* GetTurned(int place) const;  // null: it lies face down

  bool IsEndlessChapter() const;
  bool HaveGetPicture() const;   // of this round
  bool IsPictureHidden() const;  // one can still be found in it
  bool CheckIfCanAddChapter() const;
  bool AddChapter(int offsetValue);  // false: this one isn't done
  // All cards that are left of a round whose picture is found, for a video; the next one begins.
  std::optional<SeasonFlipMove> GatherRemainAll();

  bool HasLoginToken() const;
  std::vector<TokenTask> GetTokenTasks();

  bool ReadSettings(const std::string& json) override;
  void OnRecordRead() override;
  std::vector<std::string> GetRewardPictures() const override;
  int GetPrewarmHours() const override { return m_config.preWarm_hour; }
  int GetBadge() const override;
  void OnEntranceClicked(bool started) override;
  void OnPictureFinished() override;

private:
  void AddWonPictures() const;
  int GetOrder(int place) const;  // -1: it lies face down
  void Turn(int place, SeasonFlipMove& move, PromisedRewards& rewards);
  void EndMove(SeasonFlipMove& move, const PromisedRewards& rewards);
  void BeginRound(int chapter);
  void AddToken();
  bool TakeVideoToken();

  SeasonFlipConfig_Server m_config;
};

}  // namespace vessa
