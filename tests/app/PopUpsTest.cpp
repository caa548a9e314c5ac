#include <gtest/gtest.h>

#include "app/CheckToShowPopWindowCtrl.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "app/Panel_Comment.h"
#include "app/Panel_VersionUpdate.h"
#include "app/PopUITaskMananger.h"
#include "data/GamePrefs.h"
#include "engine/app/Application.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "engine/kit/StepFor.h"
#include "framework/ScreenOpeners.h"
#include "ui/skins/UISkinManager.h"
#include "ui/windows/AfterQuiet.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

struct PopUps : testing::Test {
  PopUps()
  {
    RegisterModules();
    EXPECT_TRUE(app.Start("Game"));
    UIManager::Instance();
  }
  PopUITaskMananger& Queues() { return *PopUITaskMananger::Instance(); }
  void Add(const std::string& name, PopWindowScene scene = PopWindowScene::Main)
  {
    Queues().AddAction(scene, [this, name](std::function<void()> done) {
      order += name;
      done();
    });
  }
  void AddWindow(const std::string& name, PopWindowScene scene = PopWindowScene::Main)
  {
    Queues().AddWindow(
        scene, name, [] { return true; }, [=] { return UIManager::Instance()->ShowWindow(name); },
        PopUpKind::Earned);
  }
  void PassFrames(int count)
  {
    for (int i = 0; i < count; ++i)
      app.Step();
  }

  Application app;
  std::string order;
};

}  // namespace

TEST_F(PopUps, AppearByPriorityWhenNotPaused)
{
  const std::pair<const char*, const char*> requests[] = {{"A", "Panel_Comment"},
                                                          {"B", "InnerLink"},
                                                          {"C", "Panel_VersionUpdate"},
                                                          {"D", "PetClothingWindow"},
                                                          {"E", "InnerLink"}};
  for (const auto& [name, window] : requests) {
    Queues().AddWindow(
        PopWindowScene::Main, window, [] { return true; },
        [this, name]() -> BaseWindow* {
          order += name;
          return nullptr;
        },
        PopUpKind::Earned);
  }
  PassFrames(5);
  EXPECT_EQ(order, "");
  CheckToShowPopWindowCtrl& rules = *CheckToShowPopWindowCtrl::Instance();
  {
    const PopUpPause flight;
    rules.TryToPause(true);
    rules.SetMainActive(true);
    rules.TryToPause(false);
    PassFrames(5);
    EXPECT_EQ(order, "") << "one pause is left";
  }
  app.StepUntil([&] { return order.size() == 5; });
  EXPECT_EQ(order, "DBEAC");
}

TEST_F(PopUps, AppearOneAfterTheOther)
{
  const std::string first = "Panel_Comment", second = "Panel_VersionUpdate";
  Queues().SetActive(PopWindowScene::Main, true);
  AddWindow(first);
  AddWindow(second);
  AddWindow(second);
  Queues().RemoveWindow(PopWindowScene::Main, second);
  EXPECT_TRUE(Queues().IsExistWindow(PopWindowScene::Main, second));
  PassFrames(60);
  const UIManager& windows = *UIManager::Instance();
  EXPECT_TRUE(windows.IsWindowShown(first));
  Queues().SetActive(PopWindowScene::Main, false);
  UIManager::Instance()->HideWindow(first);
  PassFrames(60);
  EXPECT_FALSE(windows.IsWindowShown(second));
  Queues().SetActive(PopWindowScene::Main, true);
  PassFrames(60);
  EXPECT_TRUE(windows.IsWindowShown(second));
  UIManager::Instance()->DestroyWindow(second);
  Add("next");
  PassFrames(5);
  EXPECT_EQ(order, "next");
}

TEST_F(PopUps, ReportTheFirstAndLastActiveScreen)
{
  PopWindowScene scene{};
  Queues().SetActive(PopWindowScene::Main, true);
  Queues().SetActive(PopWindowScene::Paint, true);
  EXPECT_EQ(Queues().GetActiveScene(), PopWindowScene::Paint);
  EXPECT_TRUE(Queues().GetActiveScene(scene));
  EXPECT_EQ(scene, PopWindowScene::Main);
  Queues().SetActive(PopWindowScene::Main, false);
  Queues().SetActive(PopWindowScene::Paint, false);
  Queues().SetActive(PopWindowScene::Finish, true);
  EXPECT_EQ(Queues().GetActiveScene(), PopWindowScene::Finish);
  EXPECT_FALSE(Queues().GetActiveScene(scene));
  EXPECT_EQ(scene, PopWindowScene::Main);
}

TEST_F(PopUps, ContinueAfterOneFails)
{
  const std::string window = "Panel_Comment";
  for (const auto scene :
       {PopWindowScene::Main, PopWindowScene::Paint, PopWindowScene::Finish, PopWindowScene::Feature}) {
    order.clear();
    Queues().SetActive(scene, true);
    const auto isDue = [] { return true; };
    const auto fail = []() -> BaseWindow* { throw std::runtime_error("its window"); };
    Queues().AddWindow(scene, window, isDue, fail, PopUpKind::Earned);
    AddWindow(window, scene);
    Queues().AddAction(scene, [](std::function<void()>) { throw std::runtime_error("its action"); });
    Queues().AddAction(scene, [](std::function<void()>) { /* never calls back */ });
    std::function<void()> kept;
    Queues().AddAction(scene, [&](std::function<void()> done) { kept = std::move(done); });
    Add("next", scene);
    ASSERT_TRUE(app.StepUntil([&] { return UIManager::Instance()->IsWindowShown(window); }));
    UIManager::Instance()->DestroyWindow(window);
    ASSERT_TRUE(app.StepUntil([&] { return bool(kept); }));
    PassFrames(5);
    EXPECT_EQ(order, "") << "somebody can still answer";
    kept = nullptr;
    PassFrames(5);
    EXPECT_EQ(order, "next");
  }
}

TEST_F(PopUps, AreSkippedIfNoLongerDue)
{
  const std::string window = "Panel_Comment";
  bool isDue = true;
  int asked = 0, used = 0;
  const PopUITaskMananger::Rule rule{
      .window = window, .isDue = [&] { return ++asked, isDue; }, .useUp = [&] { ++used; }};
  const auto queue = [&] { return PopUITaskMananger::Instance()->QueueWhenDue(rule); };
  EXPECT_TRUE(queue());
  EXPECT_FALSE(queue()) << "it waits already";
  asked = 0;
  isDue = false;
  Queues().SetActive(PopWindowScene::Main, true);
  PassFrames(60);
  EXPECT_EQ(asked, 1);
  EXPECT_EQ(used, 0) << "it is no longer due";
  EXPECT_FALSE(queue());
  isDue = true;
  EXPECT_TRUE(queue());
  EXPECT_TRUE(app.StepUntil([&] { return UIManager::Instance()->IsWindowShown(window); }));
  EXPECT_EQ(used, 1);
  EXPECT_FALSE(PopUITaskMananger::Instance()->QueueWhenDue(
      {.window = "Panel_VersionUpdate", .isDue = []() -> bool { throw std::runtime_error("its rule"); }}));
}

TEST_F(PopUps, ReplaceAnOutdatedRequest)
{
  int today = 1, shown = 0;
  const auto queue = [&](int day) {
    return PopUITaskMananger::Instance()->QueueWhenDue({.window = "Panel_Comment",
                                                        .isDue = [&today, day] { return today == day; },
                                                        .useUp = [&shown, day] { shown = day; }});
  };
  EXPECT_TRUE(queue(1));
  today = 2;
  EXPECT_TRUE(queue(2));
  Queues().SetActive(PopWindowScene::Main, true);
  EXPECT_TRUE(app.StepUntil([&] { return shown == 2; }));
}

TEST_F(PopUps, ShowOneUnrequestedWindowPerVisit)
{
  const auto returnHome = [&] {
    Queues().SetActive(PopWindowScene::Main, false);
    Queues().SetActive(PopWindowScene::Main, true);
  };
  UIManager& windows = *UIManager::Instance();
  const std::string names[] = {"Panel_Comment", "Panel_VersionUpdate"};
  for (const std::string& name : names)
    EXPECT_TRUE(PopUITaskMananger::Instance()->QueueWhenDue({.window = name, .isDue = [] { return true; }}));
  for (const std::string& name : names) {
    returnHome();
    EXPECT_TRUE(app.StepUntil([&] { return windows.IsWindowShown(name); })) << name;
    StepFor(app, 1);
    windows.HideWindow(name);
    StepFor(app, 1);
    EXPECT_FALSE(windows.GetCurrentTopWindow());
    Add("asked ");
    StepFor(app, 1);
  }
  EXPECT_EQ(order, "asked asked ") << "that needn't wait";

  // An automatic pop-up also waits until the player closes a window that he has opened.
  windows.ShowWindow("Panel_NotificationSettingTip");
  returnHome();
  PopUITaskMananger::Instance()->QueueWhenDue({.window = names[0], .isDue = [] { return true; }});
  StepFor(app, 1);
  EXPECT_FALSE(windows.IsWindowShown(names[0]));
  windows.HideWindow("Panel_NotificationSettingTip");
  EXPECT_TRUE(app.StepUntil([&] { return windows.IsWindowShown(names[0]); }));
}

TEST_F(PopUps, DelayUnrequestedWindowsDuringTouches)
{
  const std::string unasked = "Panel_Comment", asked = "Panel_VersionUpdate";
  const UIManager& windows = *UIManager::Instance();
  Queues().SetActive(PopWindowScene::Main, true);
  EXPECT_TRUE(PopUITaskMananger::Instance()->QueueWhenDue({.window = unasked, .isDue = [] { return true; }}));
  for (int i = 0; i < 3; ++i) {
    app.Drag({540, 300}, {140, 300}, 0.8f);
    StepFor(app, 0.6f);
  }
  EXPECT_FALSE(windows.IsWindowShown(unasked));
  Queues().AddWindow(
      PopWindowScene::Main, asked, [] { return true; },
      [&] { return UIManager::Instance()->ShowWindow(asked); }, PopUpKind::Answer);
  EXPECT_TRUE(app.StepUntil([&] { return windows.IsWindowShown(asked); }, 0.3f));
  StepFor(app, 1);
  UIManager::Instance()->HideWindow(asked);
  Queues().SetActive(PopWindowScene::Main, false);
  Queues().SetActive(PopWindowScene::Main, true);
  EXPECT_TRUE(app.StepUntil([&] { return windows.IsWindowShown(unasked); }, 3));
}

TEST_F(PopUps, AreNotDelayedByTouchesOnThePreviousScreen)
{
  app.Drag({540, 300}, {140, 300}, 0.1f);
  EXPECT_TRUE(IsHandBusy());
  const std::string next = "Panel_VersionUpdate";
  UIManager::Instance()->ShowWindow(next);
  EXPECT_TRUE(app.StepUntil([&] { return UIManager::Instance()->IsWindowShown(next); }, 0.5f));
  EXPECT_FALSE(IsHandBusy());
}

TEST_F(PopUps, WaitForAWindowThatIsLoading)
{
  Queues().SetActive(PopWindowScene::Main, true);
  AddWindow("Panel_Comment");
  UIManager& windows = *UIManager::Instance();
  std::string shown;
  windows.PrepareWindow("Panel_VersionUpdate",
                        [&] {
                          EXPECT_FALSE(windows.IsWindowShown("Panel_Comment"));
                          shown = "it";
                        },
                        {"ui/GameMainWindow"});
  EXPECT_TRUE(app.StepUntil([&] { return windows.IsWindowShown("Panel_Comment"); }));
  EXPECT_EQ(shown, "it");
}

// While a picture is opened, shown and closed, pop-ups are requested in every frame without the main window.
// All must appear in front of the main window.
TEST(PopUpsDuringPainting, WaitForTheMainWindow)
{
  Application app;
  RegisterModules();
  ASSERT_TRUE(app.Start("Game"));
  GameManager::Instance();
  UIManager& windows = *UIManager::Instance();
  const auto isMainShown = [&] { return windows.IsWindowShown("GameMainWindow"); };
  ASSERT_TRUE(app.StepUntil(isMainShown));
  PopUITaskMananger& queues = *PopUITaskMananger::Instance();
  int answered = 0, asked = 0, lastPriority = 100;
  const auto ask = [&] {
    const int priority = asked++ % 3;
    const char* const names[] = {"Panel_VersionUpdate", "ShowRewardsAfterPaintingWindow", "InnerLink"};
    queues.AddWindow(
        PopWindowScene::Main, names[priority], [] { return true; },
        [&, priority]() -> BaseWindow* {
          ++answered;
          EXPECT_LE(priority, std::exchange(lastPriority, priority));
          EXPECT_TRUE(isMainShown());
          for (const char* other : {"Panel_PaintView", "Panel_PaintViewTransition", "Panel_VersionUpdate"})
            EXPECT_FALSE(windows.IsWindowShown(other)) << other;
          return windows.ShowWindow<Panel_VersionUpdate>(nullptr, false);
        },
        PopUpKind::Earned);
  };
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  ScreenOpeners::StartPicture("cottage", false);
  const auto askUntil = [&](const std::function<bool()>& condition) {
    return app.StepUntil([&] {
      if (!isMainShown())
        ask();
      return condition();
    });
  };
  EXPECT_TRUE(askUntil([&] { return windows.IsWindowShown("Panel_PaintView"); }));
  EXPECT_TRUE(askUntil([&, frames = 0]() mutable { return ++frames == 60; }));
  app.SendKey("Escape");
  EXPECT_TRUE(askUntil(isMainShown));
  EXPECT_GT(asked, 60);
  EXPECT_TRUE(app.StepUntil(
      [&] {
        windows.HideWindow<Panel_VersionUpdate>(false);
        return answered == asked;
      },
      asked));
}

TEST_F(PopUps, ContinueWhenATransitionWindowIsDestroyed)
{
  Queues().SetActive(PopWindowScene::Main, true);
  UIManager::Instance()->ShowWindow("Panel_PaintViewTransition");
  Add("next");
  PassFrames(30);
  EXPECT_EQ(order, "");
  UIManager::Instance()->DestroyWindow("Panel_PaintViewTransition");
  PassFrames(5);
  EXPECT_EQ(order, "next");
}

// Texts must be complete and must not overlap. The screenshots are saved for visual checks, as dialogs.png in
// the folder for temporary files.
TEST(PopUpTexts, FitOnAllScreens)
{
  PictureSheet sheet(6, 360);
  for (const Vec2Int size : {Vec2Int{1080, 1920}, Vec2Int{1536, 2048}}) {
    for (const std::string language : {"en", "de", "ja"}) {
      for (const bool dark : {false, true}) {
        if (size.x > 1080 && language != "de")
          continue;
        Application app({.drawing = Drawing::Headless, .size = size});
        Settings::Set("language", language);
        RegisterModules();
        ASSERT_TRUE(app.Start("Game"));
        UISkinManager::Instance()->TryChangeSkin(dark);
        for (const char* window : {"Panel_Comment", "Panel_VersionUpdate", "Panel_NotificationSettingTip"}) {
          UIManager::Instance()->ShowWindow(window);
          StepFor(app, 0.5f);
          if (dark && window == std::string("Panel_Comment"))
            app.Tap("star4");
          StepFor(app, 0.5f);
          sheet.Add(app.Screenshot(), language);
          for (const std::string& fault : CheckTexts(*UIManager::Instance()->GetRoot()))
            ADD_FAILURE() << language << ": " << fault;
          UIManager::Instance()->HideWindow(window, false);
        }
      }
    }
  }
  EXPECT_TRUE(sheet.Save(testing::TempDir() + "dialogs.png"));
}
