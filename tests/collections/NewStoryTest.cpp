#include "data/DataHelper.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Clock.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "sample/SampleServer.h"
#include "tests/play/Player.h"

using namespace vessa;

// A new story is announced only to players who haven't painted any of its pictures.
TEST(NewStory, IsAnnouncedUnlessAlreadyBegun)
{
  const auto server = std::make_shared<SampleServer>(*SampleContent::Load(&SampleContent::ReadShipped));
  for (const auto& [painted, isNews] : {std::pair("cat", true), std::pair("balloon-takes-off", false)}) {
    SCOPED_TRACE(painted);
    const LastingFolder folder;
    DateTime now(2025, 7, 15, 15);  // the story "balloon" becomes new each year on 16 July
    Player player{{.dataFolder = folder.path}, [&] {
                    Clock::SetDeviceTime(now.ToUnixSeconds(), 0);
                    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
                  }};
    // Loads the story. It is a year old on this day, so it isn't in the lists loaded at the start.
    ScreenOpeners::ShowFeatureStory({.id = "balloon"});
    ASSERT_TRUE(player.WaitFor([] { return DataHelper::GetGenericPicData("balloon-takes-off") != nullptr; }));
    DebugOptions::Do(std::string("SaveOnePicFinished ") + painted);
    now = now.AddDays(1);
    player.Restart();
    ASSERT_TRUE(player.WaitForWindow("SignWindow"));  // at this start, only the check-in opens by itself
    player.Touch("SignWindow/btnSign");
    player.Restart();
    EXPECT_EQ(player.WaitForWindow("Panel_NewStoryTipView"), isNews);
  }
}
