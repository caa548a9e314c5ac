/*
 * Checks which of the game's own video ads are on offer as server lists come and go, and when
 * their files are downloaded or deleted. Refresh raises the config event with a new list and waits
 * for the downloads from the sample server. TakeAll then empties the offer and so reveals its
 * order, while the server's request log shows what was fetched.
 */
#include <algorithm>

#include "ads/InnerVideoDataProxy.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "framework/events/NetLoad.h"
#include "sample/SampleServer.h"
#include "tests/rewards/RewardRun.h"

using namespace vessa;

namespace {

// Tests the list of the game's own video ads, which the server can replace.
struct OwnVideoAds : testing::Test, RewardRun {
  OwnVideoAds()
  {
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
    HttpClient::SetOffline(false);
    // The content of each file is just its name, which is enough because nothing is played here.
    for (const char* const film : {"a", "b"})
      server->SetFile("vessa/1.0/inner_video_ads/" + std::string(film) + ".mp4", film);
  }
  void Refresh(const std::string& list)
  {
    GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({.globalConfig = {{"inner_reward_video", list}}});
    Wait(5);
  }
  static std::string TakeAll()
  {
    std::string names;
    while (const auto film = InnerVideoDataProxy::Get()->Take())
      names += film->name + " ";
    return names;
  }
  int CountDownloads()
  {
    // Taking the log empties it, so this counts the requests since it was last taken.
    const std::vector<SampleRequest> log = server->TakeLog();
    return int(std::ranges::count_if(
        log, [](const SampleRequest& request) { return request.path.ends_with(".mp4"); }));
  }

  const std::shared_ptr<SampleServer> server =
      std::make_shared<SampleServer>(*SampleContent::Load(&SampleContent::ReadShipped));
};

// Only "a" and "b" may come out of this list, once each. The repeated name, the path that leads
// out of the folder, the empty name and the other two packages must not even cause a request, or
// the download counts below would be higher.
constexpr char list[] = R"([
  {"packageName": "test.knotwick", "androidUrl": "https://a.test", "videoName": ["a", "a", "../b", "", "b"]},
  {"packageName": "test.nobody", "androidUrl": "https://a.test", "videoName": ["c"]},
  {"packageName": "test.sowfield", "androidUrl": "", "videoName": ["d"]}])";

}  // namespace

TEST_F(OwnVideoAds, AreBuiltInUntilTheServerSendsAList)
{
  EXPECT_EQ(TakeAll(), "emberlyn sowfield ");
  Refresh(R"([{"packageName": "test.emberlyn", "androidUrl": "https://a.test", "videoName": ["emberlyn"]}])");
  EXPECT_EQ(TakeAll(), "emberlyn ");
  // "emberlyn" is built in, so listing it needs no download.
  EXPECT_EQ(CountDownloads(), 0);
}

TEST_F(OwnVideoAds, AreDownloadedOnceAndDeletedWhenUnlisted)
{
  server->AddFault({.path = "/a.mp4", .cutAfter = 0});
  Refresh(list);
  EXPECT_EQ(TakeAll(), "b ") << "the next one comes though the first one broke off";
  server->ClearFaults();
  // Forgets the requests of the first round, so the count below covers only the second: "a" is
  // fetched again, "b" is already there.
  server->TakeLog();
  Refresh(list);
  EXPECT_EQ(CountDownloads(), 1);
  InnerVideoDataProxy& films = *InnerVideoDataProxy::Get();
  ASSERT_EQ(films.Take()->name, "a") << "what has just arrived goes first";
  // Putting a video back places it behind those still waiting, so "b" now comes first.
  films.PutBack("a");
  EXPECT_EQ(TakeAll(), "b a ");
  Refresh("[]");
  EXPECT_FALSE(films.HasWaitVideo());
  EXPECT_TRUE(Files::List("InnerVideoFile", ".mp4").empty());
}

TEST_F(OwnVideoAds, AreDownloadedAgainIfDamaged)
{
  Refresh(list);
  const std::string playing = InnerVideoDataProxy::Get()->Take()->name;
  ASSERT_EQ(playing, "b");
  Refresh(list);  // the new list also contains the video that is still playing
  // Dropping must remove the video from the renewed offer and delete its file as well, so that the
  // next list fetches it again.
  InnerVideoDataProxy::Get()->Drop(playing);
  EXPECT_EQ(TakeAll(), "a ");
  EXPECT_EQ(Files::List("InnerVideoFile", ".mp4"), std::vector<std::string>{"a.mp4"});
  server->TakeLog();
  Refresh(list);
  EXPECT_EQ(CountDownloads(), 1);
  EXPECT_EQ(TakeAll(), "b a ");
}
