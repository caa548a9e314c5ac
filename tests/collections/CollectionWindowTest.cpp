#include "collections/CollectionWindow.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Data.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

namespace {

// Returns a collection with these pictures. Its reward is "picture12".
std::string MakeCollection(const std::string& id, const std::vector<int>& pictures)
{
  std::string names;
  for (const int picture : pictures)
    names += Format(R"({0}"picture:picture{1}")", names.empty() ? "" : ",", picture);
  return Format(R"({"featureId":"{0}","titleKey":"{0}","descKey":"","unlockDate":"today-2","listPicPath":"",)"
                R"("detailPicPath":"","featureLength":{1},"pics":[{2}],)"
                R"("rewardList":[{"rewardType":"Picture","rewardCount":1,"extraInfo":"picture:picture12"}]})",
                id, int(pictures.size()), names);
}

struct OpenCollection : testing::Test {
  void Start(const std::vector<std::string>& collections)
  {
    std::string list;
    for (const std::string& collection : collections)
      list += (list.empty() ? "" : ",") + collection;
    server = MakeSmallServer(false, "{}", {{"features.json", "[" + list + "]"}});
    if (player)
      player->Restart();
    else
      player = std::make_unique<Player>(PlayerOptions{.dataFolder = folder.path}, [this] {
        Clock::SetDeviceTime(DateTime(2026, 3, 7, 12, 0, 0).ToUnixSeconds(), 0);
        HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
      });
  }
  bool Shows(const std::string& picture)
  {
    player->Wait(1);
    auto* const top = dynamic_cast<CollectionWindow*>(UIManager::Instance()->GetCurrentTopWindow());
    return top && top->GetPictureRectTransform(picture);
  }

  const LastingFolder folder;
  std::shared_ptr<SampleServer> server;
  std::unique_ptr<Player> player;
};

}  // namespace

// The server adds a picture to a collection that the player has already finished.
TEST_F(OpenCollection, KeepsItsRewardPictureWhenItGrows)
{
  Start({MakeCollection("few", {1, 2})});
  ScreenOpeners::ShowFeatureTheme({.id = "few"});
  EXPECT_FALSE(Shows("picture12"));
  for (const char* const picture : {"picture1", "picture2"})
    DebugOptions::Do(std::string("SaveOnePicFinished ") + picture);
  GameResponse::Data::onMyPictureSyncFinish.Raise({});
  EXPECT_TRUE(Shows("picture12"));

  Start({MakeCollection("few", {1, 2, 3})});
  ScreenOpeners::ShowFeatureTheme({.id = "few"});
  EXPECT_TRUE(Shows("picture3"));
  EXPECT_TRUE(Shows("picture12"));
}

// A link opens a collection. While its window slides in, the player touches another one in the list behind.
TEST_F(OpenCollection, IsNotReplacedByATouchOnAnother)
{
  Start({MakeCollection("first", {1}), MakeCollection("second", {2})});
  ScreenOpeners::ShowFeatureTheme({.id = "first", .playAnimation = true});
  player->Wait(0.1f);
  ScreenOpeners::ShowFeatureTheme({.id = "second", .playAnimation = true});
  EXPECT_TRUE(Shows("picture1"));
  GameResponse::Data::onMyPictureSyncFinish.Raise({});
  EXPECT_TRUE(Shows("picture1"));
}
