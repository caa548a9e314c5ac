#include <algorithm>

#include "app/GameMainWindow.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/base/Workers.h"
#include "engine/kit/StepFor.h"
#include "framework/events/Screens.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// A running game that shows its main window.
struct MainWindow {
  MainWindow()
  {
    RegisterModules();
    app.Start("Game");
    GameManager::Instance();
    app.StepUntil([] { return UIManager::Instance()->IsWindowShown<GameMainWindow>(); });
    Pass(2);
  }
  void Pass(float seconds) { StepFor(app, seconds); }

  Application app;
};

// Returns from a picture to the main window: shows the window with its content and steps one frame.
void ShowTheMainWindowAgain(benchmark::State& state)
{
  MainWindow main;
  UIManager& windows = *UIManager::Instance();
  for (auto _ : state) {
    state.PauseTiming();
    windows.HideWindow<GameMainWindow>(false);
    main.Pass(0.1f);
    state.ResumeTiming();
    windows.ShowWindow<GameMainWindow>();
    main.app.Step();
  }
}
BENCH(ShowTheMainWindowAgain, 8ms);

// Measures the longest frame while the main window slides from one tab to the next.
void SlideToATab(benchmark::State& state)
{
  MainWindow main;
  GameMainWindow& window = *GameMainWindow::instance;
  double longest = 0;
  for (auto _ : state) {
    for (const GameMainPanelType tab : {GameMainPanelType::Mine, GameMainPanelType::Gallery}) {
      const auto measure = [&](auto function) {
        const auto start = std::chrono::steady_clock::now();
        function();
        const std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
        longest = std::max(longest, passed.count());
      };
      measure([&] {
        window.ChangeSelectPanel(tab);
        main.app.Step();
      });
      while (window.IsTweeningPanel())
        measure([&] { main.app.Step(); });
    }
  }
  SetFigure(state, "ms of the longest frame", longest, 8);
}
BENCH(SlideToATab, 40ms);

}  // namespace
