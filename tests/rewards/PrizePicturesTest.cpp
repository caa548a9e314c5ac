#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "rewards/signin/ChristmasSignDataproxy.h"
#include "rewards/signin/SignIn.h"
#include "sample/SampleServer.h"
#include "tests/play/Player.h"
#include "tests/rewards/TakeReward.h"
#include "tests/rewards/Wealth.h"

using namespace vessa;

// A prize picture is replaced by props only if the player already has the picture, not because the server
// sends the picture's record late.
TEST(PrizePictures, AreKeptWhenTheServerAnswersLate)
{
  const SampleFault faults[] = {{.path = "getTargetPicList", .delay = 0},
                                {.path = "getTargetPicList", .delay = 1.5},
                                {.path = "getTargetPicList", .delay = 20},
                                {.path = "getTargetPicList", .times = 1, .status = 500}};
  const struct {
    DateTime day;
    int signedBefore;
    std::string entrance, button;
  } places[] = {{{2026, 3, 2}, 6, "", "SignWindow/btnSign"},
                {{2025, 2, 11}, 0, "ValentineSignBtn", "ValentineSignWindow/sign/btnCanGet"}};
  for (const auto& place : places) {
    for (const SampleFault& fault : faults) {
      SCOPED_TRACE(place.button + " " + std::to_string(fault.delay));
      const LastingFolder folder;
      const auto server = std::make_shared<SampleServer>(*SampleContent::Load(&SampleContent::ReadShipped));
      double now = place.day.AddHours(15 - 24).ToUnixSeconds();
      server->AddFault({.path = "getTargetPicList", .status = 500});
      Player player({.dataFolder = folder.path}, [&] {
        Clock::SetDeviceTime(now, 0);
        Settings::Set("switches", "checkin_test=0");
        HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
      });
      for (int i = 0; i < place.signedBefore; ++i)
        DataHelper::TryToSignForTest();
      server->ClearFaults();
      server->AddFault(fault);
      now += 86400;
      player.Restart();
      const Wealth before = Wealth::OfPlayer();
      if (!place.entrance.empty() && !player.WaitForWindow("ValentineSignWindow"))
        player.Touch(place.entrance);
      player.WaitFor([&] { return player.App().Tap(place.button); });
      TakeReward(player);
      ASSERT_TRUE(
          player.WaitFor([&] { return Wealth::OfPlayer().pics.size() == before.pics.size() + 1; }, 90));
      EXPECT_EQ(Wealth::OfPlayer().props, before.props);
    }
  }
}
