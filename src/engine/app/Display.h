#pragma once

#include <memory>

#include "engine/app/Application.h"
#include "engine/app/Window.h"
#include "engine/drawing/Renderer.h"

namespace engine {

// After each frame of Application::Run: the seconds that it took, without the wait for the screen.
extern constinit Event<float> onFramePlayed;

// Where a run is drawn: in a window, in memory, or nowhere.
class Display {
public:
  explicit Display(RunOptions& options);  // chooses the size if that is empty
  ~Display();
  Display(const Display&) = delete;

  bool HasWindow() const { return m_window != nullptr; }
  // Shows the present frame if there is a window and the frame differs from the last one shown.
  void Show();
  bool HasShown() const { return m_hasShown; }  // when it was last asked to
  float GetWait() const { return m_wait; }      // for the screen, in seconds, likewise
  // Seconds from one frame of the display to the next. Only for a window.
  float GetFrameLength() const { return m_window->GetFrameLength(); }
  static Pixels TakePicture(Vec2Int size);  // empty without drawing

  // Hands on what the player has done since.
  void ReadEvents(Application& app);

private:
  std::unique_ptr<Window> m_window;
  std::unique_ptr<Renderer> m_renderer;  // of the window
  DrawList m_shown, m_next;
  Vec2Int m_shownSize;
  unsigned m_shownChanges = 0;
  bool m_mustDraw = true;
  bool m_hasShown = false;
  float m_wait = 0;
};

}  // namespace engine
