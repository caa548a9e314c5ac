/*
 * Checks the ways out of the painting screen: the back button and key, the confirmation window,
 * and the end of a finished picture. Heard turns the events before and after an exit into one
 * string, so a single comparison covers their number, order and reason. Open clears that string,
 * so it holds what happened since the current picture was opened. Some tests first send server
 * switches through Receive, before they open the picture. The last test mixes random actions and
 * exit requests to find bad moments for leaving.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "app/Modules.h"
#include "data/ServerConfig.h"
#include "engine/app/Application.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/kit/StepFor.h"
#include "engine/widgets/Text.h"
#include "framework/events/Finish.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Paint.h"
#include "paint/PaintController.h"
#include "paintview/PaintDragCtrl.h"
#include "paintview/Panel_PaintExitConfirm.h"
#include "paintview/Panel_PaintView.h"
#include "tests/paint/OpenPicture.h"
#include "tools/pictures/TestPicture.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

using State = PaintController::State;
using ExitReason = PaintViewExitArgs::ExitReason;

// Tests leaving the painting screen without the gallery and the finish screen. Records the events that these
// would receive.
struct PaintViewExitTest : testing::Test {
  struct Heard : Tracked {
    void OnBefore(const PaintViewExitArgs& args) { Note("before ", args); }
    void OnAfter(const PaintViewExitArgs& args) { Note("after ", args); }
    void Note(const std::string& event, const PaintViewExitArgs& args)
    {
      // The reason is used as an index, so the order must match the values of ExitReason.
      constexpr const char* reasons[] = {"back, ", "next, ", "finish, "};
      events += event + reasons[int(args.exitReason)];
      name = args.picName;
    }
    std::string events, name;
  };

  PaintViewExitTest()
  {
    RegisterModules();
    EXPECT_TRUE(app.Start("Game"));
    UIBridge::onBeforePaintViewExit.Subscribe(&heard, &Heard::OnBefore);
    UIBridge::onAfterPaintViewExit.Subscribe(&heard, &Heard::OnAfter);
  }
  static PaintController& Controller() { return *PaintController::Instance(); }
  static void Receive(std::map<std::string, std::string> switches)
  {
    // The config object must exist before the event is raised, or nobody would take in the
    // switches.
    ServerConfig::Instance();
    GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({std::move(switches)});
  }
  static bool IsShown() { return UIManager::Instance()->IsWindowShown<Panel_PaintView>(); }

  void Open(const std::string& name)
  {
    // The file is made once and used for every picture. The pictures differ in their names, which
    // keeps their saved progress apart.
    static const std::string file = pictures::MakeTestPicture({.rooms = 9, .colours = 3}).file;
    if (Controller().GetCurrentState() != State::None)  // a finished picture stays open for the finish screen
      Controller().ResetPaint();
    ASSERT_TRUE(OpenPicture(app, file, name));
    UIManager::Instance()->HideAllWindow();
    ASSERT_TRUE(UIManager::Instance()->ShowWindow<Panel_PaintView>());
    // Closing the previous picture may have raised events, and these must not count for the new
    // one.
    heard.events.clear();
  }
  // Open returns while the window is still appearing, so tests can act at that moment. Tests that
  // need a ready screen use this instead.
  void OpenAndWait(const std::string& name)
  {
    Open(name);
    Wait(0.7f);
  }
  void Wait(float seconds) { StepFor(app, seconds); }
  void PaintAll()
  {
    for (const int group : {1, 2, 3})
      Controller().PaintRoomGroup(group, false, {});
  }
  void DoSomething();

  Application app;
  Heard heard;
};

// Starts a random action that can be running when the player leaves.
void PaintViewExitTest::DoSomething()
{
  const int group = Random::Range(1, 4);
  const auto rooms = Controller().GetRemainRoomsInGroup(group);
  switch (Random::Range(0, 7)) {
    case 0:
      return PaintAll();
    case 1:
      Controller().PaintRoomGroup(group, true, {});
      return;
    case 2:
      Controller().PaintBiggestRoom(group, true);
      return;
    case 3:
      // The colour may be finished already by an earlier action, and then there is no room to
      // focus.
      if (!rooms.empty())
        Controller().FocusRoom(*rooms.front(), [](bool) {});
      return;
    case 4:
      return app.Tap({Random::Range(0.0f, 1080.0f), Random::Range(0.0f, 1920.0f)});
    case 5:
      return app.Drag({300, 900}, {700, 1100}, 0.1f);
    // Doing nothing is one of the cases, so leaving an idle screen is tested too.
    default:
      return;
  }
}

}  // namespace

TEST_F(PaintViewExitTest, PictureStaysVisibleUntilTheTransitionStarts)
{
  OpenAndWait("untouched");
  app.SendKey("Escape");
  app.Step();
  EXPECT_TRUE(IsShown());
  // One frame after the key, neither event may have been raised, since the player still sees the
  // picture.
  EXPECT_TRUE(heard.events.empty());
  ASSERT_TRUE(app.StepUntil([] { return !IsShown(); }, 2));
  EXPECT_EQ(heard.events, "before back, after back, ");
  EXPECT_EQ(heard.name, "untouched");
  EXPECT_EQ(Controller().GetCurrentState(), State::None);
}

TEST_F(PaintViewExitTest, IgnoresBackWhileThePictureOpensOrFinishes)
{
  Open("coming");
  app.SendKey("Escape");
  // The key arrives while the window is opening. It must be dropped, not kept for later.
  app.Step(0.1f);
  EXPECT_TRUE(IsShown());
  Wait(0.7f);
  PaintAll();
  app.SendKey("Escape");
  ASSERT_TRUE(app.StepUntil([] { return !IsShown(); }, 3));
  // The string holds no "back", so the key pressed after the last room neither replaced the finish
  // nor added a second exit.
  EXPECT_EQ(heard.events, "before finish, after finish, ");
}

TEST_F(PaintViewExitTest, ConfirmationLeavesOnlyWithItsLeaveButton)
{
  int stays = 0, leaves = 0;
  const auto ask = [&] {
    // The answer true means leaving. Counting both answers shows if one closing of the window
    // answers twice.
    Panel_PaintExitConfirm::ShowView([&](bool answer) { ++(answer ? leaves : stays); });
    Wait(0.5f);
  };
  for (const char* button : {"btn_ok", "close", "bg mask", "back key"}) {
    SCOPED_TRACE(button);
    ask();
    const int before = stays;
    // The name is a const char*, so it is compared as a std::string. Otherwise the pointers would
    // be compared.
    if (button == std::string("bg mask"))
      app.Tap({540, 60});
    else if (button == std::string("back key"))
      app.SendKey("Escape"), Wait(0.1f);
    else
      EXPECT_TRUE(app.Tap("Panel_PaintExitConfirm/" + std::string(button)));
    // Three of the four ways don't press a button that says stay, but each must still give this
    // answer exactly once.
    EXPECT_EQ(stays, before + 1);
    Wait(0.5f);
    EXPECT_FALSE(UIManager::Instance()->IsWindowShown<Panel_PaintExitConfirm>());
  }
  ask();
  EXPECT_TRUE(app.Tap("Panel_PaintExitConfirm/btn_no"));
  EXPECT_EQ(leaves, 1);
}

TEST_F(PaintViewExitTest, ConfirmationSaysWhetherThePaintingIsSaved)
{
  // The text is read after the window has closed, so Find must still return its object.
  const auto read = [&] {
    Panel_PaintExitConfirm::ShowView([](bool) {});
    Wait(0.5f);
    app.SendKey("Escape");
    Wait(0.5f);
    return app.Find("Panel_PaintExitConfirm/description")->Get<Text>()->GetText();
  };
  EXPECT_EQ(read(), "Your painting is saved.\nYou can go on at any time.");
  // From here on, file steps fail as if the disk were full.
  Files::SetFault([](Files::Step, const std::string&) { return ENOSPC; });
  Files::Save("work", "1", Files::Previous::Keep);
  // The save runs in the background. Its failure must be known before the window chooses its text.
  Files::WaitForAll();
  EXPECT_EQ(read(), "It can't be saved right now.\nThe game keeps trying.");
  // The fault is not tied to this test, so it has to be removed for those that follow.
  Files::SetFault({});
}

TEST_F(PaintViewExitTest, AsksForConfirmationIfTheServerSaysSo)
{
  Receive({{"quit_tips_test", "B"}});
  OpenAndWait("asked");
  // The last wait is long enough for the transition, so the same function serves for staying and
  // leaving.
  const auto answer = [&](const char* button) {
    EXPECT_TRUE(app.Tap("topBar/back"));
    Wait(0.5f);
    EXPECT_TRUE(app.Tap(button));
    Wait(1.5f);
  };
  answer("btn_ok");
  EXPECT_TRUE(IsShown());
  answer("btn_no");
  // The first answer must have added nothing to the events.
  EXPECT_EQ(heard.events, "before back, after back, ");
}

TEST_F(PaintViewExitTest, BackButtonHidesWhileZoomedInUntilFiveIdleSeconds)
{
  Receive({{"return_btn_hide_test", "B"}});
  OpenAndWait("close");
  const auto isHidden = [&] { return !app.Find("topBar/back")->IsActive(); };
  const auto zoom = [&](float scale) {
    Controller().GetSide<PaintDragCtrl>()->TweenFocusWithScale({}, scale, nullptr);
    Wait(0.5f);
  };
  // The button hides from a scale of 2, so 1.9 must leave it visible.
  zoom(1.9f);
  EXPECT_FALSE(isHidden());
  zoom(2);
  EXPECT_TRUE(isHidden());
  Wait(4);
  // The tap starts the five seconds again. After the next wait, 8.5 seconds have passed since the
  // zoom but only 4.5 since the tap. One more second makes 5.5, and the button returns.
  app.Tap({540, 960});
  Wait(4.5f);
  EXPECT_TRUE(isHidden());
  Wait(1);
  EXPECT_FALSE(isHidden());
  // At the same scale, a touch hides the button again at once.
  app.Tap({540, 960});
  EXPECT_TRUE(isHidden());
  zoom(1.5f);
  EXPECT_FALSE(isHidden());
}

TEST_F(PaintViewExitTest, FinishedAnimatedPictureStaysUntilNextIsTouched)
{
  OpenAndWait("animated");
  // The events are raised by hand, so no room has to be painted and no animated scene is needed.
  GameResponse::Paint::onPreFinishAllPaint.Raise({.picNameID = "animated", .isUseAPScene = true});
  EXPECT_FALSE(app.Find("bottomPanel")->IsActive());
  GameResponse::Paint::onFinishAllPaint.Raise({.picNameID = "animated", .isUseAPScene = true});
  // The picture must not leave by itself during this time, unlike one without animation.
  Wait(1);
  EXPECT_TRUE(IsShown());
  EXPECT_TRUE(app.Tap("Panel_PaintView/next"));
  EXPECT_EQ(heard.events, "before next, after next, ");
}

// Each attempt to leave either has no effect or closes the picture once. Afterwards, the next picture can be
// painted.
TEST_F(PaintViewExitTest, LeavingAtAnyMomentClosesThePictureOnce)
{
  const SlowWorkers slow;  // background threads are slow, so thumbnails come late or not at all
  const int exits = std::getenv("FULL_TESTS") ? 500 : 40;
  for (int i = 0; i < exits; ++i) {
    SCOPED_TRACE(i);
    // The number of the round is both the seed and the trace, so the actions of a failing round
    // can be repeated.
    Random::Seed(i);
    Open("picture-" + std::to_string(i));
    for (int action = Random::Range(0, 4); action > 0 && IsShown(); --action) {
      DoSomething();
      for (int frame = Random::Range(0, 40); frame > 0; --frame)
        app.Step();
    }
    // The random actions can finish the picture, which then closes without a request. The requests
    // below come too late in that case.
    const bool isLate = !IsShown();
    // Several requests may follow within a few frames, and they must not cause a second exit.
    for (int request = Random::Range(1, 4); request > 0; --request) {
      if (Random::Range(0, 2))
        app.SendKey("Escape");
      else
        app.Tap("topBar/back");
      for (int frame = Random::Range(0, 3); frame > 0; --frame)
        app.Step();
    }
    const bool leaves = app.StepUntil([] { return !IsShown(); }, 2);
    // An exit is either "back" or "finish", with both events once and in order. If the picture
    // stayed open, not even the first event may have been raised.
    if (leaves || isLate)
      EXPECT_TRUE(heard.events == "before back, after back, " ||
                  heard.events == "before finish, after finish, ")
          << heard.events;
    else
      EXPECT_EQ(heard.events, "");
    // A transition that stayed would cover the next picture.
    EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Panel_PaintViewTransition"));

    Wait(0.1f);  // keys are delivered with a delay
    OpenAndWait("next-" + std::to_string(i));
    PaintViewHost::Instance()->GetBlockPanel().SelectItemByGroupId(2, true);
    const Room& room = *Controller().GetRemainRoomsInGroup(2).front();
    app.Tap(Controller().RoomToScreenPos(room));
    // The tap must have painted a room, which shows that no leftover of the exit blocks input.
    EXPECT_TRUE(Controller().IsPaintDirty());
    Controller().ResetPaint();
  }
}
