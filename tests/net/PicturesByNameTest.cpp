#include <gtest/gtest.h>

#include <algorithm>
#include <limits>

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "data/PlayerDataProxy.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Paint.h"
#include "net/BonusPicConfigCheckLoader.h"
#include "net/NetBackupPictureDataProxy.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "net/ServerRecords.h"
#include "tests/net/Site.h"

using namespace vessa;
using LoadResult = NetLoadResponseType;
using Names = std::vector<std::string>;

namespace {

// Returns the number of picture names in each request for pictures by name.
std::vector<int> TakeRequests(SampleServer& server)
{
  std::vector<int> counts;
  for (const SampleRequest& request : server.TakeLog()) {
    if (request.path.ends_with("getTargetPicList"))
      counts.push_back(1 + int(std::ranges::count(request.Get("pic_list"), ',')));
  }
  return counts;
}

// Requests pictures by name and records all answers.
struct Ask {
  std::vector<std::pair<LoadResult, Names>> answers;

  void operator()(const Tracked* owner, const Names& names, MultiPicFromType reason)
  {
    NetConfigDataLoadHelper::LoadMultiPicture(
        owner, names, reason, [this](LoadResult result, const FinishLoadPictureConfigArgs* pictures) {
          answers.emplace_back(result, Names());
          for (const auto& picture : pictures ? pictures->picList : std::vector<TempData_GalleryPicture>())
            answers.back().second.push_back(picture.picName);
        });
  }
};

// A game whose server recommends pictures, and which knows the records of some.
struct Recommendations : testing::Test {
  Recommendations()
  {
    StartGame(site.app);
    site.app.StepUntil([] { return NetDataHelper::GetRecommendDataTypeByABTest().has_value(); });
    Ask ask;
    ask(&site.owner, {"koi", "panda", "sunflower"}, MultiPicFromType::GotoPic);
    site.app.StepUntil([&] { return !ask.answers.empty(); });
  }
  static SampleContent MakeRecommending()
  {
    SampleContent content = MakeContent();
    content.switches["recommend_test"] = "B";
    return content;
  }

  Site site{MakeRecommending()};
};

}  // namespace

TEST(PicturesByName, CallersInOneFrameShareARequest)
{
  const std::pair<SampleFault, LoadResult> servers[] = {
      {{.times = 0}, LoadResult::Success},
      {{.path = "getTargetPicList", .status = 500}, LoadResult::Unknown},
      {{.path = "getTargetPicList", .refuses = true}, LoadResult::Unknown},
      {{.path = "getTargetPicList", .delay = std::numeric_limits<double>::infinity()}, LoadResult::Timeout},
  };
  for (const auto& [fault, result] : servers) {
    Site site;
    StartGame(site.app);
    site.server->TakeLog();
    if (fault.times != 0)
      site.server->AddFault(fault);
    const std::string some = "sloth", other = "camera";
    std::vector<Ask> cells(40);
    Ask link, prize, nothing, dead;
    for (std::size_t i = 0; i < cells.size(); ++i)
      cells[i](&site.owner, {i % 2 ? some : other}, MultiPicFromType::GotoPic);
    link(&site.owner, {some, "nobody", "", "../x"}, MultiPicFromType::GotoPic);
    prize(&site.owner, {some}, MultiPicFromType::Sign);
    nothing(&site.owner, {"../x"}, MultiPicFromType::Pet);
    {
      const Tracked owner;
      dead(&owner, {some}, MultiPicFromType::GotoPic);
    }
    site.app.StepUntil([&] { return !prize.answers.empty() && !link.answers.empty(); }, 200);
    StepFor(site.app, 2);
    for (std::size_t i = 0; i < cells.size(); ++i) {
      ASSERT_EQ(cells[i].answers.size(), 1u);
      EXPECT_EQ(cells[i].answers[0].first, result);
      EXPECT_EQ(cells[i].answers[0].second,
                result == LoadResult::Success ? Names{i % 2 ? some : other} : Names());
    }
    EXPECT_EQ(link.answers.size(), 1u);
    EXPECT_EQ(nothing.answers, (decltype(nothing.answers){{LoadResult::Success, {}}}));
    EXPECT_TRUE(dead.answers.empty());
    std::vector<int> requests = TakeRequests(*site.server);
    std::ranges::sort(requests);
    EXPECT_EQ(requests, (std::vector{1, 3}));
    EXPECT_EQ(DataHelper::GetGenericPicData(some) != nullptr, result == LoadResult::Success);
    EXPECT_FALSE(DataHelper::GetGenericPicData("nobody"));
  }
}

TEST(PicturesByName, AreKeptForOfflineUse)
{
  const LastingFolder folder;
  {
    Application app({.dataFolder = folder.path});
    HostServer(MakeContent());
    const Tracked owner;
    Ask ask;
    StartGame(app);
    ask(&owner, {"sloth"}, MultiPicFromType::GotoPic);
    app.StepUntil([&] { return !ask.answers.empty(); });
    // the same caller asks again after it has received an answer
    ask(&owner, {"camera"}, MultiPicFromType::GotoPic);
    app.StepUntil([&] { return ask.answers.size() == 2; });
    app.Step();
  }
  Application app({.dataFolder = folder.path});
  HostServer(MakeContent(0));
  HttpClient::SetOffline(true);
  StartGame(app);
  for (const char* const name : {"sloth", "camera"}) {
    EXPECT_TRUE(DataHelper::GetGenericPicData(name)) << name;
    EXPECT_TRUE(DataHelper::GetPicDataWithType(name, DataHelper::PicTypeInUI::recommend));
    EXPECT_FALSE(NetDataHelper::GetGenericPicData(name, false));
  }
}

// A player has painted a piece of a jigsaw on another device. The game must find the other pieces, even if
// the jigsaw is no longer in any list.
TEST(PicturesByName, OneJigsawPieceLoadsTheOthers)
{
  Site site;
  StartGame(site.app);
  for (const std::string jigsaw : {"fox-puzzle", "treehouse-puzzle"}) {
    Ask ask;
    const std::string piece = jigsaw + "-2";
    ask(&site.owner, {piece}, MultiPicFromType::SyncPic);
    site.app.StepUntil([&] { return !ask.answers.empty(); });
    EXPECT_EQ(ask.answers, (decltype(ask.answers){{LoadResult::Success, {piece}}}));
    const auto group = DataHelper::GetJigsawPictureByPicName(piece);
    ASSERT_TRUE(group);
    ASSERT_EQ(group->Count(), 4);
    for (int i = 0; i < 4; ++i)
      EXPECT_EQ(group->GetPicList()[i]->GetPicNameID(), jigsaw + "-" + std::to_string(i + 1));
  }
}

TEST(PicturesByName, KeepTheirTypeAndJigsawOrder)
{
  Site site;
  StartGame(site.app);
  FinishLoadPictureConfigArgs answer;
  for (const auto& [name, picClass, order] :
       std::vector<std::tuple<const char*, const char*, int>>{{"prize", "Bonus", 0},
                                                              {"day", "Daily", 0},
                                                              {"tale", "Feature", 0},
                                                              {"a", "Jigsaw", 3},
                                                              {"b", "", 1},
                                                              {"c", "Jigsaw", 2},
                                                              {"day", "Daily", 0}}) {
    TempData_GalleryPicture& picture = answer.picList.emplace_back();
    picture.picName = name;
    picture.picClass = picClass;
    picture.picOrder = order;
    picture.picJigsawId = order ? "whole" : "";
  }
  GameResponse::NetLoad::onFinishLoadPictureConfig.Raise(answer);
  EXPECT_FALSE(NetDataHelper::GetBackupPicData("prize"));
  EXPECT_EQ(NetDataHelper::GetBackupPicData("day")->GetPicDataType(), PicDataType::Daily);
  EXPECT_EQ(NetDataHelper::GetBackupPicData("tale")->GetPicDataType(), PicDataType::Feature);
  EXPECT_EQ(NetBackupPictureDataProxy::Get()->GetAllPictureConfig().size(), 5u);
  const auto group = DataHelper::GetJigsawPictureByPicName("b");
  ASSERT_TRUE(group);
  EXPECT_EQ(group, DataHelper::GetJigsawPictureByJigsawId("whole"));
  std::string order;
  for (const PicDataPtr& piece : group->GetPicList())
    order += piece->GetPicNameID() + std::to_string(piece->GetJigsawIndex());
  EXPECT_EQ(order, "a0c1b2");
}

// The picture of a day long ago was painted on another device. It must count as a daily picture, although
// this device hasn't loaded that part of the list.
TEST(PicturesByName, DatedNamesAreDailyPictures)
{
  Site site;
  StartGame(site.app);
  const std::string drawing = "panda", ofDay = drawing + "_20240309";
  Ask ask;
  ask(&site.owner, {drawing, ofDay}, MultiPicFromType::SyncPic);
  site.app.StepUntil([&] { return !ask.answers.empty(); });
  EXPECT_EQ(DataHelper::GetGenericPicData(drawing)->GetPicDataType(), PicDataType::Gallery);
  EXPECT_EQ(DataHelper::GetGenericPicData(ofDay)->GetPicDataType(), PicDataType::Daily);
}

TEST_F(Recommendations, AreRequestedOncePerPicture)
{
  site.server->TakeLog();
  const auto open = [&](const char* name) {
    GameResponse::Paint::onPaintInitFinish.Raise({.picNameID = name});
    StepFor(site.app, 1);
  };
  // koi is a wallpaper, which gets no recommendations
  for (const char* const name : {"sunflower", "sunflower", "koi", "nobody"})
    open(name);
  EXPECT_EQ(std::ranges::count_if(site.server->TakeLog(),
                                  [](const auto& request) { return request.path.ends_with("/recommend"); }),
            1);
  const RecommendData* const list =
      NetDataHelper::GetRecommendPictureList("sunflower", RecommendDataType::ai);
  ASSERT_TRUE(list);
  ASSERT_FALSE(list->picList.empty());
  EXPECT_TRUE(DataHelper::GetGenericPicData(list->picList.front()));
}

// The records of 3200 pictures are missing, as on a new phone of a player who has painted them. They must be
// requested in batches of 1500, one after the other.

TEST(MissingPictureRecords, AreRequestedInBatches)
{
  Site site(MakeContent(4000));
  StartGame(site.app);
  site.server->TakeLog();
  Names names = {"", "../x"};
  for (int i = 0; i < 3200; ++i)
    names.push_back("unknown_" + std::to_string(i));
  names.push_back(names.back());
  site.server->AddFault({.path = "getTargetPicList", .times = 1, .status = 500});
  PicConfigCheckLoader::TryToCheckLoadConfig(names);
  StepFor(site.app, 5);
  EXPECT_TRUE(TakeRequests(*site.server).empty()) << "the data is not ready";
  GlobalData::OfThisRun().dataInitFinished = true;
  StepFor(site.app, 30);
  EXPECT_EQ(TakeRequests(*site.server), std::vector{1500});
  HttpClient::SetOffline(true);
  StepFor(site.app, 60);
  HttpClient::SetOffline(false);
  StepFor(site.app, 20);
  EXPECT_EQ(TakeRequests(*site.server), (std::vector{1500, 1500, 200}));
  PicConfigCheckLoader::TryToCheckLoadConfig(names);
  StepFor(site.app, 5);
  EXPECT_TRUE(TakeRequests(*site.server).empty()) << "nobody is asked twice";
}

TEST(MissingPictureRecords, OfPaintedPicturesAreRequestedAtTheStart)
{
  const LastingFolder folder;
  PlayerSaveRecord save;
  for (int i = 0; i < 3200; ++i)
    save.myPictures.push_back({.picNameID = "unknown_" + std::to_string(i), .isFinished = true});
  Application app({.dataFolder = folder.path});
  Files::Save(PathDefine::GetPlayerSavePath("user"), ToJson(save), Files::Previous::Keep);
  SampleContent content = MakeContent();
  content.switches.clear();  // removes the hot pictures, which are requested by name as well
  const auto server = HostServer(std::move(content));
  server->AddFault({.path = "getTargetPicList", .times = 2, .status = 500});
  StartGame(app);
  GlobalData::OfThisRun().dataInitFinished = true;
  StepFor(app, 100);
  EXPECT_EQ(TakeRequests(*server), (std::vector{1500, 1500})) << "the first one fails twice";
  StepFor(app, 40);
  EXPECT_EQ(TakeRequests(*server), (std::vector{1500, 1500, 200}));
}

TEST(MissingPictureRecords, MustBeLoadedBeforePicturesAreSynced)
{
  Site site;
  StartGame(site.app);
  GlobalData::OfThisRun().dataInitFinished = true;
  PlayerDataProxy& player = *PlayerDataProxy::Get();
  player.SaveFinishedPicBySync("sloth", "300");
  EXPECT_FALSE(DataHelper::IsPictureHasPainted("sloth")) << "no catalogue knows it";
  PicConfigCheckLoader::TryToCheckLoadConfig({"sloth", "otter", "camera"});
  site.app.StepUntil([] { return DataHelper::GetGenericPicData("sloth") != nullptr; });
  player.SaveFinishedPicBySync("sloth", "300");
  player.SavePicByDataRecover("otter", false, 0.5f, "100");
  player.SaveFinishedPicBySync("camera", "200");
  Names names;
  for (const MyPictureInfo* const picture : DataHelper::GetAllMyPic())
    names.push_back(picture->picNameID);
  EXPECT_EQ(names, (Names{"sloth", "camera", "otter"}));
  EXPECT_EQ(DataHelper::GetPictureProgress("otter"), 0.5f);
  EXPECT_EQ(DataHelper::GetRecordFinishedPicCount(), 2);
}

// The player leaves a picture at once and paints another one.
TEST_F(Recommendations, ArriveForASecondPictureAndAfterAFailure)
{
  site.server->AddFault({.path = "/recommend", .times = 1, .delay = 3});
  site.server->AddFault({.path = "/recommend", .times = 2, .body = "{}"});
  for (const char* const picture : {"panda", "sunflower"}) {
    GameResponse::Paint::onPaintInitFinish.Raise({.picNameID = picture});
    StepFor(site.app, 1);
  }
  EXPECT_TRUE(site.app.StepUntil(
      [] { return NetDataHelper::GetRecommendPictureList("sunflower", RecommendDataType::ai) != nullptr; },
      90));
}
