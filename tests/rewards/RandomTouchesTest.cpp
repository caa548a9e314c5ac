#include <cstdlib>

#include "app/Entrances.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "devtools/DebugOptions.h"
#include "devtools/WindowSamples.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/kit/RandomPlayer.h"
#include "framework/events/Screens.h"
#include "rewards/signin/ChristmasSignDataproxy.h"
#include "rewards/signin/SignIn.h"
#include "sdk/SDKManager.h"
#include "tests/play/GoHome.h"
#include "tests/rewards/RewardRun.h"

using namespace vessa;

namespace {

template <class T, std::size_t count>
const T& Choose(const T (&list)[count])
{
  return list[Random::Range(0, int(count))];
}

const DateTime days[] = {{2024, 12, 2}, {2024, 12, 10}, {2024, 12, 19}, {2024, 12, 24}, {2025, 2, 10},
                         {2025, 2, 13}, {2025, 2, 15},  {2025, 2, 20},  {2025, 3, 1},   {2025, 3, 20}};
const char* const windows[] = {"SignWindow",
                               "SignSelectPictureRewardWindow",
                               "ValentineSignWindow",
                               "ChristmasSignWindow",
                               "Panel_ActivityReward_New",
                               "GetRewardWindow",
                               "GetPictureRewardWindow",
                               "ShowRewardsAfterPaintingWindow"};
const char* const sentLinks[] = {"thanks", "welcome", "first-look", "anniversary", "letter", "riddle"};
const char* const endings[] = {"checkin_test=999", "christmas_checkin=B"};

// Opens reward windows and touches random places, on different dates.
class Visitor {
public:
  explicit Visitor(int seed) : m_player({}, [&] { SetTime(DateTime(2024, 11, 20)); })
  {
    Random::Seed(seed);
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  }

  void Come(DateTime day)
  {
    m_player.App().SetPaused(true);
    SetTime(day);
    m_player.App().SetPaused(false);
    DebugOptions::Do("Switch checkin_test=0;christmas_checkin=A");
    m_player.Wait(1);
    RandomPlayer random(m_player.App(), {.drag = 1, .pinch = 0, .back = 2, .pause = 2, .midnight = 1});
    for (int i = 0; i < 3; ++i) {
      EXPECT_EQ(WindowSamples::Open(Choose(windows)), "");
      if (Random::Range(0, 3) == 0)
        SDKManager::Instance()->onRecieveMsgFromFb.Raise({.EventID = Choose(sentLinks)});
      if (Random::Range(0, 4) == 0)
        DebugOptions::Do(std::string("Switch ") + Choose(endings));
      random.Play(100);
    }
    random.LiftAll();
    DebugOptions::Do("Switch checkin_test=0;christmas_checkin=A");
  }

  Player& GetPlayer() { return m_player; }
  // Checks in for today, if that hasn't been done yet.
  void SignToday()
  {
    if (!DataHelper::GetSignIsShowRedTip())
      return;
    const int before = DataHelper::GetTotalSignCount();
    m_player.Touch("DailySignBtn");
    m_player.Wait(1);
    m_player.Touch("SignWindow/btnSign");
    EXPECT_TRUE(m_player.WaitFor([&] {
      for (const char* const button : {"SignSelectPictureRewardWindow/closeBtn",
                                       "GetPictureRewardWindow/btnConfirm", "GetRewardWindow/btnConfirm"})
        m_player.App().Tap(button);
      return DataHelper::GetTotalSignCount() > before;
    }));
  }

private:
  static void SetTime(DateTime day) { Clock::SetDeviceTime(day.AddHours(15).ToUnixSeconds(), 0); }

  Player m_player;
};

}  // namespace

TEST(RewardWindows, CloseAndShowCorrectCountsAfterRandomTouches)
{
  const int seeds = std::getenv("FULL_TESTS") ? 30 : 2;
  for (int seed = 1; seed <= seeds; ++seed) {
    Visitor visitor(seed);
    for (const DateTime day : days) {
      SCOPED_TRACE("seed " + std::to_string(seed) + ", " + day.ToString("yyyy-MM-dd"));
      visitor.Come(day);
      ASSERT_TRUE(GoHome(visitor.GetPlayer()))
          << "it ends in " << UIManager::Instance()->GetCurrentTopWindow()->GetClass().name;
      EXPECT_TRUE(SeesPopUps(visitor.GetPlayer()));
      ASSERT_TRUE(GoHome(visitor.GetPlayer()));
      for (const Entrance& entrance : Entrances::GetAll())
        EXPECT_EQ(Entrances::Find(entrance.templateName) != nullptr,
                  entrance.CanShow() && std::ranges::count(entrance.tabs, GameMainPanelType::Gallery))
            << entrance.templateName;
      EXPECT_EQ(RewardRun::GetShown(), RewardRun::GetCounts());
      visitor.SignToday();
      ASSERT_TRUE(GoHome(visitor.GetPlayer()));
    }
  }
}
