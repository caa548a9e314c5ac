#include "engine/app/Application.h"

#include <atomic>
#include <chrono>
#include <thread>
#include <vector>

#include "engine/app/Display.h"
#include "engine/app/FrameLimit.h"
#include "engine/base/Clock.h"
#include "engine/base/Codec.h"
#include "engine/base/Frame.h"
#include "engine/base/Log.h"
#include "engine/base/Memory.h"
#include "engine/base/Pool.h"
#include "engine/base/Workers.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/input/InputQueue.h"
#include "engine/input/PointerEvent.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Templates.h"

namespace engine {

constinit Event<> Application::onDeviceFrame;
constinit Event<bool> Application::onPause;
constinit Event<bool> Application::onFocus;
constinit Event<> Application::onQuitRequest;
constinit Event<> Application::onBackKey;
constinit Event<> Application::onLowMemory;

constinit Event<float> onFramePlayed;

static Application* current = nullptr;
static std::atomic<int> runNumber = 0;
static RunOptions currentOptions;
static bool quitting = false;
static int exitCode = 0;

Application::Application(const RunOptions& options)
{
  current = this;
  ++runNumber;
  currentOptions = options;
  quitting = false;
  exitCode = 0;
  Templates::RegisterEngine();
  Files::DataFolder();  // creates the data folder before other threads use it
  m_display = std::make_unique<Display>(currentOptions);
  Scenes::Root();
}

Application::~Application()
{
  // Destroys the objects first, as their hooks may still use everything that is closed afterwards.
  Scenes::Root().DestroyNow();
  frame::StopOrphanedRoutines();
  frame::FreeObjects();
  frame::EndRun();
  frame::DropPosted();
  ListenerList::ClearAll();
  current = nullptr;
}

Application* Application::Current()
{
  return current;
}

int Application::GetRunNumber()
{
  return runNumber;
}

const RunOptions& Application::GetOptions()
{
  return currentOptions;
}

Vec2 Application::GetScreenSize()
{
  return Vec2(currentOptions.size);
}

bool Application::Start(const std::string& scene)
{
  return Scenes::Load(scene);
}

// Largest step of the game time in one frame, in seconds. After a longer interruption the game continues
// where it was.
static constexpr double longestFrame = 0.1;
static constexpr float pausedFrameLength = 0.1f;

int Application::Run()
{
  const workers::Unawaited played;
  const FreeElsewhere freeElsewhere;
  // Makes OpenSSL's first call in the background, since it takes longer than some frames.
  Pool::Run([] { AesCbc::RandomIv(); });
  Clock::ReadDevice();
  FrameLimit limit;
  while (!IsQuitting()) {
    const auto start = std::chrono::steady_clock::now();
    const double passed = Clock::ReadDevice();
    frame::MoveClock(float(std::max(0.0, passed - longestFrame)), true);
    Step(float(std::min(passed, longestFrame)));
    // The time of a frame includes the wait for vsync, which is subtracted below.
    const std::chrono::duration<float> taken = std::chrono::steady_clock::now() - start;
    onFramePlayed.Raise(taken.count() - m_display->GetWait());
    const bool isHidden = m_pauses & int(PausedBy::Window);
    float delay = (isHidden ? pausedFrameLength : frameLength) - taken.count();
    if (isHidden || !m_display->HasShown())
      limit = {};
    else
      delay = limit.GetDelay(taken.count(), m_display->GetFrameLength());
    std::this_thread::sleep_for(std::chrono::duration<float>(delay));
  }
  return exitCode;
}

void Application::Step(float seconds)
{
  frame::TendMemory();
  m_display->ReadEvents(*this);
  frame::MoveClock(seconds, IsPaused());
  Log::Guard("Error while handling the device's events", [] { onDeviceFrame.Raise(); });
  if (IsPaused()) {
    frame::WaitForWorkers();
    inputqueue::Take();  // drops the input, as nothing reacts to it in a pause
    if (m_pauses == int(PausedBy::Phone)) {
      frame::SolveLayouts();
      m_display->Show();  // draws what the simulated phone shows over the game
    }
    return;
  }
  frame::ReadInput();
  frame::WaitForWorkers();
  frame::CallPosted();
  frame::UpdateComponents();
  frame::StepRoutines();
  frame::StepSequences();
  frame::LateUpdateComponents();
  frame::StartSequences();
  frame::SolveLayouts();
  frame::UploadTextures();
  screen::DrawCameras();
  m_display->Show();
  frame::EndFrameRoutines();
  frame::UpdateSpeaker(seconds);
  frame::DestroyObjects();
  frame::StopOrphanedRoutines();
  frame::FreeObjects();
}

bool Application::StepUntil(const std::function<bool()>& condition, float seconds)
{
  while (!condition()) {
    if (seconds <= 0)
      return false;
    Step();
    // With SlowWorkers, waiting can take very many frames, so each frame counts less. It still counts a
    // little, as some games always have work for the background threads.
    seconds -= workers::AreLate() ? frameLength / 100 : frameLength;
  }
  return true;
}

void Application::SetPaused(bool paused, PausedBy reason)
{
  const bool wasPaused = IsPaused();
  m_pauses = paused ? m_pauses | int(reason) : m_pauses & ~int(reason);
  if (IsPaused() != wasPaused)
    Log::Guard("Error while pausing or resuming the game", [&] { onPause.Raise(paused); });
}

SceneObject* Application::Find(std::string_view path) const
{
  return Scenes::Root().Find(path);
}

void Application::SendTouch(int id, TouchPhase phase, Vec2 position, TouchKind kind)
{
  inputqueue::Add({.touchId = id, .phase = phase, .touchKind = kind, .position = position});
}

void Application::SendWheel(Vec2 position, Vec2 notches)
{
  inputqueue::Add({.kind = inputqueue::Event::Kind::Wheel, .position = position, .notches = notches});
}

// Presses and releases a key. "Ctrl+V" stands for keys that are pressed together.
void Application::SendKey(std::string_view keys)
{
  const std::size_t plus = keys.find('+', 1);
  const std::string_view first = keys.substr(0, plus);
  const std::string key =
      first == "Ctrl" || first == "Shift" ? "Left " + std::string(first) : std::string(first);
  inputqueue::Add({.kind = inputqueue::Event::Kind::KeyDown, .key = key});
  if (plus != keys.npos)
    SendKey(keys.substr(plus + 1));
  inputqueue::Add({.kind = inputqueue::Event::Kind::KeyUp, .key = key});
}

// Returns whether touching "touched" has the same effect as touching "object": it lies inside of the object,
// or the same component handles the click.
static bool IsSameTouch(const SceneObject& touched, const SceneObject& object)
{
  const auto* const answers = touched.GetAbove<TakesPointerClick>();
  const SceneObject* above = &touched;
  while (above && above != &object)
    above = above->GetParent();
  return above || (answers && answers == object.GetAbove<TakesPointerClick>());
}

void Application::Tap(Vec2 position)
{
  SendTouch(0, TouchPhase::Began, position);
  Step();
  SendTouch(0, TouchPhase::Ended, position);
  Step();
}

bool Application::Tap(std::string_view path)
{
  const SceneObject* const object = Find(path);
  const Canvas* const canvas = object ? object->GetAbove<Canvas>() : nullptr;
  if (!canvas || !object->IsActiveInTree())
    return false;
  const Vec2 middle = canvas->WorldToScreen(object->GetToWorld() * Vec3(object->GetRect().Center()));
  const Vec2 screen = GetScreenSize();
  const SceneObject* const touched = Input::FindTouched(middle);
  if (!touched || !IsSameTouch(*touched, *object) || !Rect{0, 0, screen.x, screen.y}.Contains(middle))
    return false;
  Tap(middle);
  return true;
}

void Application::Drag(Vec2 from, Vec2 to, float seconds, int id)
{
  SendTouch(id, TouchPhase::Began, from);
  Step();
  for (float time = frameLength; time < seconds; time += frameLength) {
    SendTouch(id, TouchPhase::Moved, Lerp(from, to, time / seconds));
    Step();
  }
  SendTouch(id, TouchPhase::Moved, to);
  Step();
  SendTouch(id, TouchPhase::Ended, to);
  Step();
}

void Application::SendFocus(bool focused)
{
  Log::Guard("Error after the window has gained or lost the focus", [&] { onFocus.Raise(focused); });
}

void Application::RequestQuit()
{
  SetPaused(false, PausedBy::Phone);
  SetPaused(false, PausedBy::Window);
  if (onQuitRequest.CountListeners() == 0)
    Quit();
  Log::Guard("Error while handling a request to quit", [] { onQuitRequest.Raise(); });
}

bool Application::HasWindow() const
{
  return m_display->HasWindow();
}

Pixels Application::Screenshot()
{
  frame::SolveLayouts();
  const Vec2 size = GetScreenSize() * currentOptions.pixelScale;
  return m_display->TakePicture({int(size.x), int(size.y)});
}

void Application::Quit(int code)
{
  quitting = true;
  exitCode = code;
}

bool Application::IsQuitting()
{
  return quitting;
}

}  // namespace engine
