#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/app/EndSignals.h"
#include "engine/app/WindowPlace.h"
#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "engine/input/KeyNames.h"

struct SDL_Window;
union SDL_Event;

namespace engine {

class Application;
class TextField;
struct RunOptions;

// The window on the player's desktop, with its OpenGL ES context. It becomes visible with its first frame.
class Window {
public:
  // Opens a window. If options.size is 0 x 0, sets it to the size of a tablet on a display that is wider than
  // high, or else to that of a phone. Returns null and logs the reason if that fails.
  static std::unique_ptr<Window> Open(RunOptions& options);
  ~Window();
  Window(const Window&) = delete;

  Vec2Int GetPixelSize() const;
  // Returns the seconds between two frames of the display, or 1/60 if its refresh rate is unknown.
  float GetFrameLength() const;
  // Handles the window's events and adds the player's input to the input queue. Returns whether the window
  // must be drawn again.
  bool ReadEvents(Application& app);
  void Present();

private:
  Window() = default;
  // Convert between logical pixels and coordinates of the window, whose y axis points down.
  Vec2 ToLogical(float x, float y) const;
  Vec2 FromLogical(Vec2 point) const;
  void SetTyping(TextField* field);
  void FollowPlace();

  // ReadEvents() calls these functions for events of the window, of mouse and fingers, and of the keyboard.
  bool HandleWindowEvent(int event, Application& app);
  void ReadPointer(const SDL_Event& event);
  void ReadKeyboard(const SDL_Event& event, const SDL_Event& last);

  SDL_Window* m_window = nullptr;
  void* m_context = nullptr;
  bool m_isShown = false;
  WindowPlace m_place;
  // Time of the last change of the window's place, in seconds; -1 if m_place is up to date.
  double m_restsSince = -1;
  // Time until which each frame is drawn even if nothing has changed, as some desktops lose frames after a
  // change of size.
  double m_redrawsUntil = 0;
  EndSignals m_endSignals;
  KeyNames m_keyNames;
  std::map<int, Vec2> m_fingers;  // touch IDs and positions of the fingers on the screen
  Ref<TextField> m_typedInto;
};

}  // namespace engine
