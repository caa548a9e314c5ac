#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "engine/Application.h"
#include "engine/Input.h"
#include "engine/kit/VirtualScreen.h"

using namespace engine;

namespace {

struct WindowTest : testing::Test {
  void Push(Uint32 type, int x, int y)
  {
    SDL_Event event{};
    event.type = type;
    event.button.button = SDL_BUTTON_LEFT;
    event.button.x = x;
    event.button.y = y;
    SDL_PushEvent(&event);
  }
  void PushWindowEvent(Uint8 what)
  {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = what;
    SDL_PushEvent(&event);
  }

  VirtualScreen screen;
  Application app{{.drawing = Drawing::Window, .size = {500, 1000}}};
};

}  // namespace

TEST_F(WindowTest, TouchesHitWhateverTheWindowsShape)
{
  SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 900, 500);  // 250 x 500 of it are the game's, in the middle
  app.Step();
  Push(SDL_MOUSEBUTTONDOWN, 325, 500);
  app.Step();
  ASSERT_EQ(Input::GetTouches().size(), 1u);
  EXPECT_EQ(Input::GetTouches()[0].position, (Vec2{0, 0}));
  Push(SDL_MOUSEBUTTONUP, 575, 0);
  app.Step();
  EXPECT_EQ(Input::GetTouches()[0].phase, TouchPhase::Ended);
  EXPECT_EQ(Input::GetTouches()[0].position, (Vec2{500, 1000}));
}

TEST_F(WindowTest, AMinimisedWindowIsAPause)
{
  struct Listener : Tracked {
    std::string heard;
    void OnPause(bool isPaused) { heard += isPaused ? "pause " : "go on "; }
    void OnFocus(bool hasFocus) { heard += hasFocus ? "focus " : "no focus "; }
  } listener;
  EXPECT_TRUE(
      app.StepUntil([] { return SDL_GetKeyboardFocus() != nullptr; }));  // it comes with its first picture
  app.Step();
  Application::onPause.Subscribe(&listener, &Listener::OnPause);
  Application::onFocus.Subscribe(&listener, &Listener::OnFocus);
  PushWindowEvent(SDL_WINDOWEVENT_FOCUS_LOST);
  PushWindowEvent(SDL_WINDOWEVENT_MINIMIZED);
  app.Step();
  PushWindowEvent(SDL_WINDOWEVENT_RESTORED);
  app.Step();
  EXPECT_EQ(listener.heard, "no focus pause go on ");
  SDL_Event quit{.type = SDL_QUIT};
  SDL_PushEvent(&quit);
  app.Step();
  EXPECT_TRUE(Application::IsQuitting());
}
