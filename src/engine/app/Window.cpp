#include "engine/app/Window.h"

#include <SDL.h>

#include <cstdlib>
#include <utility>

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/drawing/RenderTarget.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "engine/input/InputQueue.h"
#include "engine/pictures/AtlasFile.h"
#include "engine/scene/Screen.h"
#include "engine/widgets/TextField.h"

namespace engine {

// Returns false if the window would be invisible. Without a display, SDL chooses a driver that draws into
// memory. A driver that the user has chosen in SDL_VIDEODRIVER is always accepted.
static bool IsSeen()
{
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  return SDL_getenv("SDL_VIDEODRIVER") || (driver != "offscreen" && driver != "dummy");
}

// Uses the drawing "window/icon" as the window's icon, if the program ships one.
static void SetIcon(SDL_Window* window)
{
  const auto file = Resources::ReadBytes("art/window.atlas");
  auto atlas = file ? ReadAtlas(*file) : std::nullopt;
  if (!atlas)
    return;
  for (const auto& [name, box, size, border] : atlas->entries) {
    if (name != "icon")
      continue;
    Pixels icon(box.width, box.height);  // the icon's first row is the top one, as SDL expects
    for (int y = 0; y < box.height; ++y)
      std::copy_n(atlas->pixels.At(box.x, box.y + box.height - 1 - y), 4 * box.width, icon.At(0, y));
    SDL_Surface* const surface = SDL_CreateRGBSurfaceWithFormatFrom(
        icon.bytes.data(), icon.width, icon.height, 32, 4 * icon.width, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window, surface);
    SDL_FreeSurface(surface);
  }
}

static Vec2Int ChooseLogicalSize()
{
  SDL_Rect display;
  const bool isWide = SDL_GetDisplayBounds(0, &display) == 0 && display.w > display.h;
  return isWide ? Vec2Int{1536, 2048} : Vec2Int{1080, 1920};
}

static void SetHints()
{
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  // The click that activates the window also counts in the game.
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  // Without this hint, SDL cuts long words that an input method is composing.
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
  // Turns off SDL's default, which disables the desktop's visual effects.
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
  SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
  // Turns off the quit event that SDL sends after the last window is closed, as SDL would also count the
  // hidden window of GraphicsThread.
  SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");
}

std::unique_ptr<Window> Window::Open(RunOptions& options)
{
  SetHints();
  std::unique_ptr<Window> window(new Window);
  // Task bars show the class of a window, so it is set to the title.
  constexpr const char* classVariables[] = {"SDL_VIDEO_X11_WMCLASS", "SDL_VIDEO_WAYLAND_WMCLASS"};
  for (const char* const variable : classVariables)
    SDL_setenv(variable, options.title.c_str(), 0);
  const bool hasVideo = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
  for (const char* const variable : classVariables)
    unsetenv(variable);  // otherwise programs that the game opens would inherit the variable
  SDL_StopTextInput();
  if (options.size == Vec2Int())
    options.size = ChooseLogicalSize();
  const Vec2Int logicalSize = options.size;
  if (hasVideo && !IsSeen()) {
    SDL_SetError("there is no display");
  } else if (hasVideo) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    const WindowPlace place = WindowPlace::Read(logicalSize);
    window->m_place = place;
    window->m_window = SDL_CreateWindow(
        options.title.c_str(), place.x, place.y, place.width, place.height,
        SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN);
    if (window->m_window)
      window->m_context = SDL_GL_CreateContext(window->m_window);
    if (window->m_context) {
      SetIcon(window->m_window);
      SDL_SetWindowMinimumSize(window->m_window, 320, 400);
      SDL_GL_SetSwapInterval(1);
      AtRunEnd([=, opened = window.get()] {
        if (!opened->m_isShown)
          return;
        opened->m_place.Follow(opened->m_window);
        if (opened->m_place != place)
          opened->m_place.Save(logicalSize);
      });
      return window;
    }
  }
  Log::Error(std::string("The window can't be opened: ") + SDL_GetError());
  return nullptr;
}

Window::~Window()
{
  if (m_context)
    SDL_GL_DeleteContext(m_context);
  if (m_window)
    SDL_DestroyWindow(m_window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

Vec2Int Window::GetPixelSize() const
{
  Vec2Int size;
  SDL_GL_GetDrawableSize(m_window, &size.x, &size.y);
  return size;
}

float Window::GetFrameLength() const
{
  constexpr int lowestRate = 24;  // virtual displays report 0, or wrong rates such as 5
  SDL_DisplayMode mode;
  const bool isKnown = SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(m_window), &mode) == 0 &&
                       mode.refresh_rate >= lowestRate;
  return isKnown ? 1.0f / mode.refresh_rate : Application::frameLength;
}

void Window::Present()
{
  if (!std::exchange(m_isShown, true)) {
    SDL_ShowWindow(m_window);
    // The window is maximized only after it is visible. For a hidden window, some desktops ignore the request
    // and others end the program.
    if (m_place.isMaximized)
      SDL_MaximizeWindow(m_window);
  }
  SDL_GL_SwapWindow(m_window);
}

Vec2 Window::ToLogical(float x, float y) const
{
  Vec2Int units;
  SDL_GetWindowSize(m_window, &units.x, &units.y);
  const Vec2Int pixels = GetPixelSize();
  const Rect area = screen::GetArea(pixels);
  const Vec2 point = Vec2{x, units.y - y} * Vec2(pixels) / Vec2(units);
  return (point - area.Min()) * Application::GetScreenSize() / area.Size();
}

Vec2 Window::FromLogical(Vec2 point) const
{
  Vec2Int units;
  SDL_GetWindowSize(m_window, &units.x, &units.y);
  const Vec2Int pixels = GetPixelSize();
  const Rect area = screen::GetArea(pixels);
  const Vec2 unit =
      (area.Min() + point * area.Size() / Application::GetScreenSize()) * Vec2(units) / Vec2(pixels);
  return {unit.x, units.y - unit.y};
}

// Updates m_place after the window hasn't been moved or resized for half a second. A window that is being
// maximized reports its new size earlier than its new state, so the size must not be stored at once.
void Window::FollowPlace()
{
  constexpr double rest = 0.5;
  if (m_restsSince < 0 || Clock::RealTime() - m_restsSince < rest)
    return;
  m_restsSince = -1;
  m_place.Follow(m_window);
}

// Turns on text input and input methods while a text field is edited, and tells them where the caret is. Null
// turns them off. They are restarted for each field, so that no unfinished word moves to another field.
void Window::SetTyping(TextField* field)
{
  if (m_typedInto.Get() != field || !field) {
    if (SDL_IsTextInputActive())
      SDL_StopTextInput();
    m_typedInto = field;
  }
  if (!field)
    return;
  const auto [bottom, top] = field->GetCaretOnScreen();
  const Vec2 low = FromLogical(bottom), high = FromLogical(top);
  const SDL_Rect caret{int(high.x), int(high.y), 1, int(low.y - high.y)};
  SDL_SetTextInputRect(&caret);
  if (!SDL_IsTextInputActive())
    SDL_StartTextInput();
}

namespace {

using InputKind = inputqueue::Event::Kind;

void AddTouch(int id, TouchKind kind, TouchPhase phase, Vec2 position)
{
  inputqueue::Add({.touchId = id, .phase = phase, .touchKind = kind, .position = position});
}

// Returns the touch ID of a finger. It is at least 1, because 0 is the mouse.
int TouchId(SDL_FingerID finger)
{
  return 1 + int(finger & 0xffffff);
}

}  // namespace

// Returns whether the window must be drawn again.
bool Window::HandleWindowEvent(int event, Application& app)
{
  switch (event) {
    case SDL_WINDOWEVENT_CLOSE:
      // Restores a minimized window, as the game may ask there what to do about work that couldn't be saved.
      if (Files::HasRefusedWork() && SDL_GetWindowFlags(m_window) & SDL_WINDOW_MINIMIZED)
        SDL_RestoreWindow(m_window);
      app.RequestQuit();
      break;
    case SDL_WINDOWEVENT_MINIMIZED:
      app.SetPaused(true);
      break;
    case SDL_WINDOWEVENT_RESTORED:
      app.SetPaused(false);
      break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      app.SendFocus(true);
      break;
    case SDL_WINDOWEVENT_FOCUS_LOST: {
      app.SendFocus(false);
      // Cancels a touch of the mouse: the window may never receive the release of a button that is held now.
      Vec2Int mouse;
      SDL_GetMouseState(&mouse.x, &mouse.y);
      AddTouch(0, TouchKind::Mouse, TouchPhase::Cancelled, ToLogical(mouse.x, mouse.y));
      // Fingers that the desktop takes for a gesture of its own are never reported as lifted.
      for (const auto& [id, position] : std::exchange(m_fingers, {}))
        AddTouch(id, TouchKind::Finger, TouchPhase::Cancelled, position);
      break;
    }
    case SDL_WINDOWEVENT_MOVED:
      m_restsSince = Clock::RealTime();
      break;
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      m_restsSince = Clock::RealTime();
      m_redrawsUntil = Clock::RealTime() + 2;
      return true;
    case SDL_WINDOWEVENT_EXPOSED:
      return true;
  }
  return false;
}

void Window::ReadPointer(const SDL_Event& event)
{
  const auto addMouse = [this](int x, int y, TouchPhase phase) {
    AddTouch(0, TouchKind::Mouse, phase, ToLogical(x, y));
  };
  const auto addFinger = [this, &finger = event.tfinger](TouchPhase phase) {
    Vec2Int units;
    SDL_GetWindowSize(m_window, &units.x, &units.y);
    const int id = TouchId(finger.fingerId);
    const Vec2 position = ToLogical(finger.x * units.x, finger.y * units.y);
    AddTouch(id, TouchKind::Finger, phase, position);
    if (phase == TouchPhase::Ended)
      m_fingers.erase(id);
    else
      m_fingers[id] = position;
  };
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT)
        addMouse(event.button.x, event.button.y,
                 event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::Began : TouchPhase::Ended);
      break;
    case SDL_MOUSEMOTION:
      if (event.motion.state & SDL_BUTTON_LMASK)
        addMouse(event.motion.x, event.motion.y, TouchPhase::Moved);
      else
        inputqueue::Add(
            {.kind = InputKind::MouseMove, .position = ToLogical(event.motion.x, event.motion.y)});
      break;
    case SDL_MOUSEWHEEL:
      inputqueue::Add({.kind = InputKind::Wheel,
                       .position = ToLogical(event.wheel.mouseX, event.wheel.mouseY),
                       .notches = {event.wheel.preciseX, event.wheel.preciseY}});
      break;
    case SDL_FINGERDOWN:
      return addFinger(TouchPhase::Began);
    case SDL_FINGERMOTION:
      return addFinger(TouchPhase::Moved);
    case SDL_FINGERUP:
      return addFinger(TouchPhase::Ended);
  }
}

// "last" is the event before this one. It shows which key has typed a text.
void Window::ReadKeyboard(const SDL_Event& event, const SDL_Event& last)
{
  switch (event.type) {
    case SDL_KEYDOWN:
      inputqueue::Add({.kind = InputKind::KeyDown, .key = m_keyNames.Press(event.key.keysym)});
      break;
    case SDL_KEYUP:
      inputqueue::Add({.kind = InputKind::KeyUp, .key = m_keyNames.Lift(event.key.keysym)});
      break;
    case SDL_TEXTINPUT:
      if (last.type != SDL_KEYDOWN || WritesText(last.key.keysym, event.text.text))
        inputqueue::Add({.kind = InputKind::Text, .text = event.text.text});
      break;
    case SDL_TEXTEDITING:
      inputqueue::Add({.kind = InputKind::UnfinishedText, .text = event.edit.text});
      break;
    case SDL_TEXTEDITING_EXT:
      inputqueue::Add({.kind = InputKind::UnfinishedText, .text = event.editExt.text});
      SDL_free(event.editExt.text);
      break;
  }
}

bool Window::ReadEvents(Application& app)
{
  SetTyping(app.IsPaused() ? nullptr : TextField::GetEdited());
  if (m_endSignals.HaveCome())
    app.RequestQuit();
  bool mustDraw = false;
  for (SDL_Event event, last{}; SDL_PollEvent(&event); last = event) {
    switch (event.type) {
      case SDL_QUIT:
        app.RequestQuit();
        break;
      case SDL_APP_LOWMEMORY:
        RenderTarget::FreeTemporaries();
        Log::Guard("Saving memory has failed", [] { Application::onLowMemory.Raise(); });
        break;
      case SDL_APP_WILLENTERBACKGROUND:
        app.SetPaused(true);
        break;
      case SDL_APP_DIDENTERFOREGROUND:
        app.SetPaused(false);
        break;
      case SDL_WINDOWEVENT:
        mustDraw |= HandleWindowEvent(event.window.event, app);
        break;
      default:
        ReadPointer(event);
        ReadKeyboard(event, last);
        break;
    }
  }
  FollowPlace();
  return mustDraw || Clock::RealTime() < m_redrawsUntil;
}

}  // namespace engine
