#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "activities/common/ActivityMemoryData.h"
#include "activities/common/TokenTask.h"
#include "activities/dig/DigBoard.h"
#include "activities/dig/DigRecords.h"
#include "rewards/ShowRewardItem.h"

namespace vessa::dig {

// Rules in which the dig games differ.
struct DigRules {
  PropChangedReason reason{};
  ShowRewardItem::RewardItemType flight{};  // token that the animation after a finished picture shows
  int freeTokens = 0;                       // number of tokens given once a day; 0: none
  int leastForPicture = 0;  // minimum for Config_Json::pic_gift, in case the server sends less
  bool isEndless = false;   // true: endless boards follow the last board; false: the game ends there
  bool reportsTouches = false;
  // Whether found things play sounds on their flight to the list above the board. DigWindow.cpp names the
  // sounds, because earlier versions of the game reject a template with fields that they don't know.
  bool hasFlightSounds = false;
};

// Settings of a dig game from the server.
struct Config_Json {
  int preWarm_hour = 0;
  int pic_gift = 0;  // tokens for a finished picture
  int ad_token = 0;  // tokens for a video
  int ad_limit = 0;  // maximum number of videos a day
  int ad_cd = 0;     // pause between two videos; not used
  // Rewards that replace those of the config table, in the order of the boards. Null keeps the table's
  // reward.
  std::vector<std::shared_ptr<ActivityNetConfig_Reward>> list_reward;
  std::shared_ptr<ActivityNetConfig_Reward> reward_endless;
};
REFLECT(Config_Json, preWarm_hour, pic_gift, ad_token, ad_limit, ad_cd, list_reward, reward_endless)

// Result of breaking one block.
struct DigMove {
  std::vector<int> found;  // indices of the things that this move has completely uncovered
  // Set if the board is finished: its reward, which is already paid. GetBoard() returns the next board by
  // then.
  std::optional<PlayerRewards> present;
};

// Event in which the player breaks blocks to find hidden things. Each block costs one token. Finding all
// things of a board earns its reward and opens the next board.
class DigGame : public ActivityMemoryData {
public:
  explicit DigGame(const DigRules& rules) : m_rules(rules) {}

  const DigRules& GetRules() const { return m_rules; }
  virtual const DigRecord& GetSave() const = 0;
  virtual int GetLevel() const = 0;
  // returns all boards except those that repeat endlessly after the last one
  const std::vector<DigBoard>& GetBoards() const { return m_boards; }

  const DigBoard& GetBoard() const { return GetBoard(GetLevel()); }
  // For a level past the last board, returns an endless board or, if the game isn't endless, the last board.
  const DigBoard& GetBoard(int level) const;
  PlayerRewards GetPresent() const { return GetBoard().reward.ForPlayer(); }
  bool IsPastLast() const { return GetLevel() >= int(m_boards.size()); }
  bool IsOver() const { return IsPastLast() && !m_rules.isEndless; }
  bool IsBroken(MyVector2Int cell) const;
  bool IsFound(const DigThing& thing) const;

  // Breaks the block at this cell. Returns nothing if that isn't possible: the player has no token, the block
  // is already broken, or the cell is outside the board.
  std::optional<DigMove> UseToken(MyVector2Int cell);
  std::vector<TokenTask> GetTokenTasks();
  bool HasFreeTokens() const;  // whether the player can still take today's free tokens

  bool ReadSettings(const std::string& json) override;
  bool MergeGameConfig(const std::string& table) override;
  void OnRecordRead() override;
  std::vector<std::string> GetRewardPictures() const override;
  std::vector<std::string> GetAtlases() const override;
  int GetPrewarmHours() const override { return m_config.preWarm_hour; }
  int GetBadge() const override;
  void OnEntranceClicked(bool started) override;
  void OnPictureFinished() override;

  void SetTokens(int count);  // sets the number of tokens; for developers

private:
  // The functions below read and write the saved record, whose members have different names in each dig game.
  virtual DigRecord& Save() = 0;
  virtual void SetLevel(int level) = 0;
  // day of the year when free tokens were last taken; nothing if the game has no free tokens
  virtual std::optional<int> GetFreeTokenDay() const = 0;
  virtual void SetFreeTokenDay(int day) = 0;
  virtual void CountPainted(int tokens) = 0;

  bool IsFinished() const;
  void BeginNextBoard();
  void AddTokens(int count);
  int CountUseful() const;
  int CountForPicture() const;  // tokens that the next finished picture earns
  void AddWonPictures() const;
  void TakeFreeTokens();
  int CountVideos() const;
  bool TakeVideoTokens();

  const DigRules m_rules;
  Config_Json m_config;
  std::vector<DigBoard> m_boards, m_endless;
};

// Returns the dig game that belongs to a window class. Null if the event isn't open.
DigGame* FindGame(std::string_view windowClass);

// Implements DigGame for one type of record.
template <class Record, const DigRules& rules>
class DigOf : public ActivityOf<Record, DigGame> {
public:
  DigOf() : ActivityOf<Record, DigGame>(rules) {}

  const DigRecord& GetSave() const override { return this->save; }
  int GetLevel() const override { return this->save.GetLevel(); }

private:
  DigRecord& Save() override { return this->save; }
  void SetLevel(int level) override { this->save.SetLevel(level); }
  std::optional<int> GetFreeTokenDay() const override { return this->save.GetFreeTokenDay(); }
  void SetFreeTokenDay(int day) override { this->save.SetFreeTokenDay(day); }
  void CountPainted(int tokens) override { this->save.CountPainted(tokens); }
};

}  // namespace vessa::dig
