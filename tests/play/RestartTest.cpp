#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/UIConfigHelper.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "engine/sound/Sound.h"
#include "tests/play/Player.h"

using namespace vessa;

// A new player without a network starts the tutorial, paints some rooms, turns the music off and restarts the
// game. The rooms and the setting must be kept.
TEST(Restart, KeepsPaintedAreasAndSettings)
{
  const LastingFolder folder;
  HttpClient::SetOffline(true);
  Player player({.dataFolder = folder.path});
  player.OpenPicture("cottage");
  ASSERT_TRUE(player.WaitForWindow("Panel_NewUserGuide"));
  player.Wait(1);
  player.Touch("Panel_PaintView/blockPanel/view");
  player.Wait(2);
  player.GoBack();  // ends the tutorial
  ASSERT_TRUE(player.WaitFor([] { return !UIManager::Instance()->GetWindow("Panel_NewUserGuide"); }));
  player.PaintColour(1);
  player.PaintColour(4);
  const int rooms = player.CountPaintedRooms();
  EXPECT_GT(rooms, 2);
  player.GoBack();
  ASSERT_TRUE(player.WaitForWindow("GameMainWindow"));
  player.Touch("settingsBtn");
  player.Touch("item_Bgm");
  player.Touch("Panel_GameSetting/closeBtn");

  player.Restart();
  EXPECT_FALSE(UIConfigHelper::GetBgmSwitch());
  EXPECT_EQ(GlobalData::activeDayCount, 1);
  EXPECT_GT(DataHelper::GetPictureProgress("cottage"), 0);
  player.OpenPicture("cottage");
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  EXPECT_EQ(player.CountPaintedRooms(), rooms);
}
