/*
 * Checks which pictures the game recommends for given scores and server settings, and when it asks
 * for new ones. HotGame hosts a sample server; Propose sets the server's answer, Start and
 * ChooseAgain run the game, and GetChoice reads the resulting list from NetDataHelper. Propose
 * must come before the step in which the game asks. The last test uses Site instead and counts
 * requests in the server's log.
 */
#include <gtest/gtest.h>

#include "data/DataHelper.h"
#include "data/PlayerDataProxy.h"
#include "data/ServerConfigHelper.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Common.h"
#include "net/NetDataHelper.h"
#include "net/NetDataManager.h"
#include "net/ServerRecords.h"
#include "tests/net/Site.h"

using namespace vessa;
using Names = std::vector<std::string>;

namespace {

struct Picture {
  std::string name;
  float score;
  int category;
  bool isVideo = false;
};

// The settings are the inside of a JSON object without its braces, so that a test can append
// members to a common text. A video gets unlock_type 1, another picture 0.
JsonValue MakeAnswer(const std::string& settings, const std::vector<Picture>& pictures)
{
  JsonValue config, images = JsonValue::List(), answer;
  FromJson("{" + settings + "}", config);
  for (const Picture& picture : pictures) {
    JsonValue image;
    image.Set("pic_id", picture.name);
    image.Set("score", picture.score);
    image.Set("unlock_type", int(picture.isVideo));
    image.Set("category_ids", JsonValue::List{picture.category});
    images.Add(image);
  }
  answer.Set("config", config);
  answer.Set("images", images);
  return answer;
}

// A game whose server recommends pictures.
struct HotGame {
  explicit HotGame(const std::string& folder = {}) : app({.dataFolder = folder})
  {
    SampleContent content = MakeContent();
    content.switches["test_pic_recommend"] = "on";
    server = HostServer(std::move(content));
  }
  void Propose(const std::string& settings, const std::vector<Picture>& pictures)
  {
    JsonValue envelope;
    envelope.Set("data", MakeAnswer(settings, pictures));
    // Otherwise the answer of an earlier Propose would stay registered beside the new one.
    server->ClearFaults();
    server->AddFault({.path = "recommendHot", .body = ToJson(envelope)});
  }
  void Start()
  {
    StartGame(app);
    StepFor(app, 2);
  }
  // Triggers a new choice of pictures, as new switches from the server do.
  Names ChooseAgain()
  {
    GameResponse::Common::onRefreshNetGlobalConfig.Raise({});
    StepFor(app, 2);
    return GetChoice();
  }
  static Names GetChoice()
  {
    // Copies the list and turns a missing one into an empty one, so both compare equal to {}.
    const Names* const names = NetDataHelper::GetGalleryRecomPicList();
    return names ? *names : Names();
  }

  Application app;
  std::shared_ptr<SampleServer> server;
};

// A and B are videos, and A and C share category 1.
const std::vector<Picture> five = {
    {"A", 9, 1, true}, {"B", 8, 2, true}, {"C", 6, 1}, {"D", 5, 3}, {"E", 4, 4}};

}  // namespace

TEST(HotPictures, AreChosenByScoreAndServerSettings)
{
  struct Case {
    std::string settings;
    std::vector<Picture> pictures;
    Names choice;
  };
  const std::string common = R"("g": 2, "ts1": 0.5, "max_cnt": 4, "max_incentive_video": 1)";
  // With the common settings A leads with 9, B is a second video where one is allowed, and C has
  // A's category, so D and E follow and only three of four places are filled. Video positions
  // count from 1: "2" puts A behind D, in "0,9,3" only 3 fits the list, and "7" leaves A in front.
  const Case cases[] = {
      {common, five, {"A", "D", "E"}},
      {common + R"(, "incentive_video_position": "2")", five, {"D", "A", "E"}},
      {common + R"(, "incentive_video_position": "0,9,3")", five, {"D", "E", "A"}},
      {common + R"(, "incentive_video_position": "7")", five, {"A", "D", "E"}},
      {R"("max_cnt": 4, "max_incentive_video": 0)", five, {"C", "D", "E"}},
      {R"("max_cnt": 2, "max_incentive_video": 2)", five, {"A", "B"}},
      {R"("max_cnt": 1)", five, {}},
      {common, {}, {}},
      {common +
           R"x(, "trigger_rules": "[{\"logic\":\"and\",\"op\":\">\",\"field\":\"finish_cnt\",\"value\":3}]")x",
       five,
       {}},
  };
  for (const Case& test : cases) {
    HotGame game;
    game.Propose(test.settings, test.pictures);
    game.Start();
    EXPECT_EQ(game.GetChoice(), test.choice) << test.settings;
  }
}

TEST(HotPictures, StayForADayAndThenScoreLower)
{
  const LastingFolder folder;
  const std::string settings =
      R"("g": 2, "ts1": 0.5, "max_cnt": 2, "max_incentive_video": 0, "reset_days_cnt": 4)";
  const std::vector<Picture> pictures = {{"a", 10, 1}, {"b", 9, 2}, {"c", 8, 3}, {"d", 5.5f, 4}, {"e", 1, 5}};
  {
    HotGame game(folder.path);
    game.Propose(settings, pictures);
    game.Start();
    EXPECT_EQ(game.GetChoice(), (Names{"a", "b"}));
    DataHelper::AddDislikePicture({"a"});
    EXPECT_EQ(game.ChooseAgain(), (Names{"b", "c"})) << "only the empty place is filled";
  }
  HotGame game(folder.path);
  // Without a connection, b and c can only come from what the first game stored in the folder.
  HttpClient::SetOffline(true);
  game.Start();
  EXPECT_EQ(game.GetChoice(), (Names{"b", "c"})) << "a restart changes nothing";
  DataHelper::RemoveDislikePicture({"a"});
  HttpClient::SetOffline(false);
  game.Propose(settings, pictures);
  game.app.Step(2 * 86400);
  // The scores of pictures that were shown two days ago are halved: a has 5, b 4.5, c 4.
  EXPECT_EQ(game.ChooseAgain(), (Names{"d", "a"}));
  // Five days have then passed since the first choice, more than reset_days_cnt, and the order of
  // the plain scores returns: a 10, b 9.
  game.app.Step(3 * 86400);
  EXPECT_EQ(game.ChooseAgain(), (Names{"a", "b"})) << "what is long ago is forgotten";
}

TEST(PersonalRecommendations, AreNewUnpaintedPicturesEachDay)
{
  SampleContent content = MakeContent();
  content.switches["personalized_test"] = "B";
  content.switches["personalized_limitation_test"] = "0";
  Site site(std::move(content));
  StartGame(site.app);
  // Takes the log, so each call counts only the requests since the previous call.
  const auto count = [&] {
    return std::ranges::count_if(site.server->TakeLog(), [](const SampleRequest& request) {
      return request.path.ends_with("customRecommend");
    });
  };
  StepFor(site.app, 3);
  EXPECT_EQ(count(), 1);
  const Names* const names = NetDataHelper::GetPersonalRecommendPictureList(true);
  ASSERT_TRUE(names);
  EXPECT_LE(names->size(), 18u);
  for (const std::string& name : *names)
    EXPECT_TRUE(DataHelper::GetGenericPicData(name)) << name;
  PlayerDataProxy::Get()->SaveFinishedPicBySync(names->front(), "");
  // Copied because the list behind the pointer may be replaced when the next day's pictures
  // arrive.
  const std::string painted = names->front();
  // New switches on the same day must not cause a second request.
  GameResponse::Common::onRefreshNetGlobalConfig.Raise({});
  StepFor(site.app, 2);
  EXPECT_EQ(count(), 0);
  site.app.Step(86400);
  StepFor(site.app, 3);
  EXPECT_GE(count(), 1);
  const Names& later = *NetDataHelper::GetPersonalRecommendPictureList(false);
  EXPECT_EQ(std::ranges::count(later, painted), 0);
}
