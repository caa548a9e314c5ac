/*
 * Plays a fixed script without a visible window, once as a phone and once as a tablet, and saves
 * one sheet of labelled screenshots for each. See waits and then adds a picture, and the other
 * helpers report through it, so the order of the calls is the order on the sheet. The images
 * aren't compared with anything; the checks only make sure that the expected windows appear and
 * the sheet is saved. A failed ASSERT in a helper leaves just that helper, which is why some calls
 * are wrapped in ASSERT_NO_FATAL_FAILURE.
 */
#include <cstdlib>

#include "data/UIConfigHelper.h"
#include "engine/base/Clock.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/PictureSheet.h"
#include "framework/ScreenOpeners.h"
#include "tests/play/Player.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

namespace {

// Plays a new player's first ten minutes and takes a screenshot after each step.
struct FirstMinutes {
  FirstMinutes(Vec2Int size, const char* language, bool isDark)
      : player({.drawing = Drawing::Headless, .dataFolder = folder.path, .size = size, .pixelScale = 0.5f},
               [=] {
                 Clock::SetDeviceTime(DateTime(2026, 3, 2, 19, 0, 0).ToUnixSeconds(), 0);
                 Settings::Set("language", language);
               })
  {
    // Following the system is switched off first, so that isDark alone decides the skin.
    UIConfigHelper::SetDarkIsFollowSystemSwitch(false);
    UIConfigHelper::SetDarkSwitch(isDark);
    UISkinManager::Instance()->TryChangeSkin(isDark);
  }
  void See(const std::string& step, float seconds = 1)
  {
    player.Wait(seconds);
    sheet.Add(player.App().Screenshot(), step);
  }
  // A failed tap adds no picture and isn't an error, so the script goes on and the sheet is one
  // picture shorter.
  void Try(const std::string& object, float seconds = 1.5f)
  {
    if (player.App().Tap(object))
      See(object, seconds);
  }
  void Paint(const std::string& picture)
  {
    ScreenOpeners::StartPicture(picture, false);
    See("opens " + picture, 0.3f);
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    See("is open", 2);
  }
  void FinishIt()
  {
    // Paints through the picture itself, group by group, instead of touching each room.
    for (const RoomGroupPtr& group : player.Picture().GetCurrentPaintTextureData()->roomGroups)
      player.Picture().PaintRoomGroup(group->groupID, false, {});
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintFinish"));
    See("replay", 2);
    ASSERT_TRUE(player.WaitFor(
        [&] { return player.App().Find("Panel_PaintFinish/btn_continue")->IsActiveInTree(); }, 60));
    See("finished", 0.6f);
    See("a moment later", 1);
    See("and later", 3);
    player.Touch("Panel_PaintFinish/btn_continue");
    for (int i = 0; i < 6; ++i)
      See("home", 1.2f);
  }
  // Closes guides by touching beside them.
  void EndGuide()
  {
    // The limit of four touches keeps a guide that doesn't close from holding up the run.
    for (int i = 0; i < 4 && UIManager::Instance()->IsWindowShown<ButtonGuide>(); ++i) {
      player.App().Tap(Vec2(20, 900));
      See("beside the guide");
    }
  }
  void Answer()
  {
    // Goes back until the main window is on top, no window is left or six keys have been sent.
    // This can close the painting too, not just questions above it.
    for (int i = 0; i < 6; ++i) {
      const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
      if (!top || top->GetObject().name == "GameMainWindow")
        return;
      // Copied before the key is sent, because the window may be gone when the label is written.
      const std::string name = top->GetObject().name;
      player.App().SendKey("Escape");
      See("back from " + name, 1.5f);
    }
  }

  // Must stay above the player, whose constructor reads the path. Members are destroyed in reverse
  // order, so the folder also outlives the player.
  const LastingFolder folder;
  Player player;
  PictureSheet sheet{10, 400};
};

}  // namespace

// Draws sheets of the first minutes for visual checks. Runs only if the environment variable VESSA_SHEETS
// names a folder.
TEST(GameScreenshots, SaveASheetOfTheFirstMinutesForVisualChecks)
{
  const char* const folder = std::getenv("VESSA_SHEETS");
  if (!folder)
    GTEST_SKIP();
  for (const bool isTablet : {false, true}) {
    // The tablet run is German and dark, the phone run English and light. Two runs thus show both
    // languages and both skins, but not each combination.
    FirstMinutes look(isTablet ? Vec2Int{1536, 2048} : Vec2Int{1080, 1920}, isTablet ? "de" : "en", isTablet);
    Player& player = look.player;
    look.See("start");
    look.See("waits", 11);
    look.Paint("cottage");
    look.Try("Panel_PaintView/blockPanel/view");
    look.See("next", 2);
    player.App().Tap("circleBorder");
    look.See("an area", 2);
    look.See("then", 3);
    player.GoBack();
    look.See("out of the lesson");
    player.PaintColour(1);
    look.See("a colour", 0.2f);
    look.See("after it", 2);
    look.Try("Panel_PaintView/hint");
    look.Try("Panel_PaintView/bucket");
    look.Answer();
    // Answer may have left the painting, and FinishIt needs an open picture.
    if (!UIManager::Instance()->IsWindowShown("Panel_PaintView"))
      look.Paint("cottage");
    ASSERT_NO_FATAL_FAILURE(look.FinishIt());
    look.Answer();
    for (const char* const tab : {"item_Daily", "item_News", "item_Mine", "item_Gallery"}) {
      look.Try(std::string("GameMainWindow/") + tab, 1);
      look.See("after a moment", 3);
      look.EndGuide();
    }
    ASSERT_NO_FATAL_FAILURE(look.Paint("butterfly"));
    ASSERT_NO_FATAL_FAILURE(look.FinishIt());
    look.Answer();
    for (const char* const entrance : {"SubmitEggEntrance", "BreakBlockEntrance", "DailySignBtn"}) {
      look.Try(entrance, 3);
      look.See("explains", 2);
      look.EndGuide();
      look.Answer();
    }
    EXPECT_TRUE(
        look.sheet.Save(std::string(folder) + (isTablet ? "/minutes-tablet.png" : "/minutes-phone.png")));
  }
}
