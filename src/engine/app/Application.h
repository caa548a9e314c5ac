#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/input/Touch.h"
#include "engine/pictures/Pixels.h"

namespace engine {

class Display;
class SceneObject;

enum class Drawing : std::int32_t {
  None,      // all hooks run, nothing is drawn
  Headless,  // into a picture in memory, with whatever renderer there is
  Window
};

struct RunOptions {
  Drawing drawing = Drawing::None;
  std::string dataFolder;    // empty: one of its own, which goes with the run
  Vec2Int size{1080, 1920};  // the logical size, fixed for the run; empty: a window chooses it
  float pixelScale = 1;      // headless pictures have size x pixelScale pixels
  std::string title = "Vessa";
};

// One run of the program, from start to quitting. The main loop steps it by the time that has passed, tests
// step it by hand. A process can have many runs, one after the other.
class Application {
public:
  static constexpr float frameLength = 1 / 60.0f;

  explicit Application(const RunOptions& options = {});
  ~Application();
  Application(const Application&) = delete;

  // Loads the first scene. False: the log tells what is missing.
  bool Start(const std::string& scene);
  // Steps in real time until the program quits. Returns the exit code.
  int Run();

  void Step(float seconds = frameLength);
  // False: the condition did not come true in time.
  bool StepUntil(const std::function<bool()>& condition, float seconds = 10);
  // Paused as long as one of them wants it: the window, which is hidden, or the phone, which shows something
  // else.
  enum class PausedBy : std::uint8_t { Window = 1, Phone = 2 };
  void SetPaused(bool paused, PausedBy reason = PausedBy::Window);
  bool IsPaused() const { return m_pauses != 0; }
  // The nearest object of this name; "list/title" looks for a title inside the nearest list.
  SceneObject* Find(std::string_view path) const;

  // As the player's hands would do it, in the next frame. Points are in pixels of the logical size, from the
  // lower left corner.
  void SendTouch(int id, TouchPhase phase, Vec2 position, TouchKind kind = TouchKind::Finger);
  void SendWheel(Vec2 position, Vec2 notches);
  void SendKey(std::string_view key);  // "Escape" is the back key
  void Tap(Vec2 position);             // pressed in one frame, lifted in the next; steps both
  bool Tap(std::string_view path);  // the middle of an object; false: it isn't there or nobody could touch it
  void Drag(Vec2 from, Vec2 to, float seconds = 0.2f, int id = 0);
  void SendFocus(bool focused);
  void RequestQuit();  // as the window's close box; ends a pause, so that the program can finish its work

  bool HasWindow() const;  // false: it can't be opened, or nobody wanted one
  Pixels Screenshot();     // draws the present frame; empty without drawing

  // The running one; null before and after.
  static Application* Current();
  static int GetRunNumber();  // counts the runs of this process
  static const RunOptions& GetOptions();
  static Vec2 GetScreenSize();  // the logical size
  // Ends the main loop after this frame. The engine then waits for files that are still being written.
  static void Quit(int exitCode = 0);
  static bool IsQuitting();

  static Event<> onDeviceFrame;  // in each frame, also in a pause: for what stands for the phone
  static Event<bool> onPause;
  static Event<bool> onFocus;
  static Event<> onQuitRequest;  // without a listener the program quits
  static Event<> onBackKey;
  static Event<> onLowMemory;

private:
  std::unique_ptr<Display> m_display;
  int m_pauses = 0;  // bits of PausedBy
};

}  // namespace engine
