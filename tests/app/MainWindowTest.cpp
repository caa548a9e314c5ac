/*
 * Runs the main window with recording screens for the Daily and News tabs and checks how it
 * changes between tabs. The fixture stores their templates before it starts the app and shows the
 * window; tests then tap tabs or call the window, step the time, and compare the visible screen
 * and the recorded calls. The offline test builds its own app, and the text test creates the
 * fixture by hand.
 */
#include <gtest/gtest.h>

#include "app/GameMainWindow.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "app/Panel_Loading.h"
#include "app/Panel_LoadingMask.h"
#include "engine/app/Application.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Screens.h"
#include "net/NetFeatureConfig.h"
#include "ui/skins/UISkinManager.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

// A tab's screen for tests. Records which functions were called.
template <GameMainPanelType type>
class StandIn : public Component, public IGameMainPanel {
public:
  // Each tab type has its own string, since every template argument gets its own static. It
  // outlives a test, so the fixture has to clear it.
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
  // The base class is abstract without this; the empty body lets the text test create the fixture
  // as a plain local object.
  void TestBody() override {}

  explicit MainWindowTest(Drawing drawing = Drawing::None, Vec2Int size = {1080, 1920},
                          const std::string& language = "en")
      : app({.drawing = drawing, .size = size})
  {
    Settings::Set("language", language);
    RegisterModules();
    // Replaces the template of the Daily window, so this tab needs no RegisterPanel call, unlike
    // News in Add.
    Templates::Register<DailyStandIn>();
    Templates::SetText("ui/NewDailyWindow", "<object rect='fill'><DailyStandIn/></object>");
    DailyStandIn::heard.clear();
    Add<NewsStandIn>();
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
  // Returns the type of the visible screen. Checks that only one screen is visible, and at its final
  // position.
  GameMainPanelType GetVisible()
  {
    std::vector<SceneObject*> visible;
    for (const auto& screen : app.Find("panels")->GetChildren()) {
      if (screen->IsActive())
        visible.push_back(screen.get());
    }
    // This check does not stop the function; if nothing is visible, at(0) throws and ends the test
    // instead of reading past the vector.
    EXPECT_EQ(visible.size(), 1u);
    EXPECT_EQ(visible.at(0)->GetPosition(), Vec2());
    return visible.at(0)->Get<IGameMainPanel>()->GetGameMainPanelType();
  }

  // Declared before window, so it is built first and destroyed last.
  Application app;
  Ref<GameMainWindow> window;
};

}  // namespace

TEST_F(MainWindowTest, TouchedTabSlidesInItsScreenOrScrollsToTheTop)
{
  EXPECT_EQ(GetVisible(), GameMainPanelType::Gallery);
  EXPECT_TRUE(app.Tap("item_Daily"));
  EXPECT_EQ(DailyStandIn::heard, "show ");
  EXPECT_TRUE(window->IsTweeningPanel());
  EXPECT_TRUE(app.Tap("item_News")) << "too early: nothing happens";
  app.Step(0.4f);
  EXPECT_EQ(GetVisible(), GameMainPanelType::Daily);
  EXPECT_EQ(DailyStandIn::heard, "show shown ");
  EXPECT_TRUE(app.Tap("item_Daily"));
  EXPECT_EQ(DailyStandIn::heard, "show shown top ");
}

TEST_F(MainWindowTest, ShowsTheChosenScreenAfterAnInterruptedSlide)
{
  using Type = GameMainPanelType;
  int ends = 0;
  const auto finish = [&] { ++ends; };
  EXPECT_TRUE(window->ChangeSelectPanel(Type::Daily, finish));
  app.Step();
  // A refused request must not call its callback, or ends would be 2 at the check below.
  EXPECT_FALSE(window->ChangeSelectPanel(Type::News, finish));
  // The third argument forces the change: Daily's slide is ended at once, which calls its callback
  // and OnAfterShow, and only then does Daily begin to hide.
  EXPECT_TRUE(window->ChangeSelectPanel(Type::News, finish, true));
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(DailyStandIn::heard, "show shown hide ");
  app.Step();
  EXPECT_TRUE(window->ShowPanelAtOnce(Type::Gallery));
  EXPECT_EQ(ends, 2);
  EXPECT_EQ(GetVisible(), Type::Gallery);

  EXPECT_TRUE(window->ChangeSelectPanel(Type::News, finish));
  app.Step();
  // Hiding the window in mid-slide must end the slide and call its callback. The page request
  // raised while it is hidden must be ignored, so News is still there on return.
  UIManager::Instance()->HideWindow<GameMainWindow>();
  EXPECT_EQ(ends, 3);
  UIBridge::onRequestPageChange.Raise({Type::Daily});
  app.Step(1);
  UIManager::Instance()->ShowWindow<GameMainWindow>();
  EXPECT_EQ(GetVisible(), Type::News);
  EXPECT_FALSE(window->ChangeSelectPanel(9, finish));
}

TEST_F(MainWindowTest, IgnoresTabTouchesOfASecondFinger)
{
  app.SendTouch(1, TouchPhase::Began, {500, 1500});
  app.Tap("item_Daily");
  app.SendTouch(1, TouchPhase::Ended, {500, 1500});
  // Longer than the 0.4 seconds after which a slide has ended in the first test, so a wrongly
  // accepted tap would show Daily by now.
  app.Step(0.5f);
  EXPECT_EQ(GetVisible(), GameMainPanelType::Gallery);
}

TEST(MainWindow, ShrinksForTheOfflineMessage)
{
  Application app;
  RegisterModules();
  HttpClient::SetOffline(true);
  ASSERT_TRUE(app.Start("Game"));
  GameManager::Instance();
  StepFor(app, 2);
  EXPECT_TRUE(app.Find("topTipsText")->IsActiveInTree());
  const SceneObject& window = GameMainWindow::instance->GetObject();
  EXPECT_FLOAT_EQ(window.GetRect().height, window.GetParent()->GetRect().height - 100);
}

// Texts must be complete and must not overlap. The screenshots are saved for visual checks, as screens.png in
// the folder for temporary files.
TEST(MainWindowTexts, FitOnAllScreens)
{
  PictureSheet sheet(6, 360);
  for (const Vec2Int size : {Vec2Int{1080, 1920}, Vec2Int{1536, 2048}}) {
    for (const std::string language : {"en", "de", "ja"}) {
      for (const bool dark : {false, true}) {
        // The larger screen gets one skin per language: dark for en and ja, light for de. With the
        // six games on the smaller screen that makes nine games of four pictures each.
        if (size.x > 1080 && dark == (language == "de"))
          continue;
        MainWindowTest game(Drawing::Headless, size, language);
        UISkinManager::Instance()->TryChangeSkin(dark);
        const auto add = [&](float time) {
          StepFor(game.app, time);
          sheet.Add(game.app.Screenshot(), language);
          // Faults are added without stopping the test, so one run reports them for all screens.
          for (const std::string& fault : CheckTexts(*UIManager::Instance()->GetRoot()))
            ADD_FAILURE() << language << ": " << fault;
        };
        add(1);
        game.window->OnAndroidBackDown();
        add(1);
        MessageBox::Hide(false);
        // The close button is due after 0.1 seconds, well within the wait of 1, so it belongs in
        // the picture.
        const int mask =
            Panel_LoadingMask::ShowView({.showLoading = true, .showTxt = true, .closeBtnInterval = 0.1f});
        add(1);
        Panel_LoadingMask::HideView(mask);
        // Passed to the window by address; being static, it outlives the game of each round.
        static const FeaturePicInfo story{
            .type = FeatureThemeType::Books,
            .featureStoryDescBrief =
                "A lantern is missing, and the fox has an idea. Paint the harbour at night "
                "to see who is out there with him.",
            .featurePicTile = "The harbour"};
        auto* const loading = UIManager::Instance()->ShowWindow<Panel_Loading>();
        loading->SetFeatureInfo(&story);
        loading->SetSkeletalActive(true);
        loading->SetProgress(60);
        add(7);
      }
    }
  }
  EXPECT_TRUE(sheet.Save(testing::TempDir() + "screens.png"));
}
