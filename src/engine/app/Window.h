#pragma once

#include <memory>
#include <string>

#include "engine/app/EndSignals.h"
#include "engine/app/WindowPlace.h"
#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "engine/input/KeyNames.h"

struct SDL_Window;

namespace engine {

class Application;
class TextField;
struct RunOptions;

// The window on the player's desktop, with its OpenGL ES context. It comes into view with its first picture.
class Window {
public:
  // Chooses options.size if that is empty: a tablet's on a display that is wider than high, else a phone's.
  // Null: the log tells why.
  static std::unique_ptr<Window> Open(RunOptions& options);
  ~Window();
  Window(const Window&) = delete;

  Vec2Int GetPixelSize() const;
  // Seconds from one frame of the display to the next; a 60th where its refresh rate isn't known.
  float GetFrameLength() const;
  // Hands on what the player did. True: the window has to be drawn again.
  bool ReadEvents(Application& app);
  void Present();

private:
  Window() = default;
  Vec2 ToLogical(float x, float y) const;  // from the window's units, whose y points down
  Vec2 FromLogical(Vec2 point) const;
  void SetTyping(TextField* field);
  void FollowPlace();

  SDL_Window* m_window = nullptr;
  void* m_context = nullptr;
  bool m_isShown = false;
  WindowPlace m_place;
  double m_restsSince = -1;   // since it was moved; negative: its place is known
  double m_redrawsUntil = 0;  // some desktops lose frames for a moment after a change of size
  EndSignals m_endSignals;
  KeyNames m_keyNames;
  Ref<TextField> m_typedInto;
};

}  // namespace engine
