/*
 * Plays the game by script and reports how long its frames take in each part of the play. The
 * script consists of routines that send touches and keys, then yield until a time has passed, a
 * window is there or a nested routine has ended, while Application::Run keeps the frames going.
 * The script names the current part to a Watcher, which collects the frame times under that name.
 * The game runs twice on one data folder, first for a bare start and then for a whole evening.
 */
#include <algorithm>
#include <cstdlib>

#include "app/GameHelper.h"
#include "app/GameMainWindow.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "bench/FrameProfile.h"
#include "bench/StartGame.h"
#include "data/GamePrefs.h"
#include "devtools/DebugOptions.h"
#include "devtools/WindowSamples.h"
#include "engine/app/Application.h"
#include "engine/app/Display.h"
#include "engine/base/Clock.h"
#include "engine/files/LoadTrace.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/VirtualScreen.h"
#include "framework/ScreenOpeners.h"
#include "paint/PaintController.h"
#include "paintview/BlockPanel.h"
#include "paintview/PaintViewHost.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// Records how long each frame takes, separately for each part of a played evening. Also records the processor
// time of the main thread, which tells more on a busy machine: it leaves out other programs and threads, but
// includes copying the picture to the screen.
class Watcher : public Tracked {
public:
  Watcher(benchmark::State& state, FrameProfile& profile) : m_state(state), m_profile(profile)
  {
    onFramePlayed.Subscribe(this, &Watcher::OnFrame);
    onFrameWait.Subscribe(this, &Watcher::OnWait);
    // Adds nothing, but makes the figure appear even if no frame ever waits.
    CountWaits(0);
  }
  // Reports the part that has ended and starts the next one. Frames aren't reported while the name is empty.
  void Begin(const std::string& part)
  {
    // A part is reported only when the next one begins, so the last part needs a closing call with
    // an empty name.
    if (!m_part.empty()) {
      Tell(m_part + ", ms", m_times);
      Tell(m_part + ", processor ms", m_processorTimes);
    }
    m_times.clear();
    m_processorTimes.clear();
    m_part = part;
  }

private:
  void Tell(const std::string& name, std::vector<double>& times)
  {
    if (times.empty())
      return;
    // Sorts in place, which is fine because Begin clears the times afterwards. Of 300 frames,
    // index 297 is reported, with two longer ones above it; up to 100 frames, both figures are the
    // same frame.
    std::ranges::sort(times);
    SetFigure(m_state, name + ", 99 of 100 frames", times[times.size() * 99 / 100], 8);
    SetFigure(m_state, name + ", longest frame", times.back(), 25);
  }

  void CountWaits(int more)
  {
    const char* const name = "frames that waited for a picture";
    // The total is kept in the benchmark's counters and not in the Watcher, so it adds up over
    // both runs of the game, each of which has its own Watcher. A counter that doesn't exist yet
    // reads as 0.
    SetFigure(m_state, name, m_state.counters[name] + more, 0);
  }
  void OnWait(const std::string&) { CountWaits(1); }

  void OnFrame(float seconds)
  {
    const double time = double(seconds) * 1000, now = ThreadMilliseconds();
    // Taken before the early return below, so that the second frame is measured from the first and
    // not from 0. It also has to run during unnamed parts, or the next named frame would include
    // their time.
    const double processorTime = now - std::exchange(m_lastFrame, now);
    if (!std::exchange(m_hasBegun, true))
      return;  // the first frame includes the start of the game
    m_times.push_back(time);
    m_processorTimes.push_back(processorTime);
    m_profile.EndFrame(m_part, time, processorTime);
  }

  benchmark::State& m_state;
  FrameProfile& m_profile;
  bool m_hasBegun = false;
  double m_lastFrame = 0;
  std::string m_part;
  std::vector<double> m_times, m_processorTimes;
};

double Length(double seconds)
{
  // Brief runs shorten the waits that pass through here, but not the fixed pauses between touches
  // and keys.
  return IsBrief() ? 0.2 : seconds;
}

Routine WaitForWindow(const char* window)
{
  const double latest = Clock::RealTime() + 20;
  // The references stay valid because the parameter and the local live in the routine's own frame
  // while it waits. The text behind window belongs to the caller and must outlast the wait.
  co_yield Until{[&window, &latest] { return IsThere(window) || Clock::RealTime() > latest; }};
  // The wait also ends after 20 seconds, so the window is checked again. The exception is meant
  // for Play, which turns it into the benchmark's error message.
  if (!IsThere(window))
    throw std::runtime_error(std::string(window) + " doesn't open");
}

Routine Drag(Application* app, Vec2 from, Vec2 to, int frames)
{
  app->SendTouch(0, TouchPhase::Began, from);
  // Spreads the way evenly over the frames, and the last move lands exactly on the end point. From
  // 600 to 1300 in 6 frames, each move is about 117 long. With equal points and one frame, this is
  // a tap.
  for (int i = 1; i <= frames; ++i) {
    co_yield Frames{1};
    app->SendTouch(0, TouchPhase::Moved, Lerp(from, to, float(i) / float(frames)));
  }
  app->SendTouch(0, TouchPhase::Ended, to);
}

Routine FlingThroughTheGallery(Application* app)
{
  const double end = Clock::RealTime() + Length(60);
  for (int i = 0; Clock::RealTime() < end; ++i) {
    // Of 12 flings, eight drag one way and four drag back, so the gallery is covered further and
    // further while some of it is seen again. Every third fling is followed by a longer pause, in
    // which the list can settle.
    const bool isUp = i % 12 < 8;
    const Routine fling = Drag(app, {540, isUp ? 600.0f : 1300.0f}, {540, isUp ? 1300.0f : 600.0f}, 6);
    co_yield fling;
    co_yield Seconds{i % 3 == 0 ? 1.5 : 0.3};
  }
}

// Paints room after room. The game saves after each room.
Routine Paint(Application* app)
{
  PaintController& painting = *PaintController::Instance();
  const double end = Clock::RealTime() + Length(30);
  for (const RoomGroupPtr& group : painting.GetCurrentPaintTextureData()->roomGroups) {
    PaintViewHost::Instance()->GetBlockPanel().SelectItemByGroupId(group->groupID, true);
    co_yield Seconds{0.5};
    for (const Room* const room : painting.GetRemainRoomsInGroup(group->groupID)) {
      // Running out of time leaves the picture partly painted; PlayAnEvening has the rest filled
      // in afterwards.
      if (Clock::RealTime() > end)
        co_return;
      // Worked out just before each touch, so that it fits the view as it is then.
      const Vec2 place = painting.RoomToScreenPos(*room);
      const Routine touch = Drag(app, place, place, 1);
      co_yield touch;
      co_yield Seconds{0.15};
    }
  }
}

Routine GoHome(Application* app)
{
  // Each key press gets 0.7 seconds to take effect before the top window is looked at again. A
  // shorter pause could send a second Escape to a window that is still closing.
  while (UIManager::Instance()->GetCurrentTopWindow() != GameMainWindow::instance.Get()) {
    app->SendKey("Escape");
    co_yield Seconds{0.7};
  }
  co_yield Seconds{Length(2)};
}

Routine OpenEvents(Application* app, Watcher* watcher)
{
  for (const WindowSample& sample : WindowSamples::GetAll()) {
    const bool isEvent = sample.window == "SeasonMainWindow" || sample.window.starts_with("Panel_Actvity") ||
                         sample.window.starts_with("Panel_ActivityMainView");
    if (!isEvent)
      continue;
    // Leaves the preparation out of the figures: fetching the event and going home aren't part of
    // opening its window.
    watcher->Begin("");
    DebugOptions::Do(sample.event.option);
    co_yield Seconds{5};  // gives the event's package time to arrive
    const Routine home = GoHome(app);
    co_yield home;
    // Begins before the window is opened, so that the frame which does the opening counts too.
    watcher->Begin("opening " + sample.window);
    WindowSamples::Open(sample.window);
    const Routine opened = WaitForWindow(sample.window.c_str());
    co_yield opened;
    co_yield Seconds{Length(2)};
    watcher->Begin("");
    const Routine back = GoHome(app);
    co_yield back;
    // A brief run is content with the first event.
    if (IsBrief())
      co_return;
  }
}

// Waits for the gallery and for the windows that open by themselves in the first seconds.
Routine ArriveInTheGallery()
{
  const Routine started = WaitForWindow("GameMainWindow");
  co_yield started;
  co_yield Seconds{Length(8)};
}

Routine StartOnce(Application*, Watcher* watcher)
{
  watcher->Begin("first start");
  const Routine arrival = ArriveInTheGallery();
  co_yield arrival;
}

Routine PlayAnEvening(Application* app, Watcher* watcher)
{
  watcher->Begin("later start");
  const Routine arrival = ArriveInTheGallery();
  co_yield arrival;
  // Keeps the guides for new players from getting in the way of the scripted touches.
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  ButtonGuide::MarkSeen("Guide_GalleryDragDownCtrl_key");
  watcher->Begin("");
  const Routine ready = GoHome(app);
  co_yield ready;

  watcher->Begin("gallery");
  const Routine flings = FlingThroughTheGallery(app);
  co_yield flings;

  watcher->Begin("opening a picture");
  ScreenOpeners::StartPicture("cottage", false);
  const Routine opened = WaitForWindow("Panel_PaintView");
  co_yield opened;
  co_yield Seconds{Length(2)};

  watcher->Begin("painting");
  const Routine painted = Paint(app);
  co_yield painted;

  watcher->Begin("finishing");
  // Completes whatever Paint left undone, since the finish window is awaited next.
  GameHelper::AutoPaintAll();
  const Routine finished = WaitForWindow("Panel_PaintFinish");
  co_yield finished;
  co_yield Seconds{Length(6)};

  watcher->Begin("the way home");
  const Routine home = GoHome(app);
  co_yield home;
  const Routine events = OpenEvents(app, watcher);
  co_yield events;
}

using Parts = Routine (*)(Application* app, Watcher* watcher);

// Plays the parts and then quits the game. An error ends the run early; the figures measured so far are kept.
Routine Play(Application* app, Watcher* watcher, Parts play, std::string* mistake)
{
  try {
    const Routine parts = play(app, watcher);
    co_yield parts;
  } catch (const std::exception& error) {
    *mistake = error.what();
  }
  // Reached after an error too, so the part that was interrupted still reports its frames. Quit
  // then lets Run return in PlayedInRealTime.
  watcher->Begin("");
  Application::Quit();
}

// Plays the game in real time, in a window and with all threads running freely, as players do.
void PlayedInRealTime(benchmark::State& state)
{
  // Has to be set before the Application exists. SDL's dummy driver needs no sound device.
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  const VirtualScreen screen;
  for (auto _ : state) {
    // Shared by both runs below, so that the second start finds what the first one saved. Each
    // iteration begins with a new folder.
    const LastingFolder folder;
    FrameProfile profile;
    for (const Parts parts : {&StartOnce, &PlayAnEvening}) {
      Application app({.drawing = Drawing::Window, .dataFolder = folder.path, .size = {1536, 2048}});
      RegisterModules();
      // Created before the start, so that it sees the frames from the first one on, and destroyed
      // before the app.
      Watcher watcher(state, profile);
      app.Start("Splash");
      std::string mistake;
      // Kept in a variable until Run returns, as are the watcher and the message that the routine
      // points to.
      const Routine play = Play(&app, &watcher, parts, &mistake).Start();
      app.Run();
      if (!mistake.empty())
        return state.SkipWithError(mistake.c_str());
    }
  }
}
BENCH(PlayedInRealTime, 300s)->Iterations(1);

}  // namespace
