#include <algorithm>

#include "app/Modules.h"
#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/base/Workers.h"
#include "engine/drawing/Resources.h"
#include "paint/APAnimationController.h"
#include "paint/PaintController.h"
#include "tests/paint/OpenPicture.h"

using namespace vessa;
using namespace bench;

namespace {

std::string ReadServed(const std::string& name)
{
  return Resources::ReadBytes("sample/files/vessa/1.0/pictures/" + name).value_or("");
}

struct Frame {
  // Shortest of many frames in milliseconds: only the main thread's part, and the whole frame with its
  // drawing.
  double thread = 1e9, whole = 1e9;
};

Frame MeasureFrames(Application& app)
{
  Frame best;
  for (int i = 0; i < 60; ++i) {
    workers::WaitUntilIdle();
    const auto start = std::chrono::steady_clock::now();
    const double threadStart = ThreadMilliseconds();
    app.Step();
    best.thread = std::min(best.thread, ThreadMilliseconds() - threadStart);
    app.Screenshot();
    const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
    best.whole = std::min(best.whole, time.count());
  }
  return best;
}

// A finished picture whose animated scene isn't loaded yet.
struct FinishedPicture {
  explicit FinishedPicture(Drawing drawing) : app({.drawing = drawing})
  {
    RegisterModules();
    app.Start("Game");
    OpenPicture(app, ReadServed(name + ".npic"), name);
    PaintController& controller = *PaintController::Instance();
    for (const RoomGroupPtr& group : controller.GetCurrentPaintTextureData()->roomGroups)
      controller.PaintRoomGroup(group->groupID, false, {});
    app.StepUntil([&] { return controller.GetCurrentState() == PaintController::State::Finished; });
    app.StepUntil([] { return false; }, 1);
    controller.Show();
  }
  // Loads the animated scene and returns the longest frame of the main thread meanwhile, in milliseconds.
  double Join()
  {
    APAnimationController& scene = *APAnimationController::Instance();
    scene.LoadAPScene(
        PaintController::Instance()->ShareCurrentPaintTextureData(), [](int) { return true; },
        Bundle::Read(*AssetbundleDataParser::DecodeBundleBytes(ReadServed(name + ".aba"))));
    double slowest = 0;
    for (int framesAfter = 0; framesAfter < 3; framesAfter += scene.HasScene()) {
      const double start = ThreadMilliseconds();
      app.Step();
      slowest = std::max(slowest, ThreadMilliseconds() - start);
    }
    return slowest;
  }

  const std::string name = "whale-and-lighthouse";
  Application app;
};

// Compares a frame of the picture while it stands still with one while all of it moves.
void LivingPicture(benchmark::State& state)
{
  FinishedPicture picture(Drawing::Headless);
  const Frame still = MeasureFrames(picture.app);
  for (auto _ : state)
    picture.Join();
  const Frame living = MeasureFrames(picture.app);
  SetFigure(state, "ms more in a frame", living.thread - still.thread, 0.5);
  SetFigure(state, "times as long with its drawing", living.whole / still.whole, 2);
}
BENCH(LivingPicture, 2s)->Iterations(1);

// Measures the longest frame while the scene is loaded. Drawing is off, since software rendering uploads
// textures more slowly than graphics cards.
void SceneJoins(benchmark::State& state)
{
  FinishedPicture picture(Drawing::None);
  for (auto _ : state)
    SetFigure(state, "ms in the slowest frame", picture.Join(), 4);
}
BENCH(SceneJoins, 2s)->Iterations(1);

}  // namespace
