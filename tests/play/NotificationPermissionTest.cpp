#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "phone/LocalPhone.h"
#include "sdk/SDKManager.h"
#include "tests/play/Player.h"

using namespace vessa;

TEST(NotificationPermission, IsRequestedAtTheLaunchSetByTheServer)
{
  const LastingFolder folder;
  Player player({.dataFolder = folder.path}, [] {
    Settings::Set("switches", "notification_popup_switch=0.0.1;test_notification_permissions_times=3");
    SDKManager::Instance()->GetAppVersion();  // creates the simulated phone
    LocalPhone::Current()->SetValue("CheckIsAllowNotification", false);
  });
  for (int launch = 1; launch <= 4; ++launch) {
    player.Wait(2);
    EXPECT_EQ(UIManager::Instance()->IsWindowShown("Panel_NotificationSettingTip"), launch == 3) << launch;
    player.Restart();
  }
}
