#include <cstdlib>
#include <ctime>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "data/GamePrefs.h"
#include "engine/base/Clock.h"
#include "engine/kit/StepFor.h"
#include "engine/kit/VirtualScreen.h"
#include "framework/ScreenOpeners.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// Returns the processor time of all threads of this process in seconds, including the software renderer.
double ProcessorTime()
{
  timespec time;
  clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

// Lets the game run without input, measures the processor time and quits.
class RestWatcher : public Tracked {
public:
  RestWatcher() { Application::onDeviceFrame.Subscribe(this, &RestWatcher::OnFrame); }
  double GetShareOfACore() const { return (m_end - m_start) / seconds; }

private:
  // Seconds to wait before measuring, and to measure. The wait skips the animation that reminds a new player
  // to pick a colour.
  const double settling = IsBrief() ? 0.1 : 12, seconds = IsBrief() ? 0.1 : 4;

  void OnFrame()
  {
    if (m_firstFrame == 0)
      m_firstFrame = Clock::RealTime();
    const double passed = Clock::RealTime() - m_firstFrame;
    if (m_start == 0)
      UIManager::Instance()->HideWindow("SignWindow");  // opens by itself and shows a moving hand
    if (m_start == 0 && passed > settling)
      m_start = ProcessorTime();
    if (passed > settling + seconds) {
      m_end = ProcessorTime();
      Application::Quit();
    }
  }

  double m_firstFrame = 0, m_start = 0, m_end = 0;
};

void Measure(benchmark::State& state, double budget, const std::function<void(Application&)>& prepare)
{
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  const VirtualScreen screen;
  for (auto _ : state) {
    Application app({.drawing = Drawing::Window});
    RegisterModules();
    app.Start("Game");
    GameManager::Instance();
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    app.StepUntil([] { return UIManager::Instance()->IsWindowShown("GameMainWindow"); });
    // Marks this guide as seen, since its animated hand would keep moving until the player scrolls the
    // gallery.
    ButtonGuide::MarkSeen("Guide_GalleryDragDownCtrl_key");
    prepare(app);
    const RestWatcher watcher;
    app.Run();
    SetFigure(state, "of a core", watcher.GetShareOfACore(), budget);
  }
}

void GalleryAtRest(benchmark::State& state)
{
  Measure(state, 0.1, [](Application&) {});
}
BENCH(GalleryAtRest, 60s)->Iterations(1);

// Measures a gallery class of animated pictures after each has played its short animation once.
void LivingPicturesAtRest(benchmark::State& state)
{
  Measure(state, 0.1, [](Application& app) {
    constexpr int animated = 24;
    StepFor(app, 2);
    ScreenOpeners::ChangeGalleryClass(animated, false);
    StepFor(app, IsBrief() ? 0.1f : 40);
  });
}
BENCH(LivingPicturesAtRest, 60s)->Iterations(1);

void PictureAtRest(benchmark::State& state)
{
  Measure(state, 0.1, [](Application& app) {
    ScreenOpeners::StartPicture("cottage", false);
    app.StepUntil([] { return UIManager::Instance()->IsWindowShown("Panel_PaintView"); });
  });
}
BENCH(PictureAtRest, 60s)->Iterations(1);

void MinimisedWindow(benchmark::State& state)
{
  Measure(state, 0.01, [](Application& app) { app.SetPaused(true); });
}
BENCH(MinimisedWindow, 60s)->Iterations(1);

}  // namespace
