#include "collections/CollectionCard.h"
#include "collections/news/FeatureAndEventRedPointCheckCtrl.h"
#include "engine/base/Clock.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Screens.h"
#include "framework/time/TimeManager.h"
#include "tests/data/RewardDays.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

namespace {

std::string MakeDatedFeature(const std::string& id, const std::string& day)
{
  return R"({"featureId":")" + id + R"(","titleKey":"T","listPicPath":"","detailPicPath":"","unlockDate":")" +
         day + R"(","featureLength":1,)" + R"("pics":["picture:picture1"]})";
}

std::string MakeSet(const std::string& id, bool isBig, const std::string& day)
{
  return R"({"id":")" + id + R"(","isFeature":)" + (isBig ? "1" : "0") + R"(,"titleKey":"T","unlockDate":")" +
         day + R"(","showNewstartDate":"today-9","showNewEndDate":"today+9","pics":["picture:picture1"]})";
}

std::string MakeNews(int id)
{
  return R"({"newsId":)" + std::to_string(id) +
         R"(,"picId":"n","filePath":"vessa/1.0/pictures/any.png","title":"T","desc":"D",)" +
         R"("buttonText":"B","deepLink":"page:tagid:5"})";
}

// The server's lists, and the red dots that the News tab must show for them.
struct Row {
  const char* name;
  const char* switches;
  std::vector<std::string> features, sets, news;
  std::string shown;  // one letter for each red dot: F for collections, S for sets, N for news
};

class NewsRedDots : public testing::TestWithParam<Row> {
protected:
  static std::string Join(const std::vector<std::string>& parts)
  {
    std::string all;
    for (const std::string& part : parts)
      all += (all.empty() ? "" : ",") + part;
    return "[" + all + "]";
  }
  static std::string GetShown()
  {
    std::string shown;
    for (const auto& [letter, type] :
         {std::pair("F", RedPointType::feature), std::pair("S", RedPointType::selectSet),
          std::pair("N", RedPointType::event_)})
      shown += ScreenOpeners::HasNewsRedPoint(type) ? letter : "";
    return shown;
  }
};

}  // namespace

TEST_P(NewsRedDots, MarkNewContentUntilItIsOpened)
{
  const Row& row = GetParam();
  const auto server = MakeSmallServer(false, row.switches,
                                      {{"features.json", Join(row.features)},
                                       {"api/collection.json", R"({"list":)" + Join(row.sets) + "}"},
                                       {"api/getNewsConfig.json", R"({"newsList":)" + Join(row.news) + "}"}});
  const LastingFolder folder;
  Player player({.dataFolder = folder.path}, [&] {
    Clock::SetDeviceTime(DateTime(2026, 3, 7, 12, 0, 0).ToUnixSeconds(), 0);
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  });
  EXPECT_EQ(GetShown(), row.shown);
  player.Restart();
  EXPECT_EQ(GetShown(), row.shown) << "nobody has looked at them";

  auto& control = *FeatureAndEventRedPointCheckCtrl::Instance();
  control.ShowFeatureDetail("new");
  control.ShowSelectSetDetail("new");
  control.OnShowEventListView();
  EXPECT_EQ(GetShown(), "");
  player.Restart();
  EXPECT_EQ(GetShown(), "");
}

// At first, the server refuses all requests, even that for the switch that turns on sets. The red dot for a
// new set must appear once the server answers.
TEST(NewsRedDotsAfterAnOutage, AppearWhenTheServerAnswersAgain)
{
  const auto server =
      MakeSmallServer(false, R"({"event_test":"Collection,Selected,News","selected_test":"B"})",
                      {{"api/collection.json", R"({"list":[)" + MakeSet("new", false, "today") + "]}"}});
  server->AddFault({.refuses = true});
  Player player({}, [&] {
    Clock::SetDeviceTime(DateTime(2026, 3, 7, 12, 0, 0).ToUnixSeconds(), 0);
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  });
  player.Wait(30);
  server->ClearFaults();
  EXPECT_TRUE(player.WaitFor([] { return ScreenOpeners::HasNewsRedPoint(RedPointType::selectSet); }, 80));
}

// Collections are new once a year, so the player may have finished them long ago.
TEST(NewsRedDotsAfterAYear, AreNotForFinishedCollections)
{
  const auto server =
      MakeSmallServer(false, R"({"event_test":"Collection,Selected,News","selected_test":"B"})",
                      {{"features.json", "[" + MakeDatedFeature("new", "today") + "]"},
                       {"api/collection.json", R"({"list":[)" + MakeSet("new", false, "today") + "]}"}});
  const LastingFolder folder;
  Player player({.dataFolder = folder.path},
                [&] { HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server)); });
  const auto countMarks = [&] {
    player.Touch("GameMainWindow/item_News");
    player.Wait(2);
    return ScreenOpeners::HasNewsRedPoint(RedPointType::feature) +
           ScreenOpeners::HasNewsRedPoint(RedPointType::selectSet) +
           std::ranges::count_if(
               player.App().Find("NewsWindow")->GetAllBelow<CollectionCard>(),
               [](CollectionCard* card) { return card->GetObject().Find("newTag")->IsActive(); });
  };
  EXPECT_GE(countMarks(), 3);
  RewardDays::Finish("picture1");
  EXPECT_FALSE(ScreenOpeners::HasNewsRedPoint(RedPointType::feature));
  EXPECT_FALSE(ScreenOpeners::HasNewsRedPoint(RedPointType::selectSet));
  player.Restart();
  EXPECT_EQ(countMarks(), 0);
}

INSTANTIATE_TEST_SUITE_P(
    , NewsRedDots,
    testing::Values(Row{"New",
                        R"({"event_test":"Collection,Selected,News","selected_test":"B"})",
                        {MakeDatedFeature("new", "today")},
                        {MakeSet("new", false, "today")},
                        {MakeNews(1)},
                        "FSN"},
                    Row{"Old",
                        R"({"event_test":"Collection,Selected,News","selected_test":"B"})",
                        {MakeDatedFeature("old", "today-1")},
                        {MakeSet("old", false, "today-1"), MakeSet("big", true, "today")},
                        {},
                        ""},
                    Row{"OneList",
                        "{}",
                        {MakeDatedFeature("new", "today")},
                        {MakeSet("new", false, "today")},
                        {MakeNews(1)},
                        "N"},
                    Row{"NoSets", R"({"event_test":"News"})", {}, {MakeSet("new", false, "today")}, {}, ""}),
    [](const auto& row) { return std::string(row.param.name); });
