#pragma once

#include "engine/base/Math.h"

struct SDL_Window;

namespace engine {

// The place of the game's window on the desktop, which is saved for the next run. In units of the desktop.
struct WindowPlace {
  int x = 0, y = 0, width = 0, height = 0;
  // Size of the window manager's frame. Until it is known, a high title bar is assumed: if the value is too
  // small, the window manager reduces the height of a window that fills the display, but not its width, and
  // strips appear beside the game.
  int frameWidth = 0, frameHeight = 48;
  bool isMaximized = false;  // if true, the other members hold the place before the window was maximized

  // Returns the saved place, moved if the window would stick out of the display. If none is saved, the
  // display is too small for it or the logical size has changed, returns a default place in the middle of the
  // display.
  static WindowPlace Read(Vec2Int logicalSize);
  // Stores the present place of the window. While the window is minimized, maximized or covers the display,
  // the place before that is kept.
  void Follow(SDL_Window* window);
  void Save(Vec2Int logicalSize) const;
  bool operator==(const WindowPlace&) const = default;
};

}  // namespace engine
