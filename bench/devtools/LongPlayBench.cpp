#include <malloc.h>

#include <algorithm>
#include <cmath>

#include "app/GameMainWindow.h"
#include "bench/Bench.h"
#include "bench/StartGame.h"
#include "engine/app/Application.h"
#include "engine/base/Random.h"
#include "engine/kit/Counts.h"
#include "engine/kit/RandomPlayer.h"
#include "engine/kit/StepFor.h"
#include "framework/ScreenOpeners.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

void GoHome(Application& app)
{
  while (UIManager::Instance()->GetCurrentTopWindow() != GameMainWindow::instance.Get()) {
    app.SendKey("Escape");
    StepFor(app, 3);
  }
  app.Tap("GameMainWindow/item_Gallery");
  StepFor(app, 3);
}

// Returns the memory in use in bytes, with the gallery on screen. Opens some pictures first, so that cached
// windows from earlier play are destroyed.
double MeasureMemory(Application& app)
{
  GoHome(app);
  for (int i = 0; i < 6; ++i) {
    ScreenOpeners::StartPicture("cottage", false);
    app.StepUntil([] { return UIManager::Instance()->IsWindowShown("Panel_PaintView"); });
    GoHome(app);
  }
  const struct mallinfo2 heap = mallinfo2();
  return double(heap.uordblks) + double(heap.hblkhd) + double(Counts::Now().textureBytes);
}

// Checks that ten hours of random touches don't use up more and more memory.
void TenHoursOfPlay(benchmark::State& state)
{
  for (auto _ : state) {
    Application app;
    StartGame(app, DateTime(2026, 3, 2, 12, 0, 0));
    Random::Seed(1);
    RandomPlayer player(app);
    // Plays for an hour and returns the lowest of six measurements, since the windows opened last hold memory
    // only for a while.
    const auto playForAnHour = [&] {
      double least = HUGE_VAL;
      for (int i = 0; i < 6; ++i) {
        player.Play(IsBrief() ? 60 : 36'000);
        player.LiftAll();
        least = std::min(least, MeasureMemory(app));
      }
      return least;
    };
    const double first = playForAnHour();
    double last = 0;
    for (int hour = 2; hour <= (IsBrief() ? 2 : 10); ++hour)
      last = playForAnHour();
    SetFigure(state, "times the memory of the first hour", last / first, 1.05);
  }
}
BENCH(TenHoursOfPlay, 300s)->Iterations(1);

}  // namespace
