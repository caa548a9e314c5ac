#include "activities/dig/DigGame.h"

#include <algorithm>
#include <set>

#include "activities/common/ActivityKinds.h"
#include "activities/common/LimitCount.h"
#include "analytics/ActivityEvents.h"
#include "analytics/AdEvents.h"
#include "data/BonusPictures.h"
#include "data/DataHelper.h"
#include "engine/files/Files.h"
#include "framework/time/TimeManager.h"
#include "rewards/ShowRewardsAfterPaintingMgr.h"

namespace vessa::dig {

using namespace StatisticsHelper;

static int GetDay()
{
  return DataHelper::GetDate().DayOfYear();
}

DigGame* FindGame(std::string_view windowClass)
{
  const ActivityKind* const kind = ActivityKinds::GetKindOfWindow(windowClass);
  return kind ? dynamic_cast<DigGame*>(ActivityKinds::Find(kind->type)) : nullptr;
}

bool DigGame::ReadSettings(const std::string& json)
{
  FromJson(json, m_config);
  for (int* const number :
       {&m_config.preWarm_hour, &m_config.pic_gift, &m_config.ad_token, &m_config.ad_limit})
    *number = LimitCount(*number);
  return true;
}

bool DigGame::MergeGameConfig(const std::string& table)
{
  BreakBlockConfigData data;
  if (!FromJson(table, data))
    return false;
  m_boards = MakeBoards(data.orderList);
  m_endless = MakeBoards(data.orderList_endless);
  for (std::size_t i = 0; i < std::min(m_boards.size(), m_config.list_reward.size()); ++i) {
    if (m_config.list_reward[i])
      m_boards[i].reward = PromisedRewards(*m_config.list_reward[i]);
  }
  for (DigBoard& board : m_endless) {
    if (m_config.reward_endless)
      board.reward = PromisedRewards(*m_config.reward_endless);
  }
  return !m_boards.empty();
}

std::vector<std::string> DigGame::GetAtlases() const
{
  std::set<std::string> atlases;
  for (const DigThing& thing : GetBoard().things)
    atlases.insert("art/" + thing.sprite.substr(0, thing.sprite.rfind('/')));
  return {atlases.begin(), atlases.end()};
}

std::vector<std::string> DigGame::GetRewardPictures() const
{
  std::vector<std::string> pictures;
  for (const DigBoard& board : m_boards)
    pictures.insert(pictures.end(), board.reward.pictures.begin(), board.reward.pictures.end());
  return pictures;
}

const DigBoard& DigGame::GetBoard(int level) const
{
  const int beyond = level - int(m_boards.size());
  if (beyond < 0)
    return m_boards[std::size_t(level)];
  return m_rules.isEndless && !m_endless.empty() ? m_endless[std::size_t(beyond) % m_endless.size()]
                                                 : m_boards.back();
}

bool DigGame::IsBroken(MyVector2Int cell) const
{
  return std::ranges::find(GetSave().haveHitIndexV2, cell) != GetSave().haveHitIndexV2.end();
}

bool DigGame::IsFound(const DigThing& thing) const
{
  return std::ranges::all_of(thing.cells, [this](MyVector2Int cell) { return IsBroken(cell); });
}

bool DigGame::IsFinished() const
{
  return !IsOver() &&
         std::ranges::all_of(GetBoard().things, [this](const DigThing& thing) { return IsFound(thing); });
}

std::optional<DigMove> DigGame::UseToken(MyVector2Int cell)
{
  const DigBoard& board = GetBoard();
  if (GetSave().token < 1 || !board.Has(cell) || IsBroken(cell))
    return {};
  const Files::Together together;
  --Save().token;
  Save().haveHitIndexV2.push_back(cell);
  DigMove move;
  for (int i = 0; i < int(board.things.size()); ++i) {
    const DigThing& thing = board.things[std::size_t(i)];
    if (std::ranges::find(thing.cells, cell) != thing.cells.end() && IsFound(thing))
      move.found.push_back(i);
  }
  if (!move.found.empty() && IsFinished()) {
    move.present = GetPresent();
    move.present->Pay(m_rules.reason);
    BeginNextBoard();
  }
  Store();
  return move;
}

// Goes to the next board. After the last board of a game that isn't endless, the broken blocks are kept, so
// that the finished board stays visible.
void DigGame::BeginNextBoard()
{
  SetLevel(GetLevel() + 1);
  if (!IsOver())
    Save().haveHitIndexV2.clear();
}

// Skips boards on which everything is already found. That happens if the tables have changed or the record
// comes from another device. Skipped boards pay no reward.
void DigGame::OnRecordRead()
{
  AddWonPictures();
  if (!IsFinished())
    return;
  while (IsFinished())
    BeginNextBoard();
  Store();
}

// Adds the prize pictures of all finished boards to the player's pictures, in case they were won on another
// device.
void DigGame::AddWonPictures() const
{
  std::vector<std::string> pictures;
  // Endless boards repeat, so the pictures of each one are added only once.
  const int boards = int(m_boards.size() + m_endless.size());
  for (int level = 0; level < std::min(GetLevel(), boards); ++level) {
    const std::vector<std::string>& won = GetBoard(level).reward.pictures;
    pictures.insert(pictures.end(), won.begin(), won.end());
  }
  DataHelper::RestoreWonPictures(pictures);
}

// The badge is the number of tokens. If the player has none, a dot shows that he can take free ones.
int DigGame::GetBadge() const
{
  if (IsOver() || !HasStarted())
    return 0;
  return GetSave().token > 0 ? GetSave().token : HasFreeTokens() ? -1 : 0;
}

void DigGame::AddTokens(int count)
{
  SetTokens(GetSave().token + count);
}

void DigGame::SetTokens(int count)
{
  Save().token = LimitCount(count);
  Store();
}

// Returns how many more tokens the player can use: the number of unbroken blocks up to the last board, minus
// the tokens that he has.
int DigGame::CountUseful() const
{
  int blocks = -GetSave().token - int(GetSave().haveHitIndexV2.size());
  for (int level = GetLevel(); level < int(m_boards.size()); ++level)
    blocks += GetBoard(level).size.x * GetBoard(level).size.y;
  return std::max(blocks, 0);
}

void DigGame::OnEntranceClicked(bool started)
{
  if (started && m_rules.reportsTouches)
    Send_DiggingActivity(Action_DiggingActivity::click_entrance);
}

int DigGame::CountForPicture() const
{
  const int gift = std::max(m_config.pic_gift, m_rules.leastForPicture);
  return !HasStarted() ? 0 : m_rules.isEndless ? gift : std::min(gift, CountUseful());
}

void DigGame::OnPictureFinished()
{
  const int count = CountForPicture();
  if (count < 1)
    return;
  CountPainted(count);
  AddTokens(count);
  Send_DiggingActivity(Action_DiggingActivity::get_tools, Source_DiggingActivity::completed_pic);
  ShowRewardsAfterPaintingMgr::Instance()->AddShowRewardAfterFinishingPainting(m_rules.flight, count);
}

bool DigGame::HasFreeTokens() const
{
  return GetFreeTokenDay() && GetFreeTokenDay() != GetDay();
}

void DigGame::TakeFreeTokens()
{
  if (!HasFreeTokens())
    return;
  SetFreeTokenDay(GetDay());
  AddTokens(m_rules.freeTokens);
  Send_DiggingActivity(Action_DiggingActivity::get_tools);
}

int DigGame::CountVideos() const
{
  const MyVector2Int count = GetSave().watchAdCountV2;
  return count.x == GetDay() ? count.y : 0;
}

// Gives the player the tokens for a watched video. Returns false if today's limit is reached.
bool DigGame::TakeVideoTokens()
{
  if (CountVideos() >= m_config.ad_limit)
    return false;
  Save().watchAdCountV2 = {GetDay(), CountVideos() + 1};
  Save().preAdTimeTick = TimeManager::GetCurrentTimeTick();
  AddTokens(m_config.ad_token);
  Send_DiggingActivity(Action_DiggingActivity::get_tools, Source_DiggingActivity::watch_ad);
  return true;
}

// The tasks can refer to "this", because events exist until the program ends.
std::vector<TokenTask> DigGame::GetTokenTasks()
{
  using State = TokenTask::State;
  using enum TokenTask::Look;
  std::vector<TokenTask> tasks;
  if (GetFreeTokenDay()) {
    const auto getState = [this] {
      const bool isThere = HasFreeTokens();
      return State{isThere ? Claim : Done, m_rules.freeTokens, isThere, 1};
    };
    const auto take = [this](const Tracked*, const TokenTask::Done& done) {
      TakeFreeTokens();
      done();
    };
    tasks.push_back(
        {.icon = "event/task-day", .title = "Today's present", .getState = getState, .act = take});
  }
  tasks.push_back(TokenTask::ForPainting([this] { return State{.gain = CountForPicture()}; }));
  const auto getVideoState = [this] {
    const int left = std::max(m_config.ad_limit - CountVideos(), 0);
    return State{left > 0 ? ToDo : Done, m_config.ad_token, left, m_config.ad_limit};
  };
  tasks.push_back(TokenTask::ForVideo(*this, getVideoState,
                                      {.label = "ChristmasSign",
                                       .scene = Scenes_ShowAd::christmas_checkin,
                                       .give = [this](TokenOrVideo::Paid) { return TakeVideoTokens(); }}));
  return tasks;
}

}  // namespace vessa::dig
