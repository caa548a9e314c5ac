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
  None,      // the game runs as usual, but nothing is drawn
  Headless,  // draws into memory; needs no display
  Window
};

// Options of an Application. By default nothing is drawn and no saved file is kept, which suits tests.
struct RunOptions {
  Drawing drawing = Drawing::None;
  // Folder for saved files; empty: a temporary folder, which is deleted at the end of the run.
  std::string dataFolder;
  Vec2Int size{1080, 1920};  // logical size in pixels, fixed for the run; 0 x 0: chosen when the window opens
  float pixelScale = 1;      // screenshots have size x pixelScale pixels
  std::string title = "Vessa";
};

// One run of the program, from its start until it quits. Run() advances it in real time, tests advance it
// with Step(). A process can have several runs, one after the other.
class Application {
public:
  static constexpr float frameLength = 1 / 60.0f;

  explicit Application(const RunOptions& options = {});
  ~Application();
  Application(const Application&) = delete;

  // Loads the first scene. Returns false and logs the reason if that fails.
  bool Start(const std::string& scene);
  // Runs frames in real time until the program quits. Returns the exit code.
  int Run();

  void Step(float seconds = frameLength);
  // Runs frames until the condition is true. Returns false if that takes more game time than "seconds".
  bool StepUntil(const std::function<bool()>& condition, float seconds = 10);
  // Reasons for a pause: the window is hidden, or the simulated phone shows something over the game. The
  // pause lasts until no reason is left.
  enum class PausedBy : std::uint8_t { Window = 1, Phone = 2 };
  void SetPaused(bool paused, PausedBy reason = PausedBy::Window);
  bool IsPaused() const { return m_pauses != 0; }
  // Returns the object of this name that is nearest to the root of the scene tree, or null. "list/title"
  // finds the title inside the nearest list.
  SceneObject* Find(std::string_view path) const;

  // The functions up to RequestQuit() simulate input. Touches, keys and the wheel have their effect in the
  // next frame. Positions are in pixels of the logical size, from the lower left corner.
  void SendTouch(int id, TouchPhase phase, Vec2 position, TouchKind kind = TouchKind::Finger);
  void SendWheel(Vec2 position, Vec2 notches);
  void SendKey(std::string_view key);  // key: such as "A" or "Ctrl+V"; "Escape" is the back key
  // Runs two frames: a finger touches the screen in the first and lifts in the second.
  void Tap(Vec2 position);
  // Touches the middle of an object; returns false if it doesn't exist or can't be touched.
  bool Tap(std::string_view path);
  void Drag(Vec2 from, Vec2 to, float seconds = 0.2f, int id = 0);
  void SendFocus(bool focused);
  // Does the same as the close button of the window. Ends a pause, so that the program can finish its work.
  void RequestQuit();

  bool HasWindow() const;  // returns false if no window was requested or the window couldn't be opened
  Pixels Screenshot();  // draws the present frame; returns an empty picture if nothing is drawn in this run

  // Returns the current run, or null if there is none.
  static Application* Current();
  static int GetRunNumber();  // number of the current run in this process, from 1
  static const RunOptions& GetOptions();
  static Vec2 GetScreenSize();  // returns the logical size in pixels
  // Ends Run() after this frame. The engine then waits until all files are written.
  static void Quit(int exitCode = 0);
  static bool IsQuitting();

  static Event<> onDeviceFrame;  // raised in each frame, also in a pause
  static Event<bool> onPause;
  static Event<bool> onFocus;
  // Raised when the user closes the window or the system ends the program. Without a listener, the program
  // quits at once.
  static Event<> onQuitRequest;
  static Event<> onBackKey;
  static Event<> onLowMemory;

private:
  std::unique_ptr<Display> m_display;
  int m_pauses = 0;  // reasons for the present pause, as bits of PausedBy; 0: not paused
};

}  // namespace engine
