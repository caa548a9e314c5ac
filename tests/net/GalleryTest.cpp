#include <gtest/gtest.h>

#include <algorithm>
#include <limits>
#include <set>

#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "data/PlayerDataProxy.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/kit/KillRuns.h"
#include "engine/net/HttpClient.h"
#include "framework/formats/SExtensions.h"
#include "framework/time/TimeManager.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetConfigDataLoader.h"
#include "net/NetDataHelper.h"
#include "net/NetLoader.h"
#include "net/NetPictureDataProxy.h"
#include "net/NetUrlDefine.h"
#include "net/ServerRecords.h"
#include "sdk/SDKManager.h"
#include "tests/net/Site.h"

using namespace vessa;
using LoadResult = NetLoadResponseType;

namespace {

class GalleryTest : public testing::Test {
protected:
  explicit GalleryTest(SampleContent content = MakeContent()) : site(std::move(content))
  {
    StartGame(site.app);
  }

  LoadResult PullDown(int classId)
  {
    return Wait([&](auto answer) {
      NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(&site.owner, classId, "", answer);
    });
  }
  LoadResult ScrollUp(int classId)
  {
    return Wait([&](auto answer) {
      NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp(&site.owner, classId, "", answer);
    });
  }
  template <class Load>
  LoadResult Wait(Load load)
  {
    LoadResult result{};
    load([&](LoadResult answer, int) { result = answer; });
    EXPECT_EQ(result, LoadResult::None) << "nobody is called while he asks";
    site.app.StepUntil([&] { return result != LoadResult::None; }, 100);
    return result;
  }
  // Loads all pages of the class and returns the names of their pictures.
  std::vector<std::string> LoadAll(int classId)
  {
    EXPECT_EQ(PullDown(classId), LoadResult::Success);
    while (ScrollUp(classId) == LoadResult::Success)
      continue;
    EXPECT_TRUE(NetDataHelper::IsNetPictureListEnd(classId));
    return *NetDataHelper::GetNetPictureList(classId);
  }

  Site site;
};

SampleContent MakeLargeContent()
{
  SampleContent content = MakeContent(10'000);
  content.pageSize = 500;
  return content;
}

class LargeGalleryTest : public GalleryTest {
protected:
  LargeGalleryTest() : GalleryTest(MakeLargeContent()) {}
};

class GalleryPages : public GalleryTest {
protected:
  GalleryPages() : GalleryTest(MakeSmallPages()) {}
  static SampleContent MakeSmallPages()
  {
    SampleContent content = MakeContent();
    content.pageSize = 1;
    return content;
  }
};

}  // namespace

TEST_F(LargeGalleryTest, ListsEachPictureOnce)
{
  const SampleContent content = MakeLargeContent();
  const auto listed = std::ranges::count_if(content.pictures, &SamplePicture::isListed);
  for (const bool isFinishedHidden : {false, true}) {
    UIConfigHelper::SetHideColoredSwitch(isFinishedHidden);
    site.app.Step(86400);  // each list can be requested again on a new day
    const auto all = LoadAll(0);
    EXPECT_EQ(std::ssize(all), listed);
    EXPECT_EQ(std::set(all.begin(), all.end()).size(), all.size());
    for (const int classId : {2, 19, 90}) {
      const auto names = LoadAll(classId);
      const std::string& className = NetDataHelper::GetPicClassById(classId)->name;
      EXPECT_EQ(int(names.size()), std::ranges::count_if(all, [&](const std::string& name) {
                  return NetDataHelper::GetGenericPicData(name)->GetClassName() == className;
                }));
      EXPECT_EQ(std::set(names.begin(), names.end()).size(), names.size());
    }
  }
}

TEST_F(GalleryTest, LoadsTabsAndThumbnailsFromTheServer)
{
  site.app.StepUntil([] { return NetDataHelper::GetAllPicClass()->size() == 17; });
  const auto& classes = *NetDataHelper::GetAllPicClass();
  ASSERT_EQ(classes.size(), 22u);
  EXPECT_EQ(classes[1].name, "For you");

  EXPECT_EQ(PullDown(90), LoadResult::Success);
  const std::string picture = NetDataHelper::GetNetPictureList(90)->front();
  bool isLoaded = false;
  for (const NetUrl& url : {NetUrlDefine::GetPicIconUrl(picture, PicAspectType::Wallpaper, false),
                            NetUrlDefine::GetPicIconUrl(picture, PicAspectType::Normal, true)}) {
    isLoaded = false;
    NetLoader::LoadTexture(url, LoadPriority::Normal,
                           {&site.owner, [&](const NetLoadRequest& request, int, int) {
                              isLoaded = request.texture != nullptr;
                            }});
    site.app.StepUntil([&] { return isLoaded; });
    EXPECT_TRUE(isLoaded);
  }
  EXPECT_FALSE(NetUrlDefine::GetPicImageDataUrl("nobody"));
}

TEST(OfflineGallery, HasTheDataOfAllListedPicturesAfterACrash)
{
  KillRuns runs({.times = 30, .longestSeconds = 0.6f});
  runs.Play([](Application& app, KillRuns::Child& child) {
    HostServer(MakeContent(2000));
    StartGame(app);
    const Tracked owner;
    for (int page = 0;; ++page) {
      bool isAnswered = false;
      const auto load = page % 20 == 0 ? &NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown
                                       : &NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp;
      load(&owner, page / 20 % 2 * 2, "", [&](LoadResult, int) { isAnswered = true; });
      app.StepUntil([&] { return isAnswered; });
      child.Confirm(page);
    }
  });
  runs.Check([&](Application& app, int confirmed) {
    HostServer(MakeContent(0));
    HttpClient::SetOffline(true);
    StartGame(app);
    if (confirmed > 1) {
      ASSERT_EQ(NetDataHelper::GetAllPicClass()->size(), 22u);
      EXPECT_EQ(NetDataHelper::GetAllPicClass()->at(5).name, "Mandalas");
      EXPECT_TRUE(NetDataHelper::GetNetPictureList(0));
    }
    for (const int classId : {0, 2}) {
      const auto* const names = NetDataHelper::GetNetPictureList(classId);
      for (const std::string& name : names ? *names : NetDataHelper::Names()) {
        ASSERT_TRUE(NetDataHelper::GetGenericPicData(name)) << name;
        ASSERT_TRUE(NetUrlDefine::GetPicIconUrl(name, PicAspectType::Normal, false)) << name;
      }
    }
  });
}

TEST(SilentServer, CausesTimeoutsButDoesNotDelayTheStart)
{
  constexpr double never = std::numeric_limits<double>::infinity();
  Site site;
  site.server->AddFault({.delay = never});
  const double start = Clock::GameTime();
  StartGame(site.app);
  EXPECT_LT(Clock::GameTime() - start, 0.5);
  int groupId = 0;
  NetConfigDataLoader::RequestGroupId(&site.owner, [&](LoadResult result, int id) {
    EXPECT_EQ(result, LoadResult::Timeout);
    groupId = id;
  });
  site.app.StepUntil([&] { return groupId != 0; }, 2.1f);
  EXPECT_EQ(groupId, -1);

  std::vector<LoadResult> answers;
  const auto load = [&](int classId) {
    NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(
        &site.owner, classId, "", [&](LoadResult result, int) { answers.push_back(result); });
  };
  // more than the five downloads that a queue runs at the same time
  for (const int classId : {0, 2, 5, 6, 9, 11, 13})
    load(classId);
  site.app.Step(5);
  load(0);
  site.app.StepUntil([&] { return !answers.empty(); }, 1);
  EXPECT_EQ(answers, std::vector{LoadResult::Loading});
  site.server->ClearFaults();
  // All requests end within 12 seconds, so that a waiting player sees a result.
  site.app.StepUntil([&] { return answers.size() == 8; }, 12);
  EXPECT_GE(std::ranges::count(answers, LoadResult::Timeout), 6);
  load(0);
  site.app.StepUntil([&] { return answers.size() == 9; }, 1);
  EXPECT_EQ(answers.back(), LoadResult::Success);
}

TEST_F(GalleryTest, ReloadsACompleteListOnlyOnTheNextDay)
{
  EXPECT_TRUE(NetDataHelper::IsNeedRequestData(93));
  EXPECT_EQ(ScrollUp(93), LoadResult::DataIsUnload);
  EXPECT_EQ(PullDown(93), LoadResult::Success);  // loads the whole class, which has only one page
  const DateTime today = TimeManager::Instance()->GetDate();
  EXPECT_TRUE(NetDataHelper::IsLaodDataInDay(93, today));
  EXPECT_FALSE(NetDataHelper::IsNeedRequestData(93));
  EXPECT_EQ(ScrollUp(93), LoadResult::DataIsEnd);
  EXPECT_EQ(PullDown(93), LoadResult::DataIsEnd);
  EXPECT_EQ(PullDown(1000), LoadResult::Success);
  EXPECT_EQ(PullDown(1000), LoadResult::Success) << "what is recommended changes";

  site.app.Step(86400);
  site.app.Step(2);
  EXPECT_TRUE(NetDataHelper::IsNeedRequestData(93));
  EXPECT_FALSE(NetDataHelper::IsLaodDataInDay(93, TimeManager::Instance()->GetDate()));
  EXPECT_EQ(PullDown(93), LoadResult::Success);
}

TEST_F(GalleryTest, ReloadsAPageRequestedBeforeMidnight)
{
  // The game's clock is 30 seconds slow, so it is still on the previous day. The server's answer corrects it.
  const double midnight = DateTime(2026, 3, 2).ToUnixSeconds();
  Clock::SetDeviceTime(midnight + 10, 0);
  TimeManager::Instance()->UpdateTime(std::uint64_t(midnight - 20));
  EXPECT_EQ(PullDown(93), LoadResult::Success);
  EXPECT_EQ(DataHelper::GetDate().Day(), 2);
  EXPECT_TRUE(NetDataHelper::IsNeedRequestData(93));
  EXPECT_FALSE(NetDataHelper::IsLaodDataInDay(93, DataHelper::GetDate()));
  EXPECT_EQ(PullDown(93), LoadResult::Success);
  EXPECT_EQ(PullDown(93), LoadResult::DataIsEnd);
}

// Some old pictures are new again tomorrow. They are loaded ahead while the last page ends with one of them.
TEST_F(GalleryPages, ContinueAfterPreloadingTomorrowsPictures)
{
  std::vector<TempData_GalleryPicture> tomorrows;
  NetConfigDataLoader::RequestGalleryPictureList(
      &site.owner, {.loadType = LoadType::RefreshAll, .startDate = DataHelper::GetDate().AddDays(1)},
      [&](LoadResult, const auto* page) { tomorrows = page->picList; });
  site.app.StepUntil([&] { return !tomorrows.empty(); });
  EXPECT_EQ(PullDown(0), LoadResult::Success);
  do
    NetDataHelper::AddPreloadPicture(tomorrows);
  while (ScrollUp(0) == LoadResult::Success);
  EXPECT_EQ(std::ssize(*NetDataHelper::GetNetPictureList(0)),
            std::ranges::count_if(MakeContent().pictures, &SamplePicture::isListed));
}

// Earlier versions of the game saved such a picture with tomorrow's date, although it was already listed.
TEST_F(GalleryPages, ContinueIfTheLastPictureHasTomorrowsDate)
{
  EXPECT_EQ(PullDown(0), LoadResult::Success);
  EXPECT_EQ(ScrollUp(0), LoadResult::Success);
  const auto& names = *NetDataHelper::GetNetPictureList(0);
  NetPictureDataProxy::Get()->GetNetPictureData(names.back())->unlockDate = DataHelper::GetDate().AddDays(1);
  EXPECT_EQ(PullDown(0), LoadResult::Success);
  while (ScrollUp(0) == LoadResult::Success)
    continue;
  EXPECT_GE(std::ssize(names), std::ranges::count_if(MakeContent().pictures, &SamplePicture::isListed) - 1);
}

TEST_F(GalleryTest, ForYouListsAllUnpaintedPictures)
{
  constexpr int forYou = 1000;
  std::vector<std::string> left, offered;
  for (const std::string& name : LoadAll(0)) {
    if (left.size() < 8 && !DataHelper::IsJigsawPic(name))
      left.push_back(name);
    else
      PlayerDataProxy::Get()->SaveFinishedPicBySync(name, "1");
  }
  EXPECT_EQ(PullDown(forYou), LoadResult::Success);
  offered = *NetDataHelper::GetNetPictureList(forYou);
  std::ranges::sort(left);
  std::ranges::sort(offered);
  EXPECT_EQ(offered, left);
}

TEST_F(GalleryTest, JigsawPiecesAreInTheRightOrder)
{
  EXPECT_EQ(PullDown(29), LoadResult::Success);
  const auto group = NetPictureDataProxy::Get()->GetJigsawGroupByPicName("lagoon-jigsaw-3");
  ASSERT_TRUE(group);
  std::string order;
  for (const PicDataPtr& piece : group->picList)
    order += piece->GetPicNameID().back() + std::to_string(piece->GetJigsawIndex()) + " ";
  EXPECT_EQ(order, "10 21 32 43 ");
}

TEST(OldGalleryFiles, AreConvertedToTheNewFormat)
{
  const std::string path = PathDefine::GetNetPicConfigSavePath("__GalleryPictureConfigJsonKey");
  const auto encipher = [](const std::string& json) {
    return SExtensions::Encrypt(json, Settings::Get("archive-pass-phrase"));
  };
  Site site;
  HttpClient::SetOffline(true);
  Preferences::Set("__NetPictureDataProxyVersion", 2);
  SDKManager::Instance()->SetSqliteString("__NetPictureConfigPrefKey",
                                          encipher(R"({"classDic": {"Animal": ["bear"]}, "version": 2})"));
  Files::Save(path, encipher(R"({"picList": [{"picName": "bear", "unlockDate": "03/07/2024 00:00:00"}]})"));
  StartGame(site.app);
  ASSERT_TRUE(NetDataHelper::GetNetPictureList(2));
  EXPECT_EQ(*NetDataHelper::GetNetPictureList(2), NetDataHelper::Names{"bear"});
  EXPECT_EQ(NetDataHelper::GetGenericPicData("bear")->GetUnlockDate(), DateTime(2024, 3, 7));
  EXPECT_EQ(Preferences::Get("__NetPictureDataProxyVersion"), 3);
  EXPECT_TRUE(Files::Read(path).starts_with("{\"picList\":[{\"picName\":\"bear\""));
}
