#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <iterator>
#include <vector>

#include "engine/app/Application.h"
#include "engine/app/WindowPlace.h"
#include "engine/drawing/RenderTarget.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "engine/kit/VirtualScreen.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/ClipArea.h"
#include "engine/scene/MarginCover.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Image.h"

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

TEST_F(WindowTest, MousePositionsAreConvertedForAnyWindowShape)
{
  // The game's screen covers 250 x 500 pixels in the middle.
  SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 900, 500);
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

// Losing the focus must cancel all touches: the game doesn't notice if the mouse button is released over
// another window, or if the desktop takes the fingers for a gesture of its own.
TEST_F(WindowTest, LosingTheFocusCancelsAllTouches)
{
  const auto moveWithButton = [](int x, int y) {
    SDL_Event event{};
    event.motion = {.type = SDL_MOUSEMOTION, .state = SDL_BUTTON_LMASK, .x = x, .y = y};
    SDL_PushEvent(&event);
  };
  const auto putFinger = [](SDL_FingerID id) {
    SDL_Event event{};
    event.tfinger = {.type = SDL_FINGERDOWN, .fingerId = id, .x = 0.5f, .y = 0.5f};
    SDL_PushEvent(&event);
  };
  const auto getPhases = [] {
    std::vector<TouchPhase> phases;
    std::ranges::transform(Input::GetTouches(), std::back_inserter(phases), &Touch::phase);
    return phases;
  };
  using enum TouchPhase;
  Push(SDL_MOUSEBUTTONDOWN, 100, 200);
  putFinger(1);
  app.Step();
  moveWithButton(150, 200);
  app.Step();
  EXPECT_EQ(getPhases(), (std::vector{Moved, Stationary}));
  putFinger(2);
  PushWindowEvent(SDL_WINDOWEVENT_FOCUS_LOST);
  app.Step();
  EXPECT_EQ(getPhases(), (std::vector{Cancelled, Cancelled, Began}));
  moveWithButton(200, 200);
  app.Step();
  EXPECT_EQ(getPhases(), std::vector{Cancelled});
  app.Step();
  EXPECT_TRUE(Input::GetTouches().empty());
}

TEST_F(WindowTest, MinimisingPausesTheGameAndClosingQuits)
{
  struct Listener : Tracked {
    std::string heard;
    void OnPause(bool isPaused) { heard += isPaused ? "pause " : "go on "; }
    void OnFocus(bool hasFocus) { heard += hasFocus ? "focus " : "no focus "; }
  } listener;
  // The window gets the focus after its first frame.
  EXPECT_TRUE(app.StepUntil([] { return SDL_GetKeyboardFocus() != nullptr; }));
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

TEST_F(WindowTest, UploadsLargeTexturesCorrectlyOnAnotherThread)
{
  // The uploading thread starts after the first frame.
  app.StepUntil([] { return SDL_GetKeyboardFocus() != nullptr; });
  Pixels pixels(1024, 512);
  for (int x = 0; x < 1024; ++x)
    *reinterpret_cast<Color32*>(pixels.At(x, 300)) = Color32(std::uint8_t(x), 20, 30);
  const auto texture = std::make_shared<Texture>(pixels);
  texture->UploadSoon();
  // This second texture is destroyed before it is uploaded.
  {
    std::make_shared<Texture>(pixels)->UploadSoon();
  }
  EXPECT_FALSE(texture->IsUploaded());
  ASSERT_TRUE(app.StepUntil([&] { return texture->IsUploaded(); }));
  const auto target = RenderTarget::Make(1024, 512);
  target->Copy(texture);
  EXPECT_EQ(target->Read().bytes, pixels.bytes);
}

// Some desktops drop what is drawn while a window changes its size, so the game keeps drawing for a while.
TEST_F(WindowTest, KeepsDrawingForAWhileAfterResizing)
{
  const auto isDrawn = [&] {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glClearColor(1, 1, 1, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    app.Step();
    Color32 pixel;
    glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    return pixel == Color32(0, 0, 0, 255);
  };
  StepFor(app, 3);
  EXPECT_FALSE(isDrawn());
  SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 900, 500);
  StepFor(app, 1.5f);
  EXPECT_TRUE(isDrawn());
  StepFor(app, 1);
  EXPECT_FALSE(isDrawn()) << "it would never rest";
}

TEST_F(WindowTest, ImagesWithMarginCoverExtendBeyondTheScreen)
{
  // The game's screen begins 325 pixels from the left. The image begins 50 pixels before the screen.
  SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 900, 500);
  SceneObject& canvas = Scenes::Root().AddChild("canvas");
  canvas.Add<Canvas>();
  SceneObject& background = canvas.AddChild("background");
  background.SetPlace({.anchorMin = {0, 0}, .anchorMax = {1, 1}, .size = {}});
  background.Add<Image>().SetColor({0, 0, 0, 1});
  SceneObject& image = canvas.AddChild("image");
  image.SetPlace({.anchorMin = {-0.2f, 0}, .anchorMax = {0.2f, 1}, .size = {}});
  image.Add<Image>();
  const auto redAt = [&](int x, int y = 250) {
    StepFor(app, 0.1f);
    Color32 pixel;
    glReadPixels(x, y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    return int(pixel.r);
  };
  EXPECT_EQ(redAt(350), 255);
  EXPECT_EQ(redAt(300), 0);
  image.Add<MarginCover>().m_stretches = false;
  EXPECT_EQ(redAt(300), 255);
  EXPECT_EQ(redAt(260), 0);

  // In a list of full width, the image is still cut off above the list.
  canvas.Add<ClipArea>().m_margins = {0, 0, 0, app.GetScreenSize().y / 4};
  EXPECT_EQ(redAt(300), 255);
  EXPECT_EQ(redAt(300, 450), 0);
}

TEST(LogicalSize, DependsOnTheDisplaysShape)
{
  constexpr Vec2Int phone{1080, 1920}, tablet{1536, 2048};
  for (const auto& [display, size] : {std::pair(Vec2Int{1366, 768}, tablet), {{1080, 1920}, phone}}) {
    const VirtualScreen screen(display.x, display.y);
    const Application app({.drawing = Drawing::Window, .size = {}});
    EXPECT_EQ(Application::GetOptions().size, size);
  }
}

// Opens the game with this data folder and returns the place of its window. Then moves the window to each
// place in "moves".
static RectInt OpenIn(const std::string& folder, Vec2Int logicalSize, const std::vector<RectInt>& moves = {})
{
  Application app({.drawing = Drawing::Window, .dataFolder = folder, .size = logicalSize});
  EXPECT_TRUE(app.StepUntil([] { return SDL_GetKeyboardFocus() != nullptr; }));
  SDL_Window* const window = SDL_GL_GetCurrentWindow();
  RectInt place;
  SDL_GetWindowPosition(window, &place.x, &place.y);
  SDL_GetWindowSize(window, &place.width, &place.height);
  for (const RectInt& moved : moves) {
    StepFor(app, 1);
    SDL_SetWindowSize(window, moved.width, moved.height);
    SDL_SetWindowPosition(window, moved.x, moved.y);
  }
  return place;
}

TEST(WindowPlace, IsRestoredAndFittedToTheDisplay)
{
  const LastingFolder folder;
  constexpr Vec2Int tall{500, 1000}, broad{1000, 700};
  constexpr RectInt wanted{900, 40, 620, 1000};
  {
    const VirtualScreen screen;
    EXPECT_NE(OpenIn(folder.path, tall, {wanted}), wanted);
    EXPECT_EQ(OpenIn(folder.path, tall), wanted);
    EXPECT_EQ(OpenIn(folder.path, tall, {{0, 0, 1920, 1200}}), wanted);
    EXPECT_EQ(OpenIn(folder.path, tall), wanted) << "full screen is no place of its own";
    constexpr RectInt other{100, 40, 560, 900};
    OpenIn(folder.path, tall, {other, {0, 0, 1920, 1200}});
    EXPECT_EQ(OpenIn(folder.path, tall, {wanted}), other) << "where it was before";
  }
  {
    const VirtualScreen narrow{1200, 1200};
    EXPECT_EQ(OpenIn(folder.path, tall), (RectInt{580, 40, 620, 1000}));
  }
  const VirtualScreen small{1000, 800};
  EXPECT_EQ(OpenIn(folder.path, tall).height, 600);
  EXPECT_GT(OpenIn(folder.path, broad).width, 600) << "a game of another shape";
}

// The stored place must leave room for the window's frame. A maximized window gets this place when it is
// restored.
TEST(WindowPlace, LeavesRoomForTheWindowFrame)
{
  const VirtualScreen screen;
  const Application app({.drawing = Drawing::Window, .size = {500, 1000}});
  const WindowPlace first = WindowPlace::Read({500, 1000});
  EXPECT_NEAR(2 * first.x + first.width + first.frameWidth, 1920, 1);
  EXPECT_NEAR(2 * first.y + first.height + first.frameHeight, 1200, 1);

  Files::Save("window.json", R"({"place": {"x": 1500, "y": 700, "width": 500, "height": 800, "frameWidth": 8,
    "frameHeight": 30, "isMaximized": true}, "logicalWidth": 500, "logicalHeight": 1000})");
  const WindowPlace low = WindowPlace::Read({500, 1000});
  EXPECT_EQ(low.x, 1920 - 508);
  EXPECT_EQ(low.y, 1200 - 830);
  EXPECT_TRUE(WindowPlace::Read({800, 700}).isMaximized) << "whatever the logical size was";
}

TEST(WindowPlace, UsesTheWholeHeightOfALowDisplay)
{
  const VirtualScreen laptop(1366, 768);
  const Application app({.drawing = Drawing::Window, .size = {1536, 2048}});
  const WindowPlace place = WindowPlace::Read({1536, 2048});
  EXPECT_NEAR(place.height + place.frameHeight, 768, 1);
  EXPECT_NEAR(place.width, place.height * 0.75f, 1);
}
