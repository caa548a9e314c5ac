/*
 * Takes screenshots of the pet's windows and gathers them in image files for a person to look at,
 * while checking by program that the texts fit. Look starts a headless game, moves it on by a day
 * and leaves it on the home screen. The first test then walks through the windows and hands each
 * one to Look::Add. The second test records how the wardrobe opens just after a hat has been won.
 * Without a target folder, both tests are skipped.
 */
#include <cstdlib>

#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Clock.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/FilmStrip.h"
#include "engine/kit/LastingFolder.h"
#include "pets/PetClothes.h"
#include "pets/PetClothingDetailWindow.h"
#include "pets/PetClothingMgr.h"
#include "pets/PetClothingWindow.h"
#include "tests/data/RewardDays.h"
#include "tests/play/GoHome.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

namespace {

const char* const folder = std::getenv("VESSA_SHEETS");

struct Shown {
  Vec2Int size;
  const char* language;
  bool isDark;
};

// Runs the game on the player's second day, when the pet has arrived.
struct Look {
  // The callback reads now through this, so raising now by 86,500 s and restarting takes the game
  // from 15:00:00 to 15:01:40 on the next day. Because the callback keeps this pointer, a Look
  // must stay where it was built.
  explicit Look(const Shown& screen)
      : player(
            {.drawing = Drawing::Headless, .dataFolder = data.path, .size = screen.size, .pixelScale = 0.5f},
            [this, screen] {
              Clock::SetDeviceTime(now, 0);
              Settings::Set("language", screen.language);
            })
  {
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    ButtonGuide::MarkSeen("HaveShowClickClothingGuide");  // this guide would cover the wardrobe
    UIConfigHelper::SetDarkIsFollowSystemSwitch(false);
    UIConfigHelper::SetDarkSwitch(screen.isDark);
    player.Wait(1);
    now += 86500;
    player.Restart();
    UISkinManager::Instance()->TryChangeSkin(screen.isDark);
    GoHome(player);
  }
  void Add(PictureSheet& sheet, const std::string& caption)
  {
    player.Wait(1.5f);
    sheet.Add(player.App().Screenshot(), caption);
    // Text faults are reported without ending the test, so the sheet still gets its remaining
    // pictures.
    for (const std::string& fault : CheckTexts(UIManager::Instance()->GetCurrentTopWindow()->GetObject()))
      ADD_FAILURE() << caption << ": " << fault;
  }

  // Members are built in this order, and player needs the other two: its options take the folder's
  // path, and its callback reads now.
  const LastingFolder data;
  double now = DateTime(2026, 3, 2, 15, 0, 0).ToUnixSeconds();
  Player player;
};

}  // namespace

// Draws a sheet of the pet's screens for visual checks. Runs only if the environment variable VESSA_SHEETS
// names a folder.
TEST(PetPictureSheet, IsDrawnAndAllTextsFit)
{
  if (!folder)
    GTEST_SKIP();
  // Each pass of the loop below adds 11 pictures: five up to "to paint", three locked items and
  // three more at the end.
  PictureSheet sheet(11, 400);
  for (const Shown& screen : {Shown{{1080, 1920}, "en", false}, Shown{{1080, 2400}, "de", true},
                              Shown{{1536, 2048}, "ja", false}}) {
    Look look(screen);
    look.Add(sheet, "invitation");
    look.player.Touch("PetEntranceWindow/btnClickMe");
    look.Add(sheet, "wardrobe");
    look.player.Touch("tabCoat/unselected");
    look.Add(sheet, "coats");
    look.player.Touch("tabDecorate/unselected");
    look.Add(sheet, "extras");
    PetClothingMgr::Instance()->OpenPetClothingPictureWindow(1001);
    look.player.Wait(1);
    look.Add(sheet, "to paint");
    look.player.GoBack();
    for (const int locked : {1002, 1007, 1013}) {
      PetClothingMgr::Instance()->OpenPetClothingPictureWindow(locked);
      look.Add(sheet, "locked");
      look.player.GoBack();
    }
    look.player.Touch("PetClothingWindow/btnSetting");
    look.Add(sheet, "settings");
    GoHome(look.player);
    look.Add(sheet, "corner");
    look.player.App().Drag({400, 500}, {400, 900}, 0.3f);
    look.Add(sheet, "aside");
  }
  EXPECT_TRUE(sheet.Save(std::string(folder) + "/pet.png"));
}

TEST(FirstHatFilmStrip, IsDrawnForVisualChecks)
{
  if (!folder)
    GTEST_SKIP();
  Look look({{1080, 1920}, "en", false});
  DataHelper::PlayerHandle_ClickPetBtn();
  RewardDays::Begin("mochi-at-the-easel");
  RewardDays::Finish("mochi-at-the-easel");
  look.player.Wait(2);
  // The strip is set up before the wardrobe opens, so that the recording can begin with the
  // opening.
  FilmStrip strip(look.player.App(), 0.15f, 10, 300);
  PetClothingWindow::ShowView(false);
  strip.Record(6);
  EXPECT_TRUE(strip.Save(std::string(folder) + "/first-hat.png"));
}
