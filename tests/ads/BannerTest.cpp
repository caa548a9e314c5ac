/*
 * Checks on three screen shapes that a banner neither shifts the painting screen nor lies over its
 * buttons. Painter starts with a banner that is still loading, so the test can measure the places
 * first, let the phone report success, and measure again. A window on top must hide the banner
 * until it closes, and leaving the picture must remove it.
 */
#include "data/GamePrefs.h"
#include "engine/files/Settings.h"
#include "framework/ScreenOpeners.h"
#include "phone/LocalPhone.h"
#include "sdk/SDKManager.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

// A player with ads, who paints while a banner is loading or shown.
struct Painter : Player {
  explicit Painter(Vec2Int size)
      : Player({.size = size}, [] {
          Settings::Set("ads", "video, banner");
          SDKManager::Instance();
          LocalPhone::Current()->SetValue("IsBannerSuc", false);  // the banner is still loading
        })
  {
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  }
  bool ShowsBanner() { return App().Find("BannerPlaceholder") != nullptr; }
  std::vector<Rect> GetPlaces()
  {
    std::vector<Rect> places{PlaceOnScreen(PaintViewHost::Instance()->GetBlockPanel().GetObject())};
    for (const char* const object : {"hintTool/button", "bucketTool/button", "Panel_PaintView/back"}) {
      SceneObject* const found = App().Find(object);
      EXPECT_TRUE(found) << object;
      if (found)
        places.push_back(PlaceOnScreen(*found));
    }
    // One unpainted room stands for the picture itself, as its screen position changes if the
    // picture is shifted. front() needs a remaining room in group 1, so call this before that
    // group is fully painted.
    const Room& room = *Picture().GetRemainRoomsInGroup(1).front();
    places.push_back({Picture().RoomToScreenPos(room).x, Picture().RoomToScreenPos(room).y, 1, 1});
    return places;
  }
};

}  // namespace

TEST(BannerAd, CoversNoButtonsAndMovesNothing)
{
  // The ratios of height to width are about 1.78, 2.22 and 1.33.
  for (const Vec2Int size : {Vec2Int{1080, 1920}, {1080, 2400}, {1536, 2048}}) {
    SCOPED_TRACE(size.y);
    Painter painter(size);
    ScreenOpeners::StartPicture("cottage", false);
    ASSERT_TRUE(painter.WaitForWindow("Panel_PaintView"));
    painter.Wait(4);
    EXPECT_FALSE(painter.ShowsBanner());
    const std::vector<Rect> places = painter.GetPlaces();
    LocalPhone::Current()->SetValue("IsBannerSuc", true);
    painter.Wait(4);
    ASSERT_TRUE(painter.ShowsBanner());
    EXPECT_EQ(painter.GetPlaces(), places);
    const Rect banner = PlaceOnScreen(*painter.App().Find("BannerPlaceholder/strip"));
    EXPECT_GT(banner.height, 100);
    // These places were measured before the banner came, but the equality above makes them valid
    // now too. Half a pixel is allowed for rounding.
    for (const Rect& place : places)
      EXPECT_GE(place.y, banner.y + banner.height - 0.5f);

    for (const char* const window : {"Panel_PlayVideoView", "Panel_NewUserGuide"}) {
      UIManager::Instance()->ShowWindow(window);
      painter.Wait(1);
      EXPECT_FALSE(painter.ShowsBanner()) << window;
      UIManager::Instance()->HideWindow(window);
      painter.Wait(1);
      EXPECT_FALSE(UIManager::Instance()->IsWindowShown(window));
      EXPECT_TRUE(painter.ShowsBanner()) << window;
    }
    painter.GoBack();
    ASSERT_TRUE(painter.WaitForWindow("GameMainWindow"));
    EXPECT_FALSE(painter.ShowsBanner());
  }
}
