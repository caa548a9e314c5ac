/*
 * Drives the complete game in a real SDL window and checks that mouse input still reaches the
 * right objects after the window has changed size. Resize changes the window and lets the game
 * react, Push converts a point of the game's screen to window pixels with the size at that moment,
 * and the Click functions build on Push. Points are therefore kept in game coordinates and stay
 * usable across a resize. The last test uses no mouse and checks the message that appears when a
 * folder can't be opened.
 */
#include <SDL2/SDL.h>

#include "engine/app/Device.h"
#include "engine/kit/VirtualScreen.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/MarginCover.h"
#include "paint/GridCoreData.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

// Runs the complete game in a real window and sends mouse events to it.
struct DesktopWindow : testing::Test {
  void Resize(Vec2Int size)
  {
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), size.x, size.y);
    player.Wait(0.1f);
    Vec2Int now;
    SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &now.x, &now.y);
    EXPECT_EQ(now, size);
  }
  // Sends a mouse event at a point of the game's screen, which is scaled to fit and centred in the window.
  void Push(Uint32 type, Vec2 point)
  {
    Vec2Int size;
    SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &size.x, &size.y);
    const Vec2 window(size), game = Application::GetScreenSize();
    // The smaller ratio makes the whole game screen fit. If that screen were 1080 x 1920, a window
    // of 800 x 400 would give min(0.74, 0.21), so the game would be 225 pixels wide and x = 0
    // would land at about 287.
    const float scale = std::min(window.x / game.x, window.y / game.y);
    const Vec2 place = window / 2 + (point - game / 2) * scale;
    SDL_Event event{};
    event.type = type;
    event.button.button = SDL_BUTTON_LEFT;
    event.button.x = int(place.x);
    // The game counts y upwards and SDL counts it downwards: 50 from the bottom of a window 400
    // high becomes 350.
    event.button.y = int(window.y - place.y);
    SDL_PushEvent(&event);
    // SDL_PushEvent only queues the event. The step lets the game handle it, so a press and its
    // release arrive in separate steps.
    player.App().Step();
  }
  void Click(Vec2 point)
  {
    Push(SDL_MOUSEBUTTONDOWN, point);
    Push(SDL_MOUSEBUTTONUP, point);
    player.Wait(0.6f);
  }
  void Click(const char* object) { Click(Player::MiddleOf(*player.App().Find(object))); }
  bool IsShown(const char* window) { return UIManager::Instance()->IsWindowShown(window); }
  Vec2 PlaceOf(const Room& room) { return player.Picture().RoomToScreenPos(room); }

  // Must stay above the player, because members are constructed in this order and the player opens
  // its window on this screen. It is as large as the largest size used below.
  VirtualScreen screen{3840, 2160};
  // Plays offline, so that the gallery has only a few pictures.
  Player player{{.drawing = Drawing::Window}, [] { HttpClient::SetOffline(true); }};
};

constexpr Vec2Int small{360, 640}, wide{3840, 2160}, broad{1000, 600}, flat{800, 400}, tall{400, 1400};

}  // namespace

TEST_F(DesktopWindow, ButtonsWorkAtAllWindowSizes)
{
  for (const Vec2Int size : {small, wide, flat, tall}) {
    SCOPED_TRACE(testing::Message() << size.x << " x " << size.y);
    Resize(size);
    Click("settingsBtn");
    ASSERT_TRUE(IsShown("Panel_GameSetting"));
    EXPECT_FALSE(player.App().Find("Panel_GameSetting/_WindowBg")->Get<MarginCover>()->IsEnabled())
        << "dark stripes beside the page";
    Click("Panel_GameSetting/closeBtn");
    EXPECT_FALSE(IsShown("Panel_GameSetting"));
  }
}

TEST_F(DesktopWindow, CanBeResizedAtAnyTime)
{
  Resize(small);
  player.OpenPicture("cottage");
  player.Wait(0.1f);
  Resize(broad);  // while the picture opens
  ASSERT_TRUE(player.WaitForWindow("Panel_NewUserGuide"));
  player.Wait(1);
  Resize(flat);  // during the tutorial
  Click("Panel_PaintView/blockPanel/view");
  player.Wait(1);
  Resize(tall);
  ASSERT_TRUE(player.App().Find("circleBorder")->IsActiveInTree());
  Click("circleBorder");
  EXPECT_EQ(player.CountPaintedRooms(), 1);
  player.GoBack();
  ASSERT_TRUE(player.WaitFor([&] { return !IsShown("Panel_NewUserGuide"); }));

  player.ChooseColour(4);
  player.ShowWholePicture();
  // Taken once, before the resize. Push converts the same point again for the release, with the
  // new window size.
  const Vec2 place = PlaceOf(*player.Picture().GetRemainRoomsInGroup(4).front());
  Push(SDL_MOUSEBUTTONDOWN, place);
  Resize(small);  // while the mouse button is pressed
  Push(SDL_MOUSEBUTTONUP, place);
  player.Wait(0.5f);
  EXPECT_EQ(player.CountPaintedRooms(), 2);

  player.App().SendKey("Escape");
  player.Wait(0.2f);
  Resize(broad);  // while the closed picture flies back to its thumbnail
  ASSERT_TRUE(player.WaitForWindow("GameMainWindow"));
  player.CloseQuestions();
  player.Wait(1);
  NormalListPictureItem* const item = player.FindPicture("cottage");
  ASSERT_TRUE(item);
  Click(Player::MiddleOf(item->GetObject()));
  EXPECT_TRUE(player.WaitForWindow("Panel_PaintView"));
  // The same two rooms as before closing, so the progress has survived closing and reopening.
  EXPECT_EQ(player.CountPaintedRooms(), 2);
}

TEST_F(DesktopWindow, ShowsTheFolderPathIfNoProgramOpensIt)
{
  // Copied into a string, because the pointer from getenv may become invalid when setenv changes
  // the variable.
  const std::string path = std::getenv("PATH");
  setenv("PATH", "/nowhere", 1);
  Device::OpenAddress("/home/anna/Pictures/Vessa/Shared/");
  // Restored before the first assertion, since a failed ASSERT leaves the test at once and later
  // tests in this process would inherit the changed path.
  setenv("PATH", path.c_str(), 1);
  ASSERT_TRUE(player.WaitForWindow("Panel_MessageBox"));
  std::string texts;
  for (const Text* text : player.App().Find("Panel_MessageBox")->GetAllBelow<Text>())
    texts += text->GetText();
  EXPECT_NE(texts.find("/home/anna/Pictures/Vessa/Shared/"), std::string::npos) << texts;
}
