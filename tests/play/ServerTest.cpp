#include "data/GamePrefs.h"
#include "engine/files/Settings.h"
#include "net/NetDataHelper.h"
#include "tests/net/ServerProgram.h"
#include "tests/play/Player.h"

using namespace vessa;

// Runs the sample server as a separate program. During the test, the server ends and is started again.
TEST(SampleServerProgram, ServesPicturesAgainAfterARestart)
{
  auto program = std::make_unique<ServerProgram>("0");
  const std::string host = program->GetHost();
  Player player({}, [&] {
    for (const char* const setting : {"api-host", "cdn-host", "cdn-host-2"})
      Settings::Set(setting, host);
  });
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  ASSERT_TRUE(player.WaitFor([] { return NetDataHelper::GetNetPictureList(0) != nullptr; }));
  ASSERT_TRUE(player.WaitForWindow("SignWindow")) << "with the server's time a new day has come";
  player.GoBack();
  // Closes a pop-up that appears only on some dates. This server has the real date.
  if (UIManager::Instance()->IsWindowShown("Panel_NewStoryTipView"))
    player.GoBack();
  ASSERT_TRUE(UIManager::Instance()->IsAtRestOnTop("GameMainWindow"));
  std::vector<std::string> pictures;
  for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
    const PicDataPtr picture = NetDataHelper::GetGenericPicData(name);
    if (!picture->GetIsLocal() && DataHelper::GetPicUnlokData(name, {}))
      pictures.push_back(name);
  }
  ASSERT_GT(pictures.size(), 2u);
  const auto openAndLeave = [&](const std::string& picture) {
    player.CloseQuestions();
    player.OpenPicture(picture);
    const bool isOpen = player.WaitForWindow("Panel_PaintView");
    player.GoBack();
    EXPECT_TRUE(player.WaitForWindow("GameMainWindow"));
    player.Wait(1);
    return isOpen;
  };
  EXPECT_TRUE(openAndLeave(pictures[0]));
  program = nullptr;
  player.OpenPicture(pictures[1]);
  ASSERT_TRUE(player.WaitForWindow("Panel_MessageBox")) << "it says so once";
  player.Wait(1);
  player.Touch("Panel_MessageBox/btn1_ok");
  ASSERT_TRUE(player.WaitForWindow("GameMainWindow"));
  player.Wait(1);
  program = std::make_unique<ServerProgram>(host.substr(host.find(':') + 1));
  EXPECT_TRUE(openAndLeave(pictures[1]));
}
