/*
 * Checks how the window manager opens, closes, prepares and forgets windows. A test window writes
 * the names of its hooks to a shared list, and its enter and exit animations take a moment, so
 * tests can act in the middle of a transition. The hooks before and during showing run at once,
 * while the one after it waits until the animation has called back. The tests step the app to let
 * transitions finish and then compare the list with the expected order.
 */
#include <gtest/gtest.h>

#include "app/Modules.h"
#include "engine/app/Application.h"
#include "engine/scene/Templates.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

// Shared by all tests, since the manager creates the windows and a test can't hand them a list of
// its own. The fixture empties it before each test.
std::vector<std::string> calls;

class TestWindow : public BaseWindow, public IWindowAnimation {
public:
  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Popup; }
  // Data with this name makes the window hide itself while it is still being opened.
  void OnBeforeShow(UIWindowContextData* data) override
  {
    calls.push_back("before show");
    if (data && data->name == "nothing to show")
      Hide();
  }
  void OnShow(UIWindowContextData*) override { calls.push_back("show"); }
  void OnAfterShow(UIWindowContextData*) override { calls.push_back("after show"); }
  void OnBeforeHide(UIWindowContextData*) override { calls.push_back("before hide"); }
  void OnHide(UIWindowContextData*) override { calls.push_back("hide"); }
  void OnAfterHide(UIWindowContextData*) override { calls.push_back("after hide"); }
  void EnterAnimation(UIWindowContextData*, std::function<void()> onComplete) override { Fade(onComplete); }
  void ExitAnimation(UIWindowContextData*, std::function<void()> onComplete) override { Fade(onComplete); }

private:
  // The manager learns from onComplete that the transition is over, so it has to be called for the
  // window to be unlocked. The 0.3 seconds leave the tests time to step in.
  void Fade(std::function<void()> onComplete) { NewTransition().AppendInterval(0.3f).OnComplete(onComplete); }

  REFLECT_FIELDS_FROM(TestWindow, BaseWindow)
};

// Has no animation and serves as the other window that can open while the test window is being
// prepared.
class OtherWindow : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Normal; }

  REFLECT_FIELDS_FROM(OtherWindow, BaseWindow)
};

struct UIManagerTest : testing::Test {
  // The app is a member and therefore exists before this body runs. A window's template is set
  // before the window is registered.
  UIManagerTest()
  {
    calls.clear();
    RegisterModules();
    Templates::SetText("ui/TestWindow", R"(<object name="TestWindow"><Canvas/><TestWindow/></object>)");
    UIManager::RegisterWindow<TestWindow>();
    Templates::SetText("ui/OtherWindow", R"(<object name="OtherWindow"><Canvas/><OtherWindow/></object>)");
    UIManager::RegisterWindow<OtherWindow>();
  }
  UIManager& Manager() { return *UIManager::Instance(); }

  Application app;
};

const std::vector<std::string> shown = {"before show", "show", "after show"};
const std::vector<std::string> shownAndHidden = {"before show", "show", "after show",
                                                 "before hide", "hide", "after hide"};

}  // namespace

TEST_F(UIManagerTest, RunsTheHooksInOrderAndLocksDuringTransitions)
{
  TestWindow* const window = Manager().ShowWindow<TestWindow>();
  ASSERT_TRUE(window);
  EXPECT_TRUE(window->IsLock());
  EXPECT_TRUE(Manager().IsWindowShown<TestWindow>());
  EXPECT_EQ(Manager().GetCurrentTopWindow(), window);
  window->Hide();  // ignored, since the window is still opening
  // The list holds no hide hooks at this point, which shows that the earlier Hide() was dropped
  // and not kept for later.
  EXPECT_TRUE(app.StepUntil([&] { return !window->IsLock(); }));
  EXPECT_EQ(calls, shown);
  EXPECT_EQ(window->GetMinPanelDepth(), 300);

  window->Hide();
  // The window stops counting as shown as soon as hiding starts, but its object stays active until
  // the exit animation has ended.
  EXPECT_FALSE(Manager().IsWindowShown<TestWindow>());
  EXPECT_TRUE(app.StepUntil([&] { return !window->GetObject().IsActive(); }));
  EXPECT_EQ(calls, shownAndHidden);
}

TEST_F(UIManagerTest, WindowsCanReopenWhileClosing)
{
  for (const bool closes : {false, true}) {
    SCOPED_TRACE(closes);
    TestWindow* window = Manager().ShowWindow<TestWindow>(nullptr, false);
    if (closes)
      window->Close();
    else
      window->Hide();
    app.Step();
    calls.clear();
    // Opening the window again first completes the running exit, so "hide" and "after hide" come
    // before the new opening. "before hide" ran before the list was emptied. The pointer is taken
    // anew because Close(), unlike Hide(), may not keep the old window.
    window = Manager().ShowWindow<TestWindow>();
    EXPECT_EQ(calls, (std::vector<std::string>{"hide", "after hide", "before show", "show"}));
    for (int i = 0; i < 60; ++i)
      app.Step();
    EXPECT_EQ(calls.back(), "after show");
    EXPECT_TRUE(window->IsShown() && !window->IsLock());
    Manager().HideWindow<TestWindow>();
    // The first call starts the exit animation and this one cuts it short.
    Manager().HideWindow<TestWindow>(false);
    EXPECT_FALSE(window->GetObject().IsActive()) << "it goes at once";
  }
}

TEST_F(UIManagerTest, WindowsMayHideThemselvesWhileOpening)
{
  auto data = std::make_shared<UIWindowContextData>("nothing to show");
  // Unlike Hide() during the enter animation, a Hide() from OnBeforeShow isn't lost. The window
  // still goes through the complete opening, and all six hooks run in their usual order.
  TestWindow* const window = Manager().ShowWindow<TestWindow>(data);
  app.StepUntil([&] { return !window->GetObject().IsActive(); }, 1);
  EXPECT_FALSE(Manager().IsWindowShown<TestWindow>());
  EXPECT_EQ(calls, shownAndHidden);
}

TEST_F(UIManagerTest, HidingAllWindowsCancelsRunningTransitions)
{
  TestWindow* const window = Manager().ShowWindow<TestWindow>();
  Manager().HideAllWindow();
  EXPECT_FALSE(window->GetObject().IsActive());
  // Steps on to make sure that the cancelled enter animation doesn't call back late. "after show"
  // is missing from the list for that reason, and the window can still be opened normally
  // afterwards.
  for (int i = 0; i < 60; ++i)
    app.Step();
  EXPECT_FALSE(window->IsShown());
  EXPECT_EQ(calls, (std::vector<std::string>{"before show", "show", "before hide", "hide", "after hide"}));
  Manager().ShowWindow<TestWindow>();
  EXPECT_TRUE(app.StepUntil([&] { return !window->IsLock(); }));
}

TEST_F(UIManagerTest, PreparedWindowsOpenUnlessAnotherOpensFirst)
{
  // The cases build on each other, so their order matters. The second leaves the other window open
  // and the third closes it. What counts is whether another window is open when the prepared one
  // is due, so one that comes and goes in between doesn't prevent it.
  const struct {
    const char* meanwhile;
    std::function<void()> act;
    bool opens;
  } cases[] = {
      {"nothing", [] {}, true},
      {"another one opens", [&] { Manager().ShowWindow<OtherWindow>(); }, false},
      {"that one closes", [&] { Manager().HideWindow<OtherWindow>(); }, true},
      {"another one comes and goes",
       [&] {
         Manager().ShowWindow<OtherWindow>();
         Manager().HideWindow<OtherWindow>();
       },
       true},
  };
  for (const auto& [meanwhile, act, opens] : cases) {
    SCOPED_TRACE(meanwhile);
    Manager().PrepareWindow<TestWindow>([&] { Manager().ShowWindow<TestWindow>(nullptr, false); });
    EXPECT_FALSE(Manager().IsWindowShown<TestWindow>()) << "in a later frame";
    act();
    EXPECT_EQ(app.StepUntil([&] { return Manager().IsWindowShown<TestWindow>(); }, 1), opens);
    // Hides the window at once so that the next case starts without it.
    Manager().HideWindow<TestWindow>(false);
  }
}

TEST_F(UIManagerTest, HiddenWindowsAreDestroyedAfterManyOthersOpened)
{
  // Opens and hides another window the given number of times, then asks the manager to destroy
  // what it no longer needs.
  const auto showOthers = [&](int times) {
    for (int i = 0; i < times; ++i) {
      Manager().ShowWindow("Panel_TopMaskWindow", nullptr, false);
      Manager().HideWindow("Panel_TopMaskWindow", false);
    }
    Manager().DestroyForgottenWindows();
  };
  Manager().ShowWindow<TestWindow>(nullptr, false);
  showOthers(30);
  EXPECT_TRUE(Manager().IsWindowShown<TestWindow>());

  Manager().HideWindow<TestWindow>(false);
  // Ten openings after hiding aren't enough to destroy the window, but twenty are. The thirty
  // openings while it was shown don't count, or it would be gone already here.
  showOthers(10);
  EXPECT_TRUE(Manager().GetWindow<TestWindow>());
  showOthers(10);
  EXPECT_FALSE(Manager().GetWindow<TestWindow>());
}
