#include <algorithm>

#include "app/GameMainWindow.h"
#include "bench/Bench.h"
#include "bench/StartGame.h"
#include "data/DataHelper.h"
#include "devtools/DebugOptions.h"
#include "devtools/WindowSamples.h"
#include "engine/app/Application.h"
#include "engine/drawing/DrawList.h"
#include "engine/files/LoadTrace.h"
#include "engine/kit/StepFor.h"
#include "engine/scene/Screen.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Screens.h"
#include "pets/PetClothes.h"
#include "sample/OpenAllPackages.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// Starts the game with all events running and shows the gallery.
void StartWithAllEvents(Application& app)
{
  StartGame(app, DateTime(2026, 3, 2, 12, 0, 0));
  OpenAllPackages();
  for (const char* const event : {"Season", "FlipCards", "Easter", "Activity dig", "Activity egg",
                                  "Activity season_dig", "Activity season_flip", "Activity season_roll"})
    DebugOptions::Do(event);
  StepFor(app, 5);
}

// Opens a window and returns the longest frame of the first second in milliseconds, including the call that
// opens the window.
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

// Counts the frames in which the main thread had to wait for a picture.
struct Waits : Tracked {
  Waits() { onFrameWait.Subscribe(this, &Waits::Count); }
  void Count(const std::string&) { ++count; }
  int count = 0;
};

// Opens each window that can be opened directly for the first time, with the data of its sample.
void OpenEachWindow(benchmark::State& state)
{
  for (auto _ : state) {
    Application app;
    StartWithAllEvents(app);
    const Waits waits;
    UIManager& windows = *UIManager::Instance();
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
    SetFigure(state, "frames that waited for a picture", waits.count, 0);
  }
}
BENCH(OpenEachWindow, 10s)->Iterations(1);

// Counts how many frames of each main tab are drawn while there is no input.
void TabsAtRest(benchmark::State& state)
{
  for (auto _ : state) {
    Application app;
    StartWithAllEvents(app);
    DataHelper::PlayerHandle_ClickPetBtn();
    DataHelper::PlayerHandle_ChangePetSystemState(true);
    for (const auto& [tab, name] :
         {std::pair(GameMainPanelType::Daily, "daily"), std::pair(GameMainPanelType::News, "news"),
          std::pair(GameMainPanelType::Mine, "mine"), std::pair(GameMainPanelType::Gallery, "gallery")}) {
      GameMainWindow::instance->ChangeSelectPanel(tab);
      const auto isDisturbed = [] {
        return UIManager::Instance()->GetCurrentTopWindow() != GameMainWindow::instance.Get() ||
               UIManager::Instance()->IsWindowShown("ButtonGuide");
      };
      for (StepFor(app, 12); isDisturbed(); StepFor(app, 12))
        app.SendKey("Escape");
      const int frames = IsBrief() ? 20 : 3600;
      int drawn = 0;
      DrawList last, list;
      for (int frame = 0; frame < frames; ++frame) {
        app.Step();
        list.Clear();
        screen::List(list, {1080, 1920});
        drawn += !(list == last);
        std::swap(list, last);
      }
      SetFigure(state, std::string("of the frames drawn, ") + name, double(drawn) / frames, 0.2);
    }
  }
}
BENCH(TabsAtRest, 60s)->Iterations(1);

}  // namespace
