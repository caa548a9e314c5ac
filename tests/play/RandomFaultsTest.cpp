#include <atomic>
#include <cerrno>
#include <cstdlib>
#include <limits>
#include <mutex>

#include "achievements/AchievementRewardDataProxy.h"
#include "activities/common/CommonActivityDataProxy.h"
#include "activities/dig/DigGame.h"
#include "activities/easter/EasterActivityDataProxy.h"
#include "activities/egg/EggActivityMemoryData.h"
#include "app/Entrances.h"
#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/Props.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/RandomPlayer.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Common.h"
#include "framework/events/Opening.h"
#include "net/NetDataHelper.h"
#include "rewards/FacebookEventDataProxy.h"
#include "rewards/signin/SignIn.h"
#include "sdk/SDKManager.h"
#include "tests/play/GoHome.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

namespace {

const std::string links[] = {"thanks", "welcome", "first-look", "anniversary", "letter", "riddle"};

// The player's hints, buckets and tokens, and all rewards claimed so far, to find lost or doubled rewards.
struct Wealth {
  int signs = 0, achievements = 0, links = 0, boards = 0, eggLevels = 0;
  std::vector<int> props;

  static Wealth Now()
  {
    Wealth wealth{.signs = DataHelper::GetTotalSignCount()};
    for (const AchievementInfo& info : AchievementRewardDataProxy::Get()->GetInfoList())
      wealth.achievements += int(std::ranges::count(info.rewardInfoList, AchievementRewardStatus::Get,
                                                    &AchievementRewardInfo::status));
    for (const std::string& link : ::links)
      wealth.links += DataHelper::IsExistEvent(link);
    const JsonValue& activities = CommonActivityDataProxy::Get()->GetSaveData();
    for (const auto& [name, activity] : activities.GetMembers()) {
      // The record of a new event starts as a copy of the last one's, which must not count twice.
      if (activity["activity_id"].GetInteger() != activities[name + "Last"]["activity_id"].GetInteger())
        wealth.boards += int(activity["curLevelIndex"].GetInteger() + activity["levelIndex"].GetInteger());
    }
    wealth.eggLevels = int(activities["eggSaveData"]["userLevelInfos"].GetSize());
    for (const PropType type : {PropType::Hint, PropType::VideoToken, PropType::Bucket})
      wealth.props.push_back(DataHelper::GetPropCount(type));
    // Easter gifts that nobody collects are paid after the event, so they already belong to the player.
    if (const EasterActivityData* const easter = NetDataHelper::GeEasterActivityData()) {
      for (const EasterActivityGiftInfo& gift : easter->giftInfos) {
        if (gift.status != EasterActivityGiftStatus::CanReceive)
          continue;
        const auto [hints, tokens] = gift.GetGiftReward();
        wealth.props[0] += hints;
        wealth.props[1] += tokens;
      }
    }
    return wealth;
  }
  // Adds what has changed between two other states.
  void Add(const Wealth& before, const Wealth& after)
  {
    for (int Wealth::*const count :
         {&Wealth::signs, &Wealth::achievements, &Wealth::links, &Wealth::boards, &Wealth::eggLevels})
      this->*count += after.*count - before.*count;
    for (std::size_t i = 0; i < props.size(); ++i)
      props[i] += after.props[i] - before.props[i];
  }
  bool operator==(const Wealth&) const = default;
  friend void PrintTo(const Wealth& wealth, std::ostream* out)
  {
    *out << wealth.signs << " days, " << wealth.achievements << " achievements, " << wealth.links
         << " links, " << wealth.boards << " boards, " << wealth.eggLevels
         << " levels: " << testing::PrintToString(wealth.props);
  }
};

// A server connection on which answers are late, missing, cut off or swapped with those of another request.
// The server's clock is correct.
class BadLine : public InProcessTransport {
public:
  BadLine(const std::shared_ptr<SampleServer>& server, double time)
      : InProcessTransport([server, first = std::make_shared<First>()](const HttpRequest& request) {
          InProcessAnswer answer = server->Answer(request);
          const std::lock_guard lock(first->mutex);
          if (first->body.empty())
            first->body = answer.body;
          else if (mixesUp)
            answer.body = first->body;
          return answer;
        })
  {
    server->SetTime(time);
  }
  static inline std::atomic<bool> mixesUp = false;

  static void Change(SampleServer& server)
  {
    server.ClearFaults();
    const int luck = Random::Range(0, 7);
    mixesUp = luck == 0;
    if (luck > 0 && luck < 5)
      server.AddFault({.refuses = luck == 1,
                       .delay = luck == 2   ? std::numeric_limits<double>::infinity()
                                : luck == 3 ? 3
                                            : 0,
                       .cutAfter = luck == 4 ? 1000 : -1});
  }

private:
  struct First {
    std::mutex mutex;
    std::string body;
  };
};

class UnluckyPlayer : public Tracked {
public:
  // The first day is in December, in the week before Easter or on Easter Sunday, depending on the seed.
  explicit UnluckyPlayer(int seed)
      : m_firstDay(seed % 3 == 0   ? DateTime(2026, 12, 12, 15, 0, 0)
                   : seed % 3 == 1 ? DateTime(2026, 3, 30, 15, 0, 0)
                                   : DateTime(2026, 4, 5, 15, 0, 0))
  {
    Random::Seed(std::uint64_t(seed));
  }

  void Live(int days)
  {
    for (int day = 0; day < days && !testing::Test::HasFatalFailure(); ++day) {
      SCOPED_TRACE("day " + std::to_string(day + 1));
      LiveDay(m_firstDay.AddDays(day));
    }
  }

private:
  void LiveDay(DateTime date)
  {
    m_isDiskFull = false;
    m_stepsToKill = -1;
    m_isKilled = m_isOver = false;
    Player player({.dataFolder = m_folder->path}, [&] { Prepare(date); });
    ASSERT_TRUE(GoHome(player)) << GetTop();
    CheckWorks();
    m_watch = Watch(this).Start(this);
    for (int i = 0; i < 6; ++i) {
      BadLine::Change(*m_server);
      m_isDiskFull = Random::Range(0, 4) == 0;
      if (m_stepsToKill < 0 && !m_isKilled && Random::Range(0, 15) == 0)
        m_stepsToKill = Random::Range(0, 30);
      const int act = Random::Range(0, int(std::size(acts)));
      SCOPED_TRACE("act " + std::to_string(act));
      (this->*acts[act])(player);
      if (testing::Test::HasFatalFailure())
        return;
      RandomPlayer random(player.App(), {.back = 2, .pause = 2});
      random.Play(Random::Range(0, 200));
      random.LiftAll();
      ASSERT_TRUE(GoHome(player)) << GetTop();
      if (!m_isDiskFull)
        PutPhoneAway(player);
    }
    m_isDiskFull = false;
    PutPhoneAway(player);
    m_watch = {};
    player.Close();
    if (m_left)
      m_folder = std::move(m_left);
  }

  void Prepare(DateTime date)
  {
    HttpClient::SetTransport(".test", std::make_shared<BadLine>(m_server, date.ToUnixSeconds()));
    Clock::SetDeviceTime(date.AddHours(Random::Range(0, 5) == 0 ? Random::Range(-30, 30) : 0).ToUnixSeconds(),
                         0);
    BadLine::Change(*m_server);
    GameResponse::Common::onDataInitFinish.Subscribe(this, &UnluckyPlayer::OnDataRead);
    Files::SetFault([this](Files::Step step, const std::string&) {
      if (m_stepsToKill >= 0 && m_stepsToKill-- == 0) {
        m_isKilled = true;
        m_left = std::make_unique<LastingFolder>(m_folder->path);
      }
      const bool fails = step == Files::Step::Write && m_isDiskFull;
      m_hasFailed = m_hasFailed || (fails && !m_isKilled);
      return fails ? ENOSPC : 0;
    });
  }

  // Returns the states that a restart may load: those since the last complete save. After a failed save, any
  // changes since then may be missing, because later saves can reach the disk before it.
  std::vector<Wealth> ListPossible() const
  {
    std::vector<Wealth> possible(m_lived.begin() + m_stored, m_lived.end());
    if (!m_hasFailed)
      return possible;
    possible.resize(1);
    for (std::size_t i = std::size_t(m_stored) + 1; i < m_lived.size(); ++i) {
      for (std::size_t j = possible.size(); j-- > 0;) {
        Wealth next = possible[j];
        next.Add(m_lived[i - 1], m_lived[i]);
        if (std::ranges::find(possible, next) == possible.end())
          possible.push_back(next);
      }
    }
    return possible;
  }
  // Rewards without their claims, or claims without rewards, would differ from all possible states.
  void OnDataRead()
  {
    const Wealth wealth = Wealth::Now();
    if (!m_lived.empty()) {
      EXPECT_GT(std::ranges::count(ListPossible(), wealth), 0) << testing::PrintToString(wealth);
    }
    m_lived = {wealth};
    m_stored = 0;
    m_hasFailed = false;
  }
  void Note()
  {
    if (m_isOver)
      return;
    m_isOver = m_isKilled;  // the last save can have reached the disk before its state is noted here
    const Wealth wealth = Wealth::Now();
    if (m_lived.empty() || m_lived.back() != wealth)
      m_lived.push_back(wealth);
  }
  static Routine Watch(UnluckyPlayer* self)
  {
    for (;;) {
      self->Note();
      co_yield Frames{1};
    }
  }
  // Pauses the game, which saves everything. All progress up to now must survive, unless a kill was already
  // simulated in this run.
  void PutPhoneAway(Player& player)
  {
    player.App().SetPaused(true);
    player.App().Step();
    player.App().SetPaused(false);
    player.App().Step();
    Files::WaitForAll();
    if (m_left)
      return;
    m_stored = int(m_lived.size()) - 1;
    m_hasFailed = false;
    m_storedWorks = m_works;
  }

  void CheckWorks()
  {
    for (const auto& [name, rooms] : m_storedWorks) {
      const auto painting = FileHelper::LoadPicSaveData(name);
      ASSERT_TRUE(painting) << name;
      EXPECT_GE(int(painting->record.steps.size()), rooms) << name;
      EXPECT_TRUE(DataHelper::IsPictureHasPainted(name)) << name;
    }
    m_works = m_storedWorks;
  }

  // The functions from Paint() to MoveClock() are the player's actions. LiveDay() chooses them at random.

  void Paint(Player& player)
  {
    const auto* const all = NetDataHelper::GetNetPictureList(0);
    std::string name = "cottage";
    for (int i = 0; all && !all->empty() && i < 20; ++i) {
      const std::string& any = (*all)[std::size_t(Random::Range(0, int(all->size())))];
      if (!DataHelper::IsBuiltinPicData(any) && !DataHelper::IsJigsawPic(any) &&
          DataHelper::GetPicUnlokData(any, {}) && !DataHelper::IsPictureHasPainted(any)) {
        name = any;
        break;
      }
    }
    UIBridge::onPictureItemClick.Raise({.picName = name,
                                        .extraData = std::make_shared<NormalPicClickExtraData>(
                                            PicViewType::Gallery, DataHelper::PicTypeInUI::gallery)});
    if (!player.WaitForWindow("Panel_PaintView"))
      return;  // the picture couldn't be loaded
    player.Wait(2);
    // The first back key may only close the message about a full disk.
    for (int i = 0; i < 5 && UIManager::Instance()->IsWindowShown("Panel_NewUserGuide"); ++i)
      player.GoBack();
    if (!UIManager::Instance()->IsWindowShown("Panel_PaintView"))
      return;
    const int colours = Random::Range(1, 3);
    for (int i = 0; i < colours; ++i) {
      player.PaintColour(player.Picture().GetCurrentPaintTextureData()->roomGroups[std::size_t(i)]->groupID);
    }
    if (const int rooms = player.CountPaintedRooms())
      m_works[name] = rooms;
    player.Wait(float(Random::Range(0, 10)));
  }
  void Sign(Player& player)
  {
    player.App().Tap("DailySignBtn");
    player.Wait(1);
    player.App().Tap("SignWindow/btnSign");
    player.Wait(2);
  }
  void FollowLink(Player& player)
  {
    SDKManager::Instance()->onRecieveMsgFromFb.Raise(
        {.EventID = links[Random::Range(0, int(std::size(links)))]});
    player.Wait(3);
    player.App().Tap("GetRewardWindow/btnConfirm");
  }
  void GatherAchievements(Player&)
  {
    AchievementRewardDataProxy& achievements = *AchievementRewardDataProxy::Get();
    for (const AchievementInfo& info : achievements.GetInfoList()) {
      for (int i = 0; i < int(info.rewardInfoList.size()); ++i) {
        if (achievements.GatherReward(info.type, info.picClassId, i))
          return;
      }
    }
  }
  void OpenFeature(Player& player)
  {
    std::vector<std::string> shown;
    const auto add = [&](const auto& places) {
      for (const FeaturePlace& place : places) {
        if (place.CanShow())
          shown.push_back(place.templateName);
      }
    };
    add(Entrances::GetAll());
    add(ListCards::GetAll());
    add(TopBanners::GetAll());
    player.App().Tap(shown.at(std::size_t(Random::Range(0, int(shown.size())))));
    player.Wait(2);
  }
  // Plays the events with many tokens at once, to reach rewards quickly.
  void PlayEvents(Player&)
  {
    CommonActivityDataProxy& activities = *CommonActivityDataProxy::Get();
    for (const CommonActivityType type : {CommonActivityType::dig, CommonActivityType::season_dig}) {
      auto* const game = dynamic_cast<dig::DigGame*>(activities.FindData(type));
      if (!game || !game->isOpen)
        continue;
      game->SetTokens(game->GetSave().token + 40);
      for (int i = 0; i < 100 && !game->IsOver(); ++i) {
        game->UseToken(
            {Random::Range(0, game->GetBoard().size.x), Random::Range(0, game->GetBoard().size.y)});
        Note();
      }
    }
    auto* const eggs = dynamic_cast<EggActivityMemoryData*>(activities.FindData(CommonActivityType::egg));
    if (!eggs || !eggs->isOpen)
      return;
    eggs->save.token += 10;
    eggs->TryToSubmitToken();
    for (const EggUserLevelConfig& level : eggs->GetUserLevels()) {
      eggs->TayToGatherUserReward(level.id);
      Note();
    }
  }
  void MoveClock(Player& player)
  {
    player.App().SetPaused(true);
    Clock::SetDeviceTime(Clock::DeviceTime() + Random::Range(-30, 30) * 3600, 0);
    player.App().SetPaused(false);
    player.Wait(1);
  }
  using Act = void (UnluckyPlayer::*)(Player&);
  static constexpr Act acts[] = {&UnluckyPlayer::Paint,       &UnluckyPlayer::Paint,
                                 &UnluckyPlayer::Sign,        &UnluckyPlayer::FollowLink,
                                 &UnluckyPlayer::OpenFeature, &UnluckyPlayer::OpenFeature,
                                 &UnluckyPlayer::MoveClock,   &UnluckyPlayer::GatherAchievements,
                                 &UnluckyPlayer::PlayEvents};

  static std::string GetTop()
  {
    const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
    std::string text = "it ends in " + (top ? top->GetObject().name : "nothing") + " among";
    for (const BaseWindow* const window : UIManager::Instance()->GetAllShownWindows())
      text += " " + window->GetObject().name;
    return text;
  }

  const DateTime m_firstDay;
  const std::shared_ptr<SampleServer> m_server = MakeQuickServer();
  std::unique_ptr<LastingFolder> m_folder = std::make_unique<LastingFolder>();
  // copy of the data folder at the moment of the simulated kill, null before it
  std::unique_ptr<LastingFolder> m_left;
  std::atomic<int> m_stepsToKill = -1;   // number of disk operations until the simulated kill, -1 for none
  std::atomic<bool> m_isKilled = false;  // whether a kill was simulated in this run
  bool m_isOver = false;                 // whether m_lived has all states up to the simulated kill
  std::atomic<bool> m_isDiskFull = false;
  std::atomic<bool> m_hasFailed = false;  // whether a save has failed since the last complete one
  std::vector<Wealth> m_lived;            // all states since the last load, oldest first
  int m_stored = 0;                       // index in m_lived of the last state that was saved completely
  // Number of painted rooms by picture, now and at the last complete save.
  std::map<std::string, int> m_works, m_storedWorks;
  Routine m_watch;
};

struct RandomFaults : testing::TestWithParam<int> {};

}  // namespace

// Bad connections, full disks and kills must not cost a player paintings or rewards. Ten groups of players
// run in parallel. "./test full" plays 500 players for a week. With the environment variable VESSA_SEED, only
// the player with that seed plays.
TEST_P(RandomFaults, LoseNoPaintingsOrRewards)
{
  const char* const only = std::getenv("VESSA_SEED");
  const bool isFull = only || std::getenv("FULL_TESTS");
  constexpr int groups = 10;
  const int last = only ? std::atoi(only) : isFull ? 500 : groups;
  for (int seed = GetParam(); seed <= last; seed += groups) {
    if (only && seed != last)
      continue;
    SCOPED_TRACE("seed " + std::to_string(seed));
    UnluckyPlayer(seed).Live(isFull ? 7 : 3);
  }
}

INSTANTIATE_TEST_SUITE_P(, RandomFaults, testing::Range(1, 11));
