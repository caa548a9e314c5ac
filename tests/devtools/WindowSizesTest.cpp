#include "devtools/WindowSamples.h"
#include "engine/kit/WindowPicture.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Templates.h"
#include "framework/ScreenOpeners.h"
#include "support/Panel_BillboardView.h"
#include "tests/play/Player.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

namespace {

constexpr Vec2Int sizes[] = {{1080, 1920}, {546, 971}, {613, 1090}, {1920, 1060}};

Rect PlaceInWindow(const SceneObject& object, Vec2Int window)
{
  const Rect screen = screen::GetArea(window), place = PlaceOnScreen(object);
  const float scale = screen.height / Application::GetScreenSize().y;
  return Rect::Between(screen.Min() + place.Min() * scale, screen.Min() + place.Max() * scale);
}

// Tests the whole game in window sizes in which edges lie between pixels, or which leave space beside the
// game's screen.
struct WindowSizesTest : testing::Test {
  void Open(const std::string& window)
  {
    EXPECT_EQ(WindowSamples::Open(window), "");
    ASSERT_TRUE(player.WaitForWindow(window));
    player.Wait(1);
  }

  Player player{{.drawing = Drawing::Headless}};
  const PopUpPause onlyWhatIsOpened;
};

}  // namespace

// The bright part of a news page lies behind the sheet with the text. It may show around the sheet's upper
// round corners, but not along its sides.
TEST_F(WindowSizesTest, NewsSheetHasNoBrightLinesAtItsSides)
{
  UISkinManager::Instance()->TryChangeSkin(true);
  SceneObject& canvas = Scenes::Root().AddChild("canvas");
  canvas.Add<Canvas>([](Canvas& canvas) { canvas.SetOrder(3000); });
  SceneObject* const object = Templates::Make("ui/BillboardItem", canvas);
  ASSERT_TRUE(object);
  BillboardItem& page = *object->Get<BillboardItem>();
  page.OnInit();
  page.OnRefreshData(0, BillboardItemData{.config = {.titleKey = "News", .descKey = "A long text"}});
  player.Wait(1);
  for (const Vec2Int size : sizes) {
    const Pixels shown = WindowPicture(size);
    object->Find("bright")->SetActive(false);
    const Pixels without = WindowPicture(size);
    object->Find("bright")->SetActive(true);
    const Rect sheet = PlaceInWindow(*object->Find("sheet"), size);
    const int corner = int(sheet.Max().y - 49 * sheet.width / 900);
    EXPECT_TRUE(std::equal(shown.At(0, int(sheet.y)), shown.At(0, corner), without.At(0, int(sheet.y))))
        << size.x << " x " << size.y;
  }
}

// The space beside the game's screen must have the same colour as the edge of the screen, also when a window
// darkens the screen.
TEST_F(WindowSizesTest, SpaceBesideTheScreenMatchesItsColour)
{
  const auto getSides = [] {
    std::vector<Color32> colours;
    const Pixels shown = WindowPicture({1920, 1060});
    const Rect screen = screen::GetArea({1920, 1060});
    for (const float x :
         {4.0f, screen.x - 3, screen.x + 3, screen.Max().x - 3, screen.Max().x + 3, 1916.0f}) {
      const std::uint8_t* const pixel = shown.At(int(x), 600);
      colours.emplace_back(pixel[0], pixel[1], pixel[2]);
    }
    return colours;
  };
  const std::vector<Color32> bright = getSides();
  EXPECT_EQ(std::ranges::count(bright, bright[0]), 6);
  for (const char* const window : {"Panel_DataRecovery", "Panel_LoadingMask"}) {
    Open(window);
    const std::vector<Color32> dark = getSides();
    EXPECT_LT(dark[0].r, bright[0].r) << window;
    EXPECT_EQ(std::ranges::count(dark, dark[0]), 6) << window;
  }
  UIManager::Instance()->HideWindow("Panel_LoadingMask", false);
  Open("Panel_Loading");  // covers the whole screen, including Panel_DataRecovery
  EXPECT_EQ(getSides(), bright);
}

// The bright spot must lie on its button, although the top of the game's screen isn't the top of the window.
TEST_F(WindowSizesTest, GuideSpotlightLiesOnItsButton)
{
  Open("ButtonGuide");
  const Vec2Int size{546, 1200};
  const Pixels shown = WindowPicture(size);
  const Rect spot = PlaceInWindow(*player.App().Find("settingsBtn"), size);
  const auto getLight = [&](float y) { return int(*shown.At(int(spot.Center().x), int(y))); };
  EXPECT_GT(getLight(spot.Max().y - 2), getLight(1190) + 50);
  EXPECT_EQ(getLight(spot.Max().y + 20), getLight(1190));
}
