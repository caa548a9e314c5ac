#include "engine/app/WindowPlace.h"

#include <SDL.h>

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/files/Files.h"

namespace engine {

static constexpr char file[] = "window.json";

REFLECT(WindowPlace, x, y, width, height, frameWidth, frameHeight, isMaximized)

namespace {

// Content of window.json: the window's place, and the logical size for which it was chosen.
struct Saved {
  WindowPlace place;
  int logicalWidth = 0, logicalHeight = 0;
};
REFLECT(Saved, place, logicalWidth, logicalHeight)

}  // namespace

// On Wayland, SDL can't read the position of a window, nor the size of its frame and of the desktop's panels.
static bool IsOnWayland()
{
  return SDL_GetCurrentVideoDriver() == std::string_view("wayland");
}

// Returns the default place: in the middle of the display, at 60 % of the logical size, or 75 % of the
// display's height if that is larger. The window is smaller if there isn't enough room.
static WindowPlace Choose(Vec2Int logicalSize)
{
  SDL_Rect display{0, 0, logicalSize.x, logicalSize.y};
  SDL_GetDisplayUsableBounds(0, &display);
  const Vec2 whole{float(display.w) / logicalSize.x, float(display.h) / logicalSize.y};
  WindowPlace place;
  const float highest = IsOnWayland() ? 0.9f * whole.y : float(display.h - place.frameHeight) / logicalSize.y;
  const float scale = std::min({std::max(0.6f, 0.75f * whole.y), 0.9f * whole.x, highest});
  place.width = int(logicalSize.x * scale);
  place.height = int(logicalSize.y * scale);
  place.x = display.x + (display.w - place.width - place.frameWidth) / 2;
  place.y = display.y + (display.h - place.height - place.frameHeight) / 2;
  return place;
}

WindowPlace WindowPlace::Read(Vec2Int logicalSize)
{
  WindowPlace place = Choose(logicalSize);
  Saved saved;
  Files::TryLoad(file, [&](const std::string& bytes) { return FromJson(bytes, saved); });
  place.isMaximized = saved.place.isMaximized;
  if (Vec2Int{saved.logicalWidth, saved.logicalHeight} != logicalSize)
    return place;
  const SDL_Rect last{saved.place.x, saved.place.y, saved.place.width, saved.place.height};
  SDL_Rect room;
  if (SDL_GetDisplayUsableBounds(SDL_GetRectDisplayIndex(&last), &room) != 0 || last.w > room.w ||
      last.h > room.h)
    return place;
  place = saved.place;
  // Wayland ignores the position, so it isn't adapted to this run's size but kept for the next start on X11.
  if (IsOnWayland())
    return place;
  // If there is no room for the window's frame, its upper left corner stays visible, by which the window can
  // be moved.
  place.x = std::max(room.x, std::min(place.x, room.x + room.w - place.width - place.frameWidth));
  place.y = std::max(room.y, std::min(place.y, room.y + room.h - place.height - place.frameHeight));
  return place;
}

// Returns whether the window covers the whole display. SDL isn't notified when a window manager makes a
// window full screen.
static bool FillsDisplay(SDL_Window* window, const SDL_Rect& place)
{
  SDL_Rect display;
  return SDL_GetDisplayBounds(SDL_GetWindowDisplayIndex(window), &display) == 0 && place.w >= display.w &&
         place.h >= display.h;
}

void WindowPlace::Follow(SDL_Window* window)
{
  const Uint32 flags = SDL_GetWindowFlags(window);
  if (flags & SDL_WINDOW_MINIMIZED)
    return;
  isMaximized = flags & SDL_WINDOW_MAXIMIZED;
  SDL_Rect now;
  SDL_GetWindowPosition(window, &now.x, &now.y);
  SDL_GetWindowSize(window, &now.w, &now.h);
  if (isMaximized || FillsDisplay(window, now))
    return;
  // Wayland tells neither the position nor the frame of a window. The stored values are kept, as they are
  // still right under X11.
  if (IsOnWayland()) {
    width = now.w;
    height = now.h;
    return;
  }
  int top = 0, left = 0, bottom = 0, right = 0;
  SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
  // The position includes the frame, since SDL opens a window with the frame's corner at the given position.
  *this = {now.x - left, now.y - top, now.w, now.h, left + right, top + bottom};
}

void WindowPlace::Save(Vec2Int logicalSize) const
{
  Files::Save(file, ToJson(Saved{*this, logicalSize.x, logicalSize.y}));
}

}  // namespace engine
