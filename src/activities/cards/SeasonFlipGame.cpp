/*
 * Runs a card game on one saved record. The rewards of a round are drawn in advance as a list and
 * each turned card hands out the next entry, so the place that the player picks doesn't change
 * what he gets. ReadSettings() has to accept the settings before rounds can be drawn, and
 * OnRecordRead() then keeps or replaces the saved round. A move calls Turn() for each card and
 * then EndMove(), which pays, begins the next round if this one is finished, and stores. Tokens
 * from painting, the daily task and a video all come in through AddToken().
 */
#include "activities/cards/SeasonFlipGame.h"

#include <algorithm>

#include "activities/common/LimitCount.h"
#include "analytics/ActivityEvents.h"
#include "analytics/AdEvents.h"
#include "data/BonusPictures.h"
#include "data/DataHelper.h"
#include "engine/files/Files.h"
#include "framework/tools/RandomTool.h"
#include "rewards/ShowRewardsAfterPaintingMgr.h"

namespace vessa {

using namespace StatisticsHelper;

static int GetDay()
{
  return DataHelper::GetDate().DayOfYear();
}

static bool IsEmpty(const LevelReward_SeasonFlip& reward)
{
  return reward.weight < 1 || reward.GetRewards().IsEmpty();
}

bool ActivityMemoryData_SeasonFlip::ReadSettings(const std::string& json)
{
  if (!FromJson(json, m_config))
    return false;
  m_config.preWarm_hour = std::max(m_config.preWarm_hour, 0);
  // Filters the list and tells whether anything but pictures is left. An empty list fails too,
  // because all_of() is true for it. DrawCards() depends on this: it refills its pool with such
  // rewards and would otherwise draw from an empty one.
  const auto canBePlayed = [](std::vector<LevelReward_SeasonFlip>& list) {
    std::erase_if(list, &IsEmpty);
    return !std::ranges::all_of(list, &LevelReward_SeasonFlip::IsPicture);
  };
  const bool hasPresents = canBePlayed(m_config.normalLevelConfig);
  // The normal list may lack presents only if no round has a picture, since it is never drawn from
  // then. The endless list is needed in any case, because the picture rounds lead into it.
  return canBePlayed(m_config.endlessLevelConfig) && (hasPresents || m_config.normalLevelPicConfig.empty());
}

std::vector<std::string> ActivityMemoryData_SeasonFlip::GetRewardPictures() const
{
  PromisedRewards all;
  for (const std::string& picture : m_config.normalLevelPicConfig)
    all.AddPictures(picture);
  for (const auto* const list : {&m_config.normalLevelConfig, &m_config.endlessLevelConfig}) {
    for (const LevelReward_SeasonFlip& reward : *list)
      all.AddPictures(reward.IsPicture() ? reward.para_str : "");
  }
  return all.pictures;
}

// Draws the nine rewards of a round in the order in which the player will find them. The first two are never
// pictures. If the round has a picture of its own, that is always among the nine. If the list is too short,
// its rewards other than pictures repeat.
static std::vector<LevelReward_SeasonFlip> DrawCards(const std::vector<LevelReward_SeasonFlip>& list,
                                                     const LevelReward_SeasonFlip& picture)
{
  RandomTool::WeightedRandom<const LevelReward_SeasonFlip*> pool;
  const auto add = [&](bool pictures) {
    for (const LevelReward_SeasonFlip& reward : list) {
      if (reward.IsPicture() == pictures)
        pool.AddItem(&reward, float(reward.weight));
    }
  };
  const bool hasPicture = !picture.GetRewards().IsEmpty();
  std::vector<LevelReward_SeasonFlip> drawn;
  add(false);
  while (int(drawn.size()) < SaveData_SeasonFlip::cards) {
    // Runs once, before the third draw and before the check for an empty pool. With a single
    // present A and the round's picture P, A is drawn, refilled and drawn again; P then joins the
    // empty pool and comes third, and A fills the other six places.
    if (drawn.size() == 2) {
      add(true);
      if (hasPicture)
        pool.AddItem(&picture, float(std::max(picture.weight, 0)));
    }
    if (pool.Count() == 0)
      add(false);
    const LevelReward_SeasonFlip* const next = pool.GetRandomItem();
    pool.RemoveItem(next);
    drawn.push_back(*next);
  }
  // Chance can leave the picture out if the pool still holds other rewards. It then takes the
  // ninth place from the reward drawn there.
  if (hasPicture && std::ranges::find(drawn, picture) == drawn.end())
    drawn.back() = picture;
  return drawn;
}

bool ActivityMemoryData_SeasonFlip::IsEndlessChapter() const
{
  // With three round pictures, rounds 0 to 2 have one and round 3 is the first endless round.
  return save.chapterIndex >= int(m_config.normalLevelPicConfig.size());
}

void ActivityMemoryData_SeasonFlip::BeginRound(int chapter)
{
  // Must be set before IsEndlessChapter() is called, which reads it and so also keeps the index
  // into normalLevelPicConfig in range.
  save.chapterIndex = std::max(chapter, 0);
  save.list_haveFlipCardIndex.clear();
  if (IsEndlessChapter())
    save.list_reward = DrawCards(m_config.endlessLevelConfig, {});
  else
    save.list_reward = DrawCards(m_config.normalLevelConfig,
                                 {.reward = RewardType_SeasonFlip::Picture,
                                  .para_str = m_config.normalLevelPicConfig[std::size_t(save.chapterIndex)],
                                  .weight = m_config.normalLevelPicWeight});
  // Swaps pictures that the player already has for hints. If no picture is left after this,
  // HaveGetPicture() stays false and the round ends only with its ninth card.
  for (LevelReward_SeasonFlip& reward : save.list_reward)
    reward = reward.ForPlayer();
}

// Starts a new round if the saved round is missing, damaged or already finished (older versions saved
// finished rounds).
void ActivityMemoryData_SeasonFlip::OnRecordRead()
{
  // Comes first because BeginRound() overwrites the round number and the rewards that this reads.
  AddWonPictures();
  const bool isOver = save.CountTurned() >= cards;
  const bool canBePlayed =
      int(save.list_reward.size()) >= cards &&
      std::ranges::none_of(save.list_reward, [](auto& reward) { return reward.GetRewards().IsEmpty(); });
  if (!isOver && canBePlayed)
    return;
  // A finished round 3 leads to round 4, while a damaged round 3 is drawn again with all cards
  // face down. The tokens stay as they are.
  BeginRound(save.chapterIndex + (isOver ? 1 : 0));
  Store();
}

// Adds the pictures of finished rounds and turned cards to the player's pictures, in case they were won on
// another device.
void ActivityMemoryData_SeasonFlip::AddWonPictures() const
{
  const auto& rounds = m_config.normalLevelPicConfig;
  PromisedRewards won;
  for (std::size_t i = 0; i < std::min(rounds.size(), std::size_t(save.chapterIndex)); ++i)
    won.AddPictures(rounds[i]);
  // The record hasn't been checked yet, so a damaged one may hold fewer rewards than turned cards;
  // min() keeps the index in range.
  for (std::size_t i = 0; i < std::min(save.list_reward.size(), std::size_t(save.CountTurned())); ++i)
    won.AddPictures(save.list_reward[i].IsPicture() ? save.list_reward[i].para_str : "");
  DataHelper::RestoreWonPictures(won.pictures);
}

bool ActivityMemoryData_SeasonFlip::IsPictureHidden() const
{
  // Asks ForPlayer() again, because the player may have got the picture elsewhere since the draw.
  // The list must have at least as many rewards as there are turned cards, which OnRecordRead()
  // ensures.
  return std::any_of(save.list_reward.begin() + save.CountTurned(), save.list_reward.end(),
                     [](const LevelReward_SeasonFlip& reward) { return reward.ForPlayer().IsPicture(); });
}

bool ActivityMemoryData_SeasonFlip::HaveGetPicture() const
{
  // ForPlayer() would be wrong here: the player owns a turned picture by now, so it would be
  // reported as hints.
  return std::any_of(save.list_reward.begin(), save.list_reward.begin() + save.CountTurned(),
                     [](const LevelReward_SeasonFlip& reward) { return reward.IsPicture(); });
}

bool ActivityMemoryData_SeasonFlip::CheckIfCanAddChapter() const
{
  return IsEndlessChapter() ? save.CountTurned() >= cards : HaveGetPicture();
}

bool ActivityMemoryData_SeasonFlip::AddChapter(int offsetValue)
{
  if (!CheckIfCanAddChapter())
    return false;
  BeginRound(save.chapterIndex + offsetValue);
  Store();
  return true;
}

int ActivityMemoryData_SeasonFlip::GetOrder(int place) const
{
  // The position is also the index of the card's reward. If places 4, 0 and 7 were turned in this
  // order, place 7 gives 2 and its reward is list_reward[2].
  const auto& turned = save.list_haveFlipCardIndex;
  const auto found = std::ranges::find(turned, place);
  return found == turned.end() ? -1 : int(found - turned.begin());
}

const LevelReward_SeasonFlip* ActivityMemoryData_SeasonFlip::GetTurned(int place) const
{
  const int order = GetOrder(place);
  // Points into the record, so the pointer must not be kept across BeginRound(), which replaces
  // the list.
  return order < 0 ? nullptr : &save.list_reward[std::size_t(order)];
}

void ActivityMemoryData_SeasonFlip::Turn(int place, SeasonFlipMove& move, PromisedRewards& rewards)
{
  // Has to be read before the place is added below: with three cards turned, this is
  // list_reward[3]. Callers make sure that the place isn't turned yet.
  LevelReward_SeasonFlip& reward = save.list_reward[std::size_t(save.CountTurned())];
  reward = reward.ForPlayer();  // The player may have got the same picture elsewhere since the round began.
  save.list_haveFlipCardIndex.push_back(place);
  // Keeps a copy, because EndMove() may replace list_reward before the caller gets the move.
  move.cards.push_back({place, reward});
  for (const AddPropInfo& prop : reward.GetRewards().props)
    rewards.AddProp(prop.type, prop.count);
  rewards.AddPictures(reward.IsPicture() ? reward.para_str : "");
}

void ActivityMemoryData_SeasonFlip::EndMove(SeasonFlipMove& move, const PromisedRewards& rewards)
{
  // Pays before BeginRound(), so that the next round is checked against the pictures just won.
  // Storing comes last and saves the turned cards or the new round together with the token count.
  move.rewards = rewards.ForPlayer();
  move.rewards.Pay(PropChangedReason::Activity_SeasonFlip);
  move.isRoundOver = save.CountTurned() >= cards;
  if (move.isRoundOver)
    BeginRound(save.chapterIndex + 1);
  Store();
}

std::optional<SeasonFlipMove> ActivityMemoryData_SeasonFlip::PlayerClickCard(int place)
{
  if (save.token < 1 || place < 0 || place >= cards || IsTurned(place))
    return {};
  const Files::Together together;
  --save.token;
  SeasonFlipMove move;
  PromisedRewards rewards;
  Turn(place, move, rewards);
  EndMove(move, rewards);
  return move;
}

std::optional<SeasonFlipMove> ActivityMemoryData_SeasonFlip::GatherRemainAll()
{
  if (!CheckIfCanAddChapter())
    return {};
  const Files::Together together;
  SeasonFlipMove move;
  PromisedRewards rewards;
  // Free places get the remaining rewards in ascending order. If places 4 and 0 are turned, place
  // 1 gets the third reward and place 8 the ninth. The round is then over, so EndMove() begins the
  // next one. No token is taken.
  for (int place = 0; place < cards; ++place) {
    if (!IsTurned(place))
      Turn(place, move, rewards);
  }
  EndMove(move, rewards);
  return move;
}

bool ActivityMemoryData_SeasonFlip::HasLoginToken() const
{
  // Tests for a different day, not a later one, so that 1 January counts as new after 31 December.
  // The initial -1 matches no day.
  return save.dayOfYear_login != GetDay();
}

int ActivityMemoryData_SeasonFlip::GetBadge() const
{
  // There is no badge before the start, even though a new record already holds a token.
  return HasStarted() && (save.token > 0 || HasLoginToken()) ? -1 : 0;
}

void ActivityMemoryData_SeasonFlip::OnEntranceClicked(bool started)
{
  Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip::clk_activity_btn, "",
                                      started ? "activity_start" : "activity_not_start");
}

// Stores the whole record, so callers change their own fields first to have them saved along with
// the token.
void ActivityMemoryData_SeasonFlip::AddToken()
{
  save.token = LimitCount(save.token + 1);
  Store();
}

void ActivityMemoryData_SeasonFlip::OnPictureFinished()
{
  if (!HasStarted())
    return;
  ++save.haveCollectToken_byPaint;
  AddToken();
  Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip::get_flip_time, "color");
  ShowRewardsAfterPaintingMgr::Instance()->AddShowRewardAfterFinishingPainting(
      ShowRewardItem::RewardItemType::SeasonFlip, 1);
}

bool ActivityMemoryData_SeasonFlip::TakeVideoToken()
{
  if (save.dayOfYear_watchAd == GetDay())
    return false;
  save.dayOfYear_watchAd = GetDay();
  AddToken();
  Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip::get_flip_time, "ad");
  return true;
}

// The tasks can refer to "this", because events exist until the program ends.
std::vector<TokenTask> ActivityMemoryData_SeasonFlip::GetTokenTasks()
{
  using State = TokenTask::State;
  using enum TokenTask::Look;
  // Touches are reported even if today's token is gone. The check inside keeps a second touch on
  // the same day from giving another token, and done() is called either way.
  const auto take = [this](const Tracked*, const TokenTask::Done& done) {
    Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip::clk_task_login);
    if (HasLoginToken()) {
      save.dayOfYear_login = GetDay();
      AddToken();
      Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip::get_flip_time, "daily_login");
    }
    done();
  };
  TokenTask login{.icon = "event/task-day",
                  .title = "Today's present",
                  .getState = [this] { return State{.look = HasLoginToken() ? Claim : Done, .gain = 1}; },
                  .act = take};

  TokenTask video = TokenTask::ForVideo(
      *this, [this] { return State{.look = save.dayOfYear_watchAd == GetDay() ? Done : ToDo, .gain = 1}; },
      {.label = "seasonFlip_collectAll",
       .scene = Scenes_ShowAd::season_flip_collectAll,
       .give = [this](TokenOrVideo::Paid) { return TakeVideoToken(); }});

  // Shows the number of tokens earned by painting, such as "42/100". The number isn't limited, so above 100
  // it is shown alone.
  const auto getPainted = [this] {
    const int count = save.haveCollectToken_byPaint;
    return State{.gain = 1, .note = std::to_string(count) + (count > 100 ? "" : "/100")};
  };
  TokenTask picture = TokenTask::ForPainting(getPainted);
  // The login task has no onTouch, because its act reports the touch itself.
  video.onTouch = [] { Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip::clk_task_watch_ad); };
  picture.onTouch = [] { Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip::clk_task_color); };
  return {login, video, picture};
}

}  // namespace vessa
