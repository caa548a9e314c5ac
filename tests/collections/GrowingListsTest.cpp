#include <set>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/net/HttpClient.h"
#include "gallery/lists/ServerListPage.h"
#include "net/NetEventDataProxy.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

namespace {

using Ids = std::vector<std::string>;

constexpr char switches[] = R"({"event_test":"Collection,Selected,News","selected_test":"B"})";

// Returns a server with collections, sets and news of these names, in this order.
std::shared_ptr<SampleServer> MakeServer(const Ids& ids)
{
  std::string features, sets, news;
  for (std::size_t i = 0; i < ids.size(); ++i) {
    const std::string comma = i > 0 ? "," : "", day = "today-" + std::to_string(i + 1);
    features += comma + Format(R"({"featureId":"f{0}","titleKey":"{0}","unlockDate":"{1}","listPicPath":"",)"
                               R"("detailPicPath":"","featureLength":1,"pics":["picture:picture1"]})",
                               ids[i], day);
    sets += comma + Format(R"({"id":"s{0}","isFeature":0,"titleKey":"{0}","unlockDate":"{1}",)"
                           R"("listPicPath":"","detailPicPath":"","pics":["picture:picture2"]})",
                           ids[i], day);
    news +=
        comma +
        Format(
            R"({"newsId":{0},"picId":"n","filePath":"vessa/1.0/pictures/any.png","title":"{0}","desc":"D",)"
            R"("buttonText":"B","deepLink":"page:tagid:5"})",
            ids[i]);
  }
  return MakeSmallServer(true, switches,
                         {{"features.json", "[" + features + "]"},
                          {"api/collection.json", R"({"list":[)" + sets + "]}"},
                          {"api/getNewsConfig.json", R"({"newsList":[)" + news + "]}"}});
}

struct ServerLists : testing::Test {
  static void Connect(const std::shared_ptr<SampleServer>& server)
  {
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  }
  void ShowPage(const char* tag)
  {
    player.Touch("GameMainWindow/item_News");
    TurnTo(tag);
  }
  void TurnTo(const char* tag)
  {
    player.Touch(std::string("GameMainWindow/") + tag);
    player.Wait(2);
    page = nullptr;
    for (ServerListPage* const one : player.App().Find("NewsWindow")->GetAllBelow<ServerListPage>()) {
      if (one->GetObject().IsActiveInTree() && one->IsMain())
        page = one;
    }
    ASSERT_TRUE(page);
  }
  Ids ListIds() const
  {
    Ids ids;
    for (const ScrollViewItemDataPtr& entry : page->GetScrollView().GetDataList()) {
      if (!entry->GetId().empty())
        ids.push_back(entry->GetId());
    }
    return ids;
  }
  // Returns the id and the vertical position of the entry nearest to the middle of the screen.
  std::pair<std::string, float> GetMiddle() const
  {
    std::pair<std::string, float> middle{"", 1e9f};
    const float wanted = Player::MiddleOfScreen().y;
    page->GetScrollView().ForeachItem([&](ScrollViewItem& item) {
      const float y = Player::MiddleOf(item.GetObject()).y;
      if (std::abs(y - wanted) < std::abs(middle.second - wanted))
        middle = {page->GetScrollView().GetDataByIndex(item.GetDataIndex())->GetId(), y};
    });
    return middle;
  }
  int CountItems() const { return int(page->GetObject().GetAllBelow<ScrollViewItem>().size()); }
  // Changes the list. The entry in the middle of the screen must keep its place, no entry may be listed
  // twice, and no rows may be left over that disappear only later.
  void ExpectCalm(const std::function<void()>& change)
  {
    const auto before = GetMiddle();
    change();
    player.Wait(2);
    const auto after = GetMiddle();
    EXPECT_EQ(after.first, before.first);
    EXPECT_NEAR(after.second, before.second, 1);
    const Ids ids = ListIds();
    EXPECT_EQ(std::set(ids.begin(), ids.end()).size(), ids.size()) << testing::PrintToString(ids);
    const int items = CountItems();
    player.Wait(1);
    EXPECT_EQ(CountItems(), items);
  }

  const std::shared_ptr<SampleServer> before = MakeServer([] {
    Ids ids;
    for (int i = 1; i <= 25; ++i)
      ids.push_back(std::to_string(i));
    return ids;
  }());
  // three new entries, then entry 12, which has moved up; entries 3 and 20 are removed
  const std::shared_ptr<SampleServer> after = MakeServer([] {
    Ids ids{"51", "52", "53", "12"};
    for (int i = 1; i <= 25; ++i) {
      if (i != 3 && i != 12 && i != 20)
        ids.push_back(std::to_string(i));
    }
    return ids;
  }());
  Player player{{}, [this] {
                  Clock::SetDeviceTime(DateTime(2026, 3, 7, 12, 0, 0).ToUnixSeconds(), 0);
                  Connect(before);
                }};
  ServerListPage* page = nullptr;
};

}  // namespace

TEST_F(ServerLists, KeepItemsUniqueAndInPlaceIfTheServersListChanges)
{
  for (const char* const tag : {"tag0", "tag1"}) {
    SCOPED_TRACE(tag);
    Connect(before);
    ShowPage(tag);
    EXPECT_LT(ListIds().size(), 23u) << "everything has come with the first page";
    page->MoveToListItem(ListIds()[6]);
    player.Wait(1);
    Connect(after);
    for (int pages = 0; pages < 3; ++pages)
      ExpectCalm([this] { page->LoadNextPage(); });
    EXPECT_GE(ListIds().size(), 23u) << "it goes on to the end";
  }
}

TEST_F(ServerLists, KeepThePlaceIfAnotherListIsShownAtMidnight)
{
  for (const char* const tag : {"tag0", "tag1"}) {
    SCOPED_TRACE(tag);
    ShowPage(tag);
    for (int pages = 0; pages < 3; ++pages) {
      page->LoadNextPage();
      player.Wait(1);
    }
    page->MoveToListItem(ListIds()[18]);
    player.Wait(1);
    const std::string seen = GetMiddle().first;
    TurnTo("tag2");
    player.App().Step(86400);
    player.Wait(12);
    TurnTo(tag);
    EXPECT_EQ(GetMiddle().first, seen);
  }
}

TEST_F(ServerLists, KeepVisibleNewsInPlaceDuringARefresh)
{
  ShowPage("tag2");
  page->MoveToListItem("8");
  player.Wait(1);
  Connect(after);
  ExpectCalm([] { NetEventDataProxy::Get()->LoadConfigByPullDown({}); });
  EXPECT_EQ(ListIds().size(), 26u);
}

// At midnight, the list gets a new day. The older day that the player is looking at must keep its place.
TEST_F(ServerLists, KeepTheVisibleDayInPlaceAtMidnight)
{
  player.Touch("GameMainWindow/item_Daily");
  player.Wait(2);
  page = player.App().Find("GameMainWindow")->Find("NewDailyWindow")->GetAllBelow<ServerListPage>().at(0);
  const Ids days = ListIds();
  page->MoveToListItem(days[9]);
  player.Wait(1);
  ExpectCalm([this] {
    player.App().Step(86400);
    player.Wait(12);
  });
  EXPECT_GT(ListIds().front(), days.front());
  for (int pages = 0; pages < 3; ++pages)
    ExpectCalm([this] { page->LoadNextPage(); });
}

TEST_F(ServerLists, LogNoErrorIfHiddenWhileScrolling)
{
  ShowPage("tag0");
  player.App().SendWheel(Player::MiddleOfScreen(), {0, -1});
  player.App().Step();
  const std::string before = Log::LastError();
  player.App().Find("NewsWindow")->SetActive(false);
  EXPECT_EQ(Log::LastError(), before);
}
