#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "engine/base/Clock.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "framework/time/TimeManager.h"
#include "net/NetDataHelper.h"
#include "tests/play/Player.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

// Plays one picture a day for two weeks with the same data. Language, skin, screen size and time zone change
// from day to day.
TEST(PlayerProgress, CountsEachDayAndEachBegunPicture)
{
  const LastingFolder folder;
  constexpr int days = 14;
  const double firstAfternoon = DateTime(2026, 3, 2, 15, 0, 0).ToUnixSeconds();
  const Vec2Int screens[] = {{1080, 1920}, {1080, 2400}, {1536, 2048}};
  const char* const languages[] = {"en", "de", "ja"};
  for (int day = 0; day < days; ++day) {
    SCOPED_TRACE(day);
    Player player({.dataFolder = folder.path, .size = screens[day % 3]}, [&] {
      Clock::SetDeviceTime(firstAfternoon + day * 86400.0, day % 5 * 3600);
      Settings::Set("language", languages[day / 2 % 3]);
    });
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    player.Wait(2);
    // Closes pop-ups that appear on some days.
    for (const char* const greeting : {"SignWindow", "Panel_BillboardView"}) {
      if (UIManager::Instance()->IsWindowShown(greeting)) {
        player.GoBack();
        player.Wait(2);
      }
    }
    EXPECT_EQ(GlobalData::activeDayCount, day + 1);
    EXPECT_EQ(DataHelper::GetAllMyPicCount(), day);
    UISkinManager::Instance()->TryChangeSkin(day % 2 == 1);

    for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
      if (DataHelper::IsPictureHasPainted(name) || !DataHelper::GetPicUnlokData(name, {}))
        continue;
      player.OpenPicture(name);
      break;
    }
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    player.Wait(1);
    player.PaintColour(1);
    EXPECT_GT(player.CountPaintedRooms(), 0);
    player.GoBack();
    ASSERT_TRUE(player.WaitForWindow("GameMainWindow"));
    if (day % 5 != 4)
      continue;
    player.Touch("settingsBtn");  // midnight passes while the settings are open
    player.App().Step(10 * 3600);
    player.Wait(2);
    EXPECT_EQ(GlobalData::activeDayCount, day + 2);
    player.GoBack();
    EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Panel_GameSetting"));
  }
}
