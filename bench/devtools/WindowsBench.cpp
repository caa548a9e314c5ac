#include <algorithm>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "data/GamePrefs.h"
#include "devtools/DebugOptions.h"
#include "devtools/WindowSamples.h"
#include "engine/Application.h"
#include "engine/Clock.h"
#include "engine/kit/StepFor.h"
#include "framework/ScreenOpeners.h"
#include "sample/OpenAllPackages.h"
#include "ui/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// The longest frame of the first second, with the call that opens it. In milliseconds.
double OpenWindow(Application& app, const std::string& window)
{
  double longest = 0;
  for (int frame = 0; frame < 60; ++frame) {
    const double start = ThreadMilliseconds();
    if (frame == 0)
      WindowSamples::Open(window);
    app.Step();
    longest = std::max(longest, ThreadMilliseconds() - start);
  }
  return longest;
}

// Each window of the game for the first time, as its sample shows it.
void OpenEachWindow(benchmark::State& state)
{
  for (auto _ : state) {
    Application app;
    RegisterModules();
    Clock::SetDeviceTime(DateTime(2026, 3, 2, 12, 0, 0).ToUnixSeconds(), 0);  // events need a date
    app.Start("Game");
    GameManager::Instance();
    UIManager& windows = *UIManager::Instance();
    app.StepUntil([&] { return windows.IsWindowShown("GameMainWindow"); });
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    OpenAllPackages();
    for (const char* const event : {"Season", "FlipCards", "Activity dig", "Activity egg",
                                    "Activity season_dig", "Activity season_flip", "Activity season_roll"})
      DebugOptions::Do(event);  // they have begun before the player looks at them
    StepFor(app, 5);
    for (const bool isOverPicture : {false, true}) {
      if (isOverPicture) {
        ScreenOpeners::StartPicture("cottage", false);
        app.StepUntil([&] { return windows.IsWindowShown("Panel_PaintView"); });
        StepFor(app, 3);
      }
      for (const WindowSample& sample : WindowSamples::GetAll()) {
        if (!sample.comesOnly.empty() || sample.isOverPicture != isOverPicture)
          continue;
        SetFigure(state, "ms, " + sample.window, OpenWindow(app, sample.window), 8);
        windows.HideWindow(sample.window, false);
        StepFor(app, 1);
      }
    }
  }
}
BENCH(OpenEachWindow, 10s)->Iterations(1);

}  // namespace
