#include <gtest/gtest.h>

#include <cstdlib>

#include "app/GameMainWindow.h"
#include "app/Modules.h"
#include "engine/Application.h"
#include "engine/kit/PictureSheet.h"
#include "framework/events/UIBridge.h"
#include "ui/UIManager.h"
#include "ui/UISkinManager.h"

using namespace vessa;

namespace {

// A screen that notes its hooks.
template <GameMainPanelType type>
class StandIn : public Component, public IGameMainPanel {
public:
  static inline std::string heard;

  GameMainPanelType GetGameMainPanelType() const override { return type; }
  void SetToTop() override { heard += "top "; }
  void OnBeforeShow() override { heard += "show "; }
  void OnAfterShow() override { heard += "shown "; }
  void OnBeforeHide() override { heard += "hide "; }
  void OnAfterHide() override { heard += "hidden "; }
};
class DailyStandIn : public StandIn<GameMainPanelType::Daily> {
  REFLECT_FIELDS(DailyStandIn)
};
class NewsStandIn : public StandIn<GameMainPanelType::News> {
  REFLECT_FIELDS(NewsStandIn)
};

struct MainWindowTest : testing::Test {
  explicit MainWindowTest(Drawing drawing = Drawing::None) : app({.drawing = drawing})
  {
    RegisterModules();
    Add<NewsStandIn>();
    Add<DailyStandIn>();
    EXPECT_TRUE(app.Start("Game"));
    window = UIManager::Instance()->ShowWindow<GameMainWindow>();
    app.Step();
  }
  template <class T>
  void Add()
  {
    const std::string name(T::className);
    Templates::SetText("ui/" + name, "<object name='" + name + "' rect='fill'><" + name + "/></object>");
    GameMainWindow::RegisterPanel<T>();
    T::heard.clear();
  }
  // The only screen that shows, in its place.
  GameMainPanelType GetVisible()
  {
    std::vector<SceneObject*> visible;
    for (const auto& screen : app.Find("panels")->GetChildren()) {
      if (screen->IsActive())
        visible.push_back(screen.get());
    }
    EXPECT_EQ(visible.size(), 1u);
    EXPECT_EQ(visible.at(0)->GetPosition(), Vec2());
    return visible.at(0)->Get<IGameMainPanel>()->GetGameMainPanelType();
  }

  Application app;
  Ref<GameMainWindow> window;
};

struct DrawnMainWindowTest : MainWindowTest {
  DrawnMainWindowTest() : MainWindowTest(Drawing::Headless) {}
};

}  // namespace

TEST_F(MainWindowTest, ATabSlidesItsScreenIn)
{
  EXPECT_EQ(GetVisible(), GameMainPanelType::Gallery);
  EXPECT_TRUE(app.Tap("item_1"));
  EXPECT_EQ(DailyStandIn::heard, "show ");
  EXPECT_TRUE(window->IsTweeningPanel());
  EXPECT_TRUE(app.Tap("item_2")) << "too early: nothing happens";
  app.Step(0.4f);
  EXPECT_EQ(GetVisible(), GameMainPanelType::Daily);
  EXPECT_EQ(DailyStandIn::heard, "show shown ");
  EXPECT_TRUE(app.Tap("item_1"));
  EXPECT_EQ(DailyStandIn::heard, "show shown top ");
}

TEST_F(MainWindowTest, WhateverEndsASlideLeavesTheChosenScreen)
{
  using Type = GameMainPanelType;
  int ends = 0;
  const auto finish = [&] { ++ends; };
  EXPECT_TRUE(window->ChangeSelectPanel(Type::Daily, finish));
  app.Step();
  EXPECT_FALSE(window->ChangeSelectPanel(Type::News, finish));
  EXPECT_TRUE(window->ChangeSelectPanel(Type::News, finish, true));
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(DailyStandIn::heard, "show shown hide ");
  app.Step();
  EXPECT_TRUE(window->ChangeSelectPanel(Type::Gallery, nullptr, false, false));
  EXPECT_EQ(ends, 2);
  EXPECT_EQ(GetVisible(), Type::Gallery);

  EXPECT_TRUE(window->ChangeSelectPanel(Type::News, finish));
  app.Step();
  UIManager::Instance()->HideWindow<GameMainWindow>();
  EXPECT_EQ(ends, 3);
  UIBridge::onRequestPageChange.Raise({Type::Daily});
  app.Step(1);
  UIManager::Instance()->ShowWindow<GameMainWindow>();
  EXPECT_EQ(GetVisible(), Type::News);
  EXPECT_FALSE(window->ChangeSelectPanel(9, finish));
}

TEST_F(MainWindowTest, TwoFingersChangeNoTab)
{
  app.SendTouch(1, TouchPhase::Began, {500, 1500});
  app.Tap("item_1");
  app.SendTouch(1, TouchPhase::Ended, {500, 1500});
  app.Step(0.5f);
  EXPECT_EQ(GetVisible(), GameMainPanelType::Gallery);
}

// To look at: VESSA_SHEETS names a folder.
TEST_F(DrawnMainWindowTest, TabsInLightAndDark)
{
  const char* const folder = std::getenv("VESSA_SHEETS");
  if (!folder)
    GTEST_SKIP();
  PictureSheet sheet(4, 540);
  UISkinManager::Instance();
  for (const bool dark : {false, true}) {
    UISkinManager::Instance()->TryChangeSkin(dark);
    app.Step(1);
    sheet.Add(app.Screenshot(), dark ? "dark" : "light");
    app.Tap(dark ? "item_0" : "item_1");
    app.Step(0.1f);
    sheet.Add(app.Screenshot(), "sliding");
    app.Step(1);
  }
  EXPECT_TRUE(sheet.Save(std::string(folder) + "/main.png"));
}
