#pragma once

#include "engine/base/Math.h"

struct SDL_Window;

namespace engine {

// Where the game's window stands on the desktop, from one run to the next. In the desktop's units.
struct WindowPlace {
  int x = 0, y = 0, width = 0, height = 0;
  // Size of the window manager's frame. Until it is known, a high title bar is assumed: if the value is too
  // small, the window manager reduces the height of a window that fills the display, but not its width, and
  // strips appear beside the game.
  int frameWidth = 0, frameHeight = 48;
  bool isMaximized = false;  // then the others tell where it was before

  // As it was left, moved where it would stick out of the display. The first time, where the display is too
  // small now or the game has another shape, in the middle and as large as suits the display.
  static WindowPlace Read(Vec2Int logicalSize);
  // What the player has made of it. As long as it fills the display or is minimized, the place before that
  // stays.
  void Follow(SDL_Window* window);
  void Save(Vec2Int logicalSize) const;
  bool operator==(const WindowPlace&) const = default;
};

}  // namespace engine
