
/*
 * Bombards the window manager with random requests to show, hide, close, destroy and preload
 * windows, and checks afterwards that windows still open, react and close, and that no objects are
 * left over. Requests come from two sides: the test loop calls Ask between frames, and Restless
 * calls it from its own callbacks through Disturb, while the manager may still be busy with a
 * window. The static flag isRestless switches the second source on for the random phase only.
 * After each seed the flag goes off first, then Settle removes the windows, then objects are
 * counted, and finally ExpectAllAnswer tries each window in turn.
 */
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/kit/Counts.h"
#include "tests/ui/WindowTest.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/Panel_CommonDownPopView.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/Panel_MessageBox.h"
#include "ui/windows/Panel_TopMaskWindow.h"
#include "ui/windows/TopTipWindow.h"

using namespace vessa;

namespace {

// A window that sends random requests to the window manager from within its own callbacks.
class Restless : public BaseWindow, public IWindowAnimation {
public:
  void OnInitProperty(UIWindowProperty& property) override
  {
    property.windowType = UIWindowType::Popup;
    property.bgMaskMode = UIWindowBgMaskMode::Black;
  }
  void OnBeforeShow(UIWindowContextData*) override { Disturb(); }
  void OnShow(UIWindowContextData*) override { Disturb(); }
  void OnAfterShow(UIWindowContextData*) override { Disturb(); }
  void OnBeforeHide(UIWindowContextData*) override { Disturb(); }
  void OnAfterHide(UIWindowContextData*) override { Disturb(); }
  void OnClickButton(SceneObject&) override
  {
    ++clicks;
    // Both branches dismiss the window, and Disturb may then add a request on top while that is
    // under way.
    Random::Range(0, 2) == 0 ? Close() : Hide();
    Disturb();
  }
  void OnClickBgMask() override { Hide(); }
  void OnAndroidBackDown() override { Close(Random::Range(0, 2) == 0); }
  void EnterAnimation(UIWindowContextData*, std::function<void()> onComplete) override
  {
    UITweenHelper::PopupOpen2(GetObject().Find("card"), GetBgMask(), std::move(onComplete));
  }
  void ExitAnimation(UIWindowContextData*, std::function<void()> onComplete) override
  {
    UITweenHelper::PopupClose2(GetObject().Find("card"), GetBgMask(), std::move(onComplete));
  }

  // Static, so it reaches whichever instance of Restless the manager creates, and also outlives
  // them.
  static inline bool isRestless = false;
  static inline int clicks = 0;

private:
  void Disturb();

  REFLECT_FIELDS_FROM(Restless, BaseWindow)
};

const std::vector<std::string> names = {"Panel_CommonDownPopView", "Panel_CommonTipView", "Panel_MessageBox",
                                        "Panel_TopMaskWindow",     "TopTipWindow",        "Restless"};

void Ask()
{
  UIManager* const manager = UIManager::Instance();
  // Half of the picks are fixed to Restless and the others are spread over all six names, so
  // Restless gets 1/2 + 1/12 = 7/12 of the requests.
  const std::string& name =
      Random::Range(0, 2) == 0 ? names.back() : names[Random::Range(0, int(names.size()))];
  const bool animate = Random::Range(0, 3) > 0;
  // Null if the manager has no such window at the moment; only the request to close needs it.
  BaseWindow* const window = manager->GetWindow(name);
  switch (Random::Range(0, 9)) {
    case 0:
      return manager->HideWindow(name, animate);
    case 1:
      return manager->HideWindowAndDestroy(name);
    case 2:
      return manager->DestroyWindow(name);
    case 3:
      return manager->HideAllWindow(animate);
    case 4:
      return window ? window->Close(animate) : void();
    case 5:
      // DestroyAllWindow is kept rare, 1/9 * 1/5 = 1/45 of the requests, since it ends all other
      // activity. The cast to void gives both branches the same type.
      return Random::Range(0, 5) == 0 ? manager->DestroyAllWindow() : void(manager->PreLoadWindow(name));
    default:
      manager->HideWindow("Panel_MessageBox");  // these boxes would cover the window Restless
      manager->HideWindow("Panel_CommonDownPopView");
      // Three of the nine numbers lead here, so showing is the most frequent request. If the name
      // is one of the two boxes above, it is hidden and shown again within one request.
      manager->ShowWindow(name, nullptr, animate);
  }
}

void Restless::Disturb()
{
  // A request can trigger callbacks that come back here. The chance of one in four lets such
  // chains die out.
  if (isRestless && Random::Range(0, 4) == 0)
    Ask();
}

struct WindowRequestsTest : WindowTest {
  WindowRequestsTest()
  {
    RegisterWithButton<Restless>();
    Log::SetOutput(LogLevel::Error);
  }
  // The flag is static and would otherwise stay on for later tests if this one ended early.
  ~WindowRequestsTest() override { Restless::isRestless = false; }

  // Brings the game to a state in which object counts can be compared: running animations get time
  // to end, then all windows go, and a few more frames pass.
  void Settle()
  {
    Wait(5);
    Manager().DestroyAllWindow();
    Wait(0.1f);
  }
  // Checks that a window opens, reacts to a touch and closes again. If `touched` is empty, closes it without
  // a touch.
  void ExpectAnswers(const std::string& name, const std::function<void()>& open, const std::string& touched)
  {
    open();
    Wait(1);
    BaseWindow* const window = Manager().GetWindow(name);
    // On failure this leaves only ExpectAnswers, so the caller goes on with the next window.
    ASSERT_TRUE(window) << name;
    // A window that is shown but still locked after a second counts as stuck.
    EXPECT_TRUE(window->IsShown() && !window->IsLock()) << name;
    EXPECT_TRUE(touched.empty() || app.Tap(name + "/" + touched)) << name << " can't be touched";
    if (touched.empty())
      window->Hide();
    Wait(1);
    EXPECT_FALSE(Manager().IsWindowShown(name)) << name << " stays";
  }
  void ExpectAllAnswer()
  {
    const auto show = [](const std::string& name) {
      // Captures a copy of the name, so the closure doesn't depend on the string passed to `show`.
      return [=] { UIManager::Instance()->ShowWindow(name); };
    };
    ExpectAnswers("Restless", show("Restless"), "button");
    ExpectAnswers(
        "Panel_MessageBox", [] { MessageBox::Show(nullptr, {.content = "?"}); }, "btn2_ok");
    ExpectAnswers(
        "Panel_CommonDownPopView", [] { Panel_CommonDownPopView::ShowView(nullptr, {}); }, "okBtn");
    ExpectAnswers(
        "Panel_CommonTipView", [] { Panel_CommonTipView::ShowView("!"); }, "");
    ExpectAnswers("TopTipWindow", show("TopTipWindow"), "");
    Panel_TopMaskWindow::OpenTopMask(false);
    // No frame passes between these calls, so the mask must appear and disappear at once.
    EXPECT_TRUE(Manager().IsWindowShown<Panel_TopMaskWindow>());
    Panel_TopMaskWindow::CloseTopMask();
    EXPECT_FALSE(Manager().IsWindowShown<Panel_TopMaskWindow>());
  }
};

}  // namespace

TEST_F(WindowRequestsTest, RandomRequestsLeaveNoWindowStuck)
{
  ExpectAllAnswer();  // creates the objects that stay for the whole run, so that they don't count as leaks
  Settle();
  const Counts before = Counts::Now();

  for (int seed = 1; seed <= (std::getenv("FULL_TESTS") ? 100 : 10); ++seed) {
    SCOPED_TRACE(seed);
    // Makes a run repeatable: the requests, taps and keys below all draw from this generator.
    Random::Seed(seed);
    Restless::isRestless = true;
    for (int frame = 0; frame < 600; ++frame) {
      // Of the 23 numbers from -20 to 2 only 1 and 2 cause requests, so most frames have none and
      // animations get time to advance between disturbances.
      for (int requests = Random::Range(-20, 3); requests > 0; --requests)
        Ask();
      // The result is ignored, since the window may be absent or covered at this moment.
      if (Random::Range(0, 5) == 0)
        app.Tap(Random::Range(0, 2) == 0 ? "Restless/button" : "Panel_MessageBox/btn1_ok");
      if (Random::Range(0, 20) == 0)
        app.Tap(Vec2{Random::Range(0.0f, 1080.0f), Random::Range(0.0f, 1920.0f)});
      if (Random::Range(0, 30) == 0)
        app.SendKey("Escape");
      app.Step();
    }
    // Must come before Settle, or the callbacks of closing windows could open new ones while
    // everything is being removed.
    Restless::isRestless = false;
    Settle();
    EXPECT_EQ(before.Differences(Counts::Now()), "");

    ExpectAllAnswer();
    // Later seeds would start from a state that is already broken, so the first failing seed is
    // the last one reported.
    if (HasFailure())
      break;
  }
  // Shows that random taps really reached the button. With ten seeds, ExpectAllAnswer alone adds 1
  // + 10 = 11 clicks, so at least five must come from the random phase.
  EXPECT_GT(Restless::clicks, 15);
}
