#pragma once

#include <memory>

#include "engine/app/Application.h"
#include "engine/app/Window.h"
#include "engine/drawing/Renderer.h"

namespace engine {

// Raised after each frame of Application::Run, with the seconds that the frame took. The wait for vsync isn't
// included.
extern constinit Event<float> onFramePlayed;

// Shows the frames of a run in a window, in memory, or not at all. Application owns it.
class Display {
public:
  explicit Display(RunOptions& options);  // sets options.size if that is 0 x 0 and a window is requested
  ~Display();
  Display(const Display&) = delete;

  bool HasWindow() const { return m_window != nullptr; }
  // Draws the present frame into the window, if there is one and the frame differs from the last one.
  void Show();
  bool HasShown() const { return m_hasShown; }  // whether the last Show() drew a new frame
  float GetWait() const { return m_wait; }      // seconds that the last Show() waited for vsync
  // Returns the seconds between two frames of the display. Must only be called if there is a window.
  float GetFrameLength() const { return m_window->GetFrameLength(); }
  // Draws the present frame into a picture of this size. Returns an empty picture if nothing is drawn in this
  // run.
  static Pixels TakePicture(Vec2Int size);

  // Handles the events that the window has received since the last call.
  void ReadEvents(Application& app);

private:
  std::unique_ptr<Window> m_window;
  std::unique_ptr<Renderer> m_renderer;  // renderer for the window; null without a window
  DrawList m_shown, m_next;
  Vec2Int m_shownSize;
  unsigned m_shownChanges = 0;
  bool m_mustDraw = true;
  bool m_hasShown = false;
  float m_wait = 0;
};

}  // namespace engine
