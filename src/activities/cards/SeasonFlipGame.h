#pragma once

#include <optional>
#include <string>
#include <vector>

#include "activities/cards/SeasonFlipRecords.h"
#include "activities/common/ActivityMemoryData.h"
#include "activities/common/TokenTask.h"

namespace vessa {

// Result of turning one or more cards. Everything in it is already saved, and the rewards are paid.
struct SeasonFlipMove {
  struct Card {
    int place = 0;
    LevelReward_SeasonFlip reward;
  };
  std::vector<Card> cards;
  PlayerRewards rewards;     // rewards of all these cards together
  bool isRoundOver = false;  // true if the round is finished and the next one has begun
};

// Card game of the garden. In each round nine cards hide rewards, one of them a picture; turning a card costs
// a token. Once the player has found the picture, he can go to the next round. After the ninth card the next
// round starts automatically. The last rounds have no picture of their own and repeat endlessly.
class ActivityMemoryData_SeasonFlip : public ActivityOf<SaveData_SeasonFlip> {
public:
  static constexpr int cards = SaveData_SeasonFlip::cards;

  // Turns a card. Returns nothing if the player has no token or the card is already turned.
  std::optional<SeasonFlipMove> PlayerClickCard(int place);
  bool IsTurned(int place) const { return GetOrder(place) >= 0; }
  // reward of a turned card; null if the card lies face down
  const LevelReward_SeasonFlip* GetTurned(int place) const;

  bool IsEndlessChapter() const;
  bool HaveGetPicture() const;   // whether the picture of this round was found
  bool IsPictureHidden() const;  // whether this round still has a picture to find
  bool CheckIfCanAddChapter() const;
  // Moves on by "offsetValue" rounds. Returns false if the player hasn't found the current round's picture
  // yet or, in an endless round, hasn't turned all cards.
  bool AddChapter(int offsetValue);
  // Turns all remaining cards and starts the next round. Called after the player has paid for this with a
  // video or a video token. Returns nothing if he hasn't found the round's picture yet.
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
  int GetOrder(int place) const;  // position in the order of turned cards, or -1 if the card lies face down
  void Turn(int place, SeasonFlipMove& move, PromisedRewards& rewards);
  void EndMove(SeasonFlipMove& move, const PromisedRewards& rewards);
  void BeginRound(int chapter);
  void AddToken();
  bool TakeVideoToken();

  SeasonFlipConfig_Server m_config;
};

}  // namespace vessa
