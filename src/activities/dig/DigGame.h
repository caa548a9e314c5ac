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

// What differs between dig games, besides their packages and records.
struct DigRules {
  PropChangedReason reason{};
  ShowRewardItem::RewardItemType flight{};  // of what a finished picture brings
  int freeTokens = 0;                       // each day
  int leastForPicture = 0;                  // whatever the server says
  bool isEndless = false;                   // or it is over after the last board
  bool reportsTouches = false;
};

// The server's settings of one game.
struct Config_Json {
  int preWarm_hour = 0;
  int pic_gift = 0;  // for a finished picture
  int ad_token = 0;  // for a video
  int ad_limit = 0;  // videos a day
  int ad_cd = 0;     // holds up nothing
  // Instead of what the tables promise; null: that stays.
  std::vector<std::shared_ptr<ActivityNetConfig_Reward>> list_reward;
  std::shared_ptr<ActivityNetConfig_Reward> reward_endless;
};
REFLECT(Config_Json, preWarm_hour, pic_gift, ad_token, ad_limit, ad_cd, list_reward, reward_endless)

// What one token has done.
struct DigMove {
  std::vector<int> found;  // things of the board that came to light
  // The board is finished: its present, already the player's. The next board has begun.
  std::optional<PlayerRewards> present;
};

// Blocks hide things. A token breaks one block; who finds all things of a board gets its present and the next
// board.
class DigGame : public ActivityMemoryData {
public:
  explicit DigGame(const DigRules& rules) : m_rules(rules) {}

  const DigRules& GetRules() const { return m_rules; }
  virtual const DigRecord& GetSave() const = 0;
  virtual int GetLevel() const = 0;
  const std::vector<DigBoard>& GetBoards() const { return m_boards; }  // without the endless ones

  const DigBoard& GetBoard() const { return GetBoard(GetLevel()); }
  const DigBoard& GetBoard(int level) const;  // beyond the last one: that, or an endless one
  PlayerRewards GetPresent() const { return GetBoard().reward.ForPlayer(); }
  bool IsPastLast() const { return GetLevel() >= int(m_boards.size()); }
  bool IsOver() const { return IsPastLast() && !m_rules.isEndless; }
  bool IsBroken(MyVector2Int cell) const;
  bool IsFound(const DigThing& thing) const;

  // Nothing: the cell is none of the board, or broken, or there is no token.
  std::optional<DigMove> UseToken(MyVector2Int cell);
  std::vector<TokenTask> GetTokenTasks();
  bool HasFreeTokens() const;  // that the player can take today

  bool ReadSettings(const std::string& json) override;
  bool MergeGameConfig(const std::string& table) override;
  void OnRecordRead() override;
  std::vector<std::string> GetRewardPictures() const override;
  std::vector<std::string> GetAtlases() const override;
  int GetPrewarmHours() const override { return m_config.preWarm_hour; }
  int GetBadge() const override;
  void OnEntranceClicked(bool started) override;
  void OnPictureFinished() override;

  void SetTokens(int count);  // for developers

private:
  // The record, and what each calls by a name of its own.
  virtual DigRecord& Save() = 0;
  virtual void SetLevel(int level) = 0;
  virtual std::optional<int> GetFreeTokenDay() const = 0;  // of the year; nothing: there are no free tokens
  virtual void SetFreeTokenDay(int day) = 0;
  virtual void CountPainted(int tokens) = 0;

  bool IsFinished() const;
  void BeginNextBoard();
  void AddTokens(int count);
  int CountUseful() const;
  int CountForPicture() const;  // tokens that the next one brings
  void AddWonPictures() const;
  void TakeFreeTokens();
  int CountVideos() const;
  bool TakeVideoTokens();

  const DigRules m_rules;
  Config_Json m_config;
  std::vector<DigBoard> m_boards, m_endless;
};

// The dig game whose window this is; null: it isn't open.
DigGame* FindGame(std::string_view windowClass);

// One with its record.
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
