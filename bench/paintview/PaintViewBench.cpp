/*
 * Measures the painting window with a large picture in three ways: a minute of simulated play,
 * rebuilding the numbers, and drawing with and without them. Each benchmark builds its own game
 * through the same constructor, which returns once the picture is open and its window has had a
 * second to settle. Play is judged by the main thread's time, drawing by real time, since the
 * latter includes taking a screenshot.
 */
#include <algorithm>

#include "app/Modules.h"
#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/base/Workers.h"
#include "engine/kit/StepFor.h"
#include "framework/events/Painting.h"
#include "paint/PaintController.h"
#include "paintview/PaintDragCtrl.h"
#include "paintview/Panel_PaintView.h"
#include "tests/paint/OpenPicture.h"
#include "tools/pictures/TestPicture.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

using Seconds = std::chrono::duration<double>;

// A test picture with 3,000 rooms and 300 colours, opened in the painting window.
struct Painting {
  explicit Painting(Drawing drawing = Drawing::None) : app({.drawing = drawing, .pixelScale = 0.5f})
  {
    // Static, so the picture is generated once and shared by all benchmarks here, though each one
    // starts a new game.
    static const std::string file =
        pictures::MakeTestPicture({.rooms = 3000, .colours = 300, .width = 2048, .height = 2048}).file;
    RegisterModules();
    app.Start("Game");
    OpenPicture(app, file, "bench");
    UIManager::Instance()->ShowWindow<Panel_PaintView>();
    StepFor(app, 1);
  }
  PaintController& Controller() { return *PaintController::Instance(); }

  Application app;
};

// Repeats ten seconds of input: chooses a colour, touches two of its rooms, drags the picture and zooms with
// two fingers.
struct Player : Painting {
  // Derives everything from the frame number, at 60 frames a second. Frame 600 is second 0, step 0
  // of the second round and selects group 2; frame 90 is second 1, step 30 and begins a touch that
  // frame 91 ends.
  void SendInput(int frame)
  {
    const int second = frame / 60 % 10, step = frame % 60;
    const float way = float(step);
    if (second == 0 && step == 0)
      PaintViewHost::Instance()->GetBlockPanel().SelectItemByGroupId(frame / 600 + 1, true);
    else if (second < 3 && step % 30 < 2)
      TouchRoom(step % 30 == 0);
    else if (second >= 3 && second < 7)
      Send(1, step, {300 + way * 7, 900 + way * 3});
    else if (second == 9)
      UIBridge::onClickResetEvent.Raise({});
    else if (second >= 7) {
      // Only seconds 7 and 8 get here, because 9 is tested first. Finger 1 moves from x = 500 to
      // 264 in second 7, away from finger 2 at 800, and to 736 in second 8, towards it.
      Send(1, step, {500 - way * (second == 8 ? -4.0f : 4.0f), 900});
      Send(2, step, {800, 900 + way});
    }
  }
  void TouchRoom(bool isDown)
  {
    // Asks again for each touch, since painting shortens the list. Nothing is sent once the group
    // has no rooms left.
    const auto rooms = Controller().GetRemainRoomsInGroup(Controller().GetCurrentSelectedGroupID());
    if (rooms.empty())
      return;
    app.SendTouch(1, isDown ? TouchPhase::Began : TouchPhase::Ended,
                  Controller().RoomToScreenPos(*rooms.front()));
  }
  // A gesture fills exactly one second: it begins at step 0 and ends at step 59. Seconds 3 to 6
  // are therefore four separate drags, each from (300, 900) to (713, 1077).
  void Send(int finger, int step, Vec2 point)
  {
    app.SendTouch(finger,
                  step == 0    ? TouchPhase::Began
                  : step == 59 ? TouchPhase::Ended
                               : TouchPhase::Moved,
                  point);
  }
};

void PaintForAMinute(benchmark::State& state)
{
  Player player;
  int frame = 0;
  double slowest = 0;
  for (auto _ : state) {
    state.PauseTiming();
    player.SendInput(frame++);
    // Starts after the input is sent, so sending it counts neither here nor in the benchmark's own
    // time.
    const double start = ThreadMilliseconds();
    state.ResumeTiming();
    player.app.Step();
    slowest = std::max(slowest, ThreadMilliseconds() - start);
  }
  SetFigure(state, "ms in the slowest frame", slowest, 2);
}
// 3,600 frames are six rounds of input, which select groups 1 to 6.
BENCH(PaintForAMinute, 2ms)->Iterations(3600);

// Prepares the list of groups and areas before the loop, so that only RefreshData is timed.
void MakeNumbers(benchmark::State& state)
{
  Painting painting;
  auto& controller = painting.Controller();
  const PaintTextureData& data = *controller.GetCurrentPaintTextureData();
  std::vector<AreaGroupData> groups;
  for (const RoomGroupPtr& group : data.roomGroups) {
    groups.push_back({.groupID = group->groupID});
    for (const RoomPtr& room : group->rooms) {
      const int x = data.gridData->GetGX(room->centerGrid), y = data.gridData->GetGY(room->centerGrid);
      groups.back().areas.push_back({.roomID = room->roomID,
                                     .gridCount = room->gridCount,
                                     .numPos = controller.GridPosToWorldPos(x, y),
                                     .numSize = float(room->centerGridRadius)});
    }
  }
  for (auto _ : state)
    controller.GetSide<INumberController>()->RefreshData(groups, data);
}
BENCH(MakeNumbers, 2ms);

// Compares drawn frames with and without the numbers.
void DrawNumbers(benchmark::State& state)
{
  Painting painting(Drawing::Headless);
  auto& view = *painting.Controller().GetSide<PaintDragCtrl>();
  view.TweenFocusWithScale({0, 0, 0}, float(state.range(0)), nullptr);
  // Waits for the zoom to end, or the measured frames would show different scales.
  painting.app.StepUntil([&] { return !view.IsInTweening(); });
  auto* const numbers = painting.Controller().GetSide<INumberController>();
  const auto drawFrame = [&] {
    double best = 1;
    for (int i = 0; i < 20; ++i) {
      // Leftover work of other threads would otherwise compete with the frame and lengthen it.
      workers::WaitUntilIdle();
      const auto start = std::chrono::steady_clock::now();
      painting.app.Step();
      painting.app.Screenshot();
      best = std::min(best, Seconds(std::chrono::steady_clock::now() - start).count());
    }
    return best;
  };
  // The loop only steps the game; the figure comes from the frames measured after it.
  for (auto _ : state)
    painting.app.Step();
  // Must come before Hide, as the numbers aren't shown again in this run.
  const double with = drawFrame();
  numbers->Hide();
  SetFigure(state, "times as long as without numbers", with / drawFrame(), 1.8);
}
BENCH(DrawNumbers, 2ms)->Arg(1)->Arg(5);

}  // namespace
