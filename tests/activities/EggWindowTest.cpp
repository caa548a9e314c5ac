#include <algorithm>
#include <cstdlib>
#include <set>

#include "activities/egg/ShownTotal.h"
#include "engine/base/Random.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/FilmStrip.h"
#include "engine/net/HttpClient.h"
#include "framework/time/TimeManager.h"
#include "tests/activities/ActivitySite.h"
#include "tests/activities/NestPlayer.h"

using namespace vessa;

TEST(ShownTotal, RisesEquallyFastAtAnyFrameRate)
{
  for (const int rate : {10, 60, 120}) {
    SCOPED_TRACE(rate);
    ShownTotal total;
    total.Start(50, {100, 300, 301});
    total.SetGoal(200);
    total.SetGoal(60);  // a lower goal must not reduce the shown total
    int frames = 0, last = 0;
    for (; total.IsMoving(); ++frames) {
      total.Move(1 / float(rate));
      EXPECT_GE(total.Get(), last);
      last = total.Get();
    }
    // half a level takes 0.25 s, the stop at the level 0.5 s, the next half 0.25 s
    EXPECT_NEAR(frames / float(rate), 0.25 + 0.5 + 0.25, 0.11);
    EXPECT_EQ(total.Get(), 200);
    total.SetGoal(5000);
    for (int i = 0; i < 3 * rate; ++i)
      total.Move(1 / float(rate));
    EXPECT_EQ(total.Get(), 5000);
  }
}

// Checks the window in each frame: both progress bars may only rise, and each level of all players is
// celebrated once.
class NestWatcher {
public:
  explicit NestWatcher(NestPlayer& player) : m_player(player) {}

  void Wait(float seconds, int rate)
  {
    for (float time = 0; time < seconds; time += 1 / float(rate)) {
      m_player.App().Step(1 / double(rate));
      Look();
    }
  }

private:
  void Look()
  {
    const std::string name = m_player.GetWindowName();
    if (!UIManager::Instance()->IsWindowShown(name))
      return;
    const SceneObject& window = *m_player.App().Find(name);
    float own = 0;
    for (const EggUserLevelInfoComp* const level : window.GetAllBelow<EggUserLevelInfoComp>())
      own += level->GetObject().Find("rope")->Get<Image>()->GetFill();
    EXPECT_GE(own, m_own - 1e-4f);
    m_own = own;
    const float heap = window.Find("heap")->GetPosition().y;
    EXPECT_GE(heap, m_heap - 1e-3f);
    m_heap = heap;
    const SceneObject& reached = *window.Find("reached");
    const std::string text = reached.IsActive() ? reached.Find("text")->Get<Text>()->GetText() : "";
    if (text != m_text && !text.empty()) {
      EXPECT_TRUE(m_celebrated.insert(text).second) << text << " again";
    }
    m_text = text;
  }

  NestPlayer& m_player;
  float m_own = 0, m_heap = -1000;
  std::string m_text;
  std::set<std::string> m_celebrated;
};

// Both progress bars must end at the saved totals, although eggs are handed in and the total of all players
// jumps while the window closes or a picture opens at random moments.
TEST(EggWindow, ProgressBarsMatchTheSavedTotalsAfterRandomPlay)
{
  for (const int rate : {10, 120}) {
    SCOPED_TRACE(rate);
    const ActivitySite site;
    NestPlayer player({}, {2026, 3, 2, 12, 0, 0}, [&] { site.Connect(); });
    ASSERT_TRUE(player.GoHome());
    ASSERT_NO_FATAL_FAILURE(player.BeginEggs());
    Random::Seed(5);
    NestWatcher watcher(player);
    const int steps = std::getenv("FULL_TESTS") ? 250 : 25;
    const std::string window = player.GetWindowName();
    int world = 0;
    for (int i = 0; i < steps && !testing::Test::HasFailure(); ++i) {
      SCOPED_TRACE(i);
      if (!UIManager::Instance()->IsWindowShown(window)) {
        ASSERT_TRUE(player.GoHome());
        ASSERT_NO_FATAL_FAILURE(player.Open());
      }
      EggActivityMemoryData& eggs = player.Eggs();
      switch (Random::Range(0, 6)) {
        case 0:
          eggs.OnPictureFinished();
          break;
        case 1:
          player.App().Tap(window + "/btn_submit");
          break;
        case 2:
          world += Random::Range(0, 900000);
          site.server->ClearFaults();
          site.server->AddFault(
              {.path = "counter",
               .body = R"({"errorCode": 0, "data": {"success": 1, "cnt": )" + std::to_string(world) + "}}"});
          eggs.save.currentTokenInfo.lastUpdateTimeTick = 0;
          eggs.CheckToRequestCurrentToken();
          break;
        case 3:
          for (const EggGlobalLevelConfig& level : eggs.GetGlobalLevels())
            eggs.TayToGatherGlobalReward(level.id);
          break;
        case 4:
          player.GoBack();
          break;
        default:
          if (Random::Range(0, 4) == 0)
            player.OpenPictureByLink();
          break;
      }
      watcher.Wait(float(Random::Range(0, 90)) / 60, rate);
    }
    ASSERT_TRUE(player.GoHome());
    ASSERT_NO_FATAL_FAILURE(player.Open());
    watcher.Wait(10, rate);
    EXPECT_GT(player.Eggs().save.currentTokenInfo.globalToken, 0);
    player.ExpectTruth();
  }
}

TEST(EggWindow, HandsInEggsOnceAndKeepsThemOffline)
{
  const ActivitySite site;
  NestPlayer player({}, {2026, 3, 2, 12, 0, 0}, [&] { site.Connect(); });
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.BeginEggs());
  player.Open();
  const EggSaveData& save = player.Eggs().save;
  const auto countReports = [&] {
    const auto log = site.server->TakeLog();
    return std::ranges::count_if(log, [](const SampleRequest& request) {
      return request.path.find("counterReport") != std::string::npos;
    });
  };
  const std::string button = player.GetWindowName() + "/btn_submit";

  HttpClient::SetOffline(true);
  player.Touch(button);
  EXPECT_EQ(save.token, 5);
  HttpClient::SetOffline(false);
  player.Wait(1);
  for (int i = 0; i < 3; ++i)  // the second and third touch find no eggs to hand in
    player.App().Tap(button);
  player.Wait(3);
  EXPECT_EQ(save.currentTokenInfo.userToken, 5);
  EXPECT_EQ(countReports(), 1);

  // Eggs that are handed in during the last second of the round must be reported to the server, too.
  player.Eggs().OnPictureFinished();
  player.Eggs().endDt = TimeManager::Instance()->GetTime().AddSeconds(1);
  player.App().Tap(button);
  EXPECT_TRUE(player.WaitFor([&] { return !UIManager::Instance()->IsWindowShown(player.GetWindowName()); }));
  player.Wait(2);
  EXPECT_EQ(countReports(), 1);
  EXPECT_TRUE(player.GoHome());
}

// The handed-in eggs complete two levels of the player and one of all players. Draws a film strip into the
// folder for temporary files (nest-handful.png) for visual checks.
TEST(EggWindow, HandingInEggsMovesBothProgressBars)
{
  NestPlayer player({.drawing = Drawing::Headless, .pixelScale = 0.5f});
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.BeginEggs());
  player.Eggs().save.currentTokenInfo.globalToken = 420000;
  player.Eggs().SetTokenCount(22);
  player.Eggs().endDt = TimeManager::Instance()->GetTime().AddHours(5);
  player.Open();
  player.Wait(4);
  const SceneObject& window = *player.App().Find(player.GetWindowName());
  EXPECT_FALSE(window.Find("lastDay")->IsActive());
  EXPECT_FALSE(window.Find("reached")->IsActive());
  player.App().Tap(player.GetWindowName() + "/btn_submit");
  FilmStrip strip(player.App(), 0.2f, 8, 400);
  strip.Record(3);
  EXPECT_EQ(window.Find("reached/text")->Get<Text>()->GetText(), "Level 1 reached!");
  strip.Record(3.4f);
  player.ExpectTruth();
  EXPECT_EQ(player.Eggs().GetBadge(), -1);
  EXPECT_TRUE(window.Find("lastDay")->IsActive()) << "what isn't collected now is lost";
  EXPECT_TRUE(strip.Save(testing::TempDir() + "nest-handful.png"));
  player.TakePresents();
  EXPECT_FALSE(window.Find("lastDay")->IsActive());
}

TEST(EggWindow, TextsFitOnAllScreens)
{
  const std::pair<Vec2Int, const char*> screens[] = {
      {{1080, 1920}, "en"}, {{1080, 2400}, "de"}, {{1536, 2048}, "ja"}};
  for (const auto& [size, language] : screens) {
    SCOPED_TRACE(language);
    NestPlayer player({.size = size}, {2026, 3, 2, 12, 0, 0}, [=] { Settings::Set("language", language); });
    ASSERT_TRUE(player.GoHome());
    ASSERT_NO_FATAL_FAILURE(player.BeginEggs());
    player.Eggs().save.currentTokenInfo.userToken = player.Eggs().GetUserLevels().front().targetToken;
    player.Eggs().endDt = TimeManager::Instance()->GetTime().AddHours(5);
    ASSERT_NO_FATAL_FAILURE(player.Open());
    player.Wait(2);
    EXPECT_TRUE(player.App().Find(player.GetWindowName() + "/lastDay")->IsActive());
    for (const std::string& fault : CheckTexts(*player.App().Find(player.GetWindowName())))
      ADD_FAILURE() << fault;
    player.Touch(player.GetWindowName() + "/btn_info");
    player.Wait(3);
    for (const std::string& fault : CheckTexts(*player.App().Find("Panel_ActivityInfo")))
      ADD_FAILURE() << fault;
  }
}
