/*
 * Opens a generated picture of one colour in the painting window, paints that colour's group in a
 * single call and steps the game until the bucket effect stops playing. The figure is the longest
 * time that the main thread spends on one frame, against a budget of 8 ms.
 */
#include <algorithm>

#include "app/Modules.h"
#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/kit/StepFor.h"
#include "paint/PaintController.h"
#include "paintview/PaintBucketEffectController.h"
#include "paintview/Panel_PaintView.h"
#include "tests/paint/OpenPicture.h"
#include "tools/pictures/TestPicture.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// Paints all rooms of one colour at once and measures until the last one has its colour.
void FlyIn(benchmark::State& state)
{
  const std::string file =
      pictures::MakeTestPicture(
          {.rooms = int(state.range(0)) + 1, .colours = 1, .width = 2048, .height = 2048})
          .file;
  Application app;
  RegisterModules();
  app.Start("Game");
  OpenPicture(app, file, "bench");
  UIManager::Instance()->ShowWindow<Panel_PaintView>();
  StepFor(app, 1);
  PaintController& controller = *PaintController::Instance();
  const auto& effect = *controller.GetSide<PaintBucketEffectController>();
  double slowest = 0;
  for (auto _ : state) {
    double start = ThreadMilliseconds();
    // The clock already runs here, so the first frame includes the cost of starting the effect for
    // all rooms.
    controller.PaintRoomGroup(1, true, {0, -6});
    do {
      app.Step();
      slowest = std::max(slowest, ThreadMilliseconds() - start);
      // Restarts the clock after the comparison, so each later frame is measured alone.
      start = ThreadMilliseconds();
    } while (effect.IsPlaying());
  }
  SetFigure(state, "ms in the slowest frame", slowest, 8);
}
BENCH(FlyIn, 2s)->Arg(200)->Arg(3000)->Iterations(1);

}  // namespace
