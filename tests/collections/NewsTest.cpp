#include "collections/news/NewsItem.h"
#include "engine/base/Clock.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Screens.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

namespace {

std::shared_ptr<SampleServer> MakeNewsServer(const std::vector<std::string>& links,
                                             const std::string& switches = "{}")
{
  std::string list;
  for (const std::string& link : links)
    list += (list.empty() ? "" : ",") + (R"({"newsId":)" + std::to_string(list.size() + 1)) +
            R"(,"picId":"n","filePath":"n.jpg","title":"T","desc":"D","buttonText":"B","deepLink":")" + link +
            "\"}";
  return MakeSmallServer(false, switches, {{"api/getNewsConfig.json", R"({"newsList":[)" + list + "]}"}});
}

std::function<void()> StartWith(std::shared_ptr<SampleServer> server, bool isOffline)
{
  return [=] {
    Clock::SetDeviceTime(DateTime(2026, 3, 7, 12, 0, 0).ToUnixSeconds(), 0);
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
    HttpClient::SetOffline(isOffline);
  };
}

}  // namespace

TEST(News, GetTheirRedDotWhenTheNetworkReturns)
{
  Player player({}, StartWith(MakeNewsServer({"page:tagid:5"}), true));
  const auto isAnnounced = [] { return ScreenOpeners::HasNewsRedPoint(RedPointType::event_); };
  player.Wait(20);
  EXPECT_FALSE(isAnnounced());
  HttpClient::SetOffline(false);
  EXPECT_TRUE(player.WaitFor(isAnnounced, 15)) << "nobody has opened the tab";
}

TEST(News, HaveNoRedDotWhileThePlayerReadsThem)
{
  const auto server = MakeNewsServer({"page:tagid:5"}, R"({"event_test":"News,Collection"})");
  Player player({}, StartWith(server, false));
  ASSERT_TRUE(ScreenOpeners::HasNewsRedPoint(RedPointType::event_));
  player.Touch("GameMainWindow/item_News");
  player.Wait(1);
  EXPECT_FALSE(ScreenOpeners::HasNewsRedPoint(RedPointType::event_));
  EXPECT_FALSE(player.App().Find("NewsWindow/tag0/redTips")->IsActiveInTree());
}

// The server's switches arrive while the tab is open. Tab and page must change their names together.
TEST(News, TabAndPageTitleChangeTogether)
{
  const SampleFault slow{.path = "getGroupConfig", .delay = 8};
  const auto server = MakeSmallServer(false, R"({"event_test":"Collection,News"})");
  server->AddFault(slow);
  Player player({}, StartWith(server, false));
  player.Touch("GameMainWindow/item_News");
  const auto read = [&](const char* path) { return player.App().Find(path)->Get<Text>()->GetText(); };
  for (const char* const name : {"News", "Events"}) {
    EXPECT_TRUE(player.WaitFor([&] { return read("GameMainWindow/item_News/itemNameText") == name; }));
    EXPECT_EQ(read("NewsWindow/header/title"), name);
  }
}

TEST(News, HideButtonsWhoseLinksCannotOpen)
{
  Player player(
      {}, StartWith(MakeNewsServer({"page:tagid:5", "page:flip:7", "id|pellora|https://x.test", ""}), false));
  player.Touch("GameMainWindow/item_News");
  player.Wait(1);
  player.Swipe(300);  // now a part of each item is in view
  player.Wait(1);
  std::string buttons;
  for (const NewsItem* const item : player.App().Find("NewsWindow")->GetAllBelow<NewsItem>()) {
    if (!item->GetObject().IsActiveInTree())
      continue;
    buttons += item->GetObject().Find("button")->IsActive() ? "1" : "0";
    EXPECT_TRUE(item->GetObject().Find("titleTex")->IsActiveInTree()) << "although its image never comes";
  }
  EXPECT_EQ(buttons, "1010");
}
