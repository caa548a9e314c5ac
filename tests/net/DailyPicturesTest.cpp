#include <gtest/gtest.h>

#include <map>
#include <set>

#include "engine/base/Clock.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "framework/time/TimeManager.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "net/NetDataManager.h"
#include "tests/net/Site.h"

using namespace vessa;
using Outcome = NetLoadResponseType;

namespace {

Outcome Wait(Application& app, void (*load)(Ref<const Tracked>, NetConfigDataLoadHelper::Answer))
{
  const Tracked owner;
  Outcome result{};
  load(&owner, [&](Outcome answer) { result = answer; });
  app.StepUntil([&] { return result != Outcome::None; });
  return result;
}

}  // namespace

TEST(DailyPictures, ExistForEachOfTheLast60Days)
{
  for (int year = 0; year < 10; ++year) {
    Site site;
    Application& app = site.app;
    // Uses a different day in each year, one minute before midnight UTC, in time zones far from UTC.
    const double date = DateTime(2026 + year, 1 + year, 1 + 3 * year, 23, 59).ToUnixSeconds();
    Clock::SetDeviceTime(date, year % 2 ? 12 * 3600 : -9 * 3600);
    StartGame(app);
    const DateTime today = TimeManager::Instance()->GetDate();

    using namespace NetConfigDataLoadHelper;
    EXPECT_EQ(Wait(app, &LoadDailyPictureListByScrollUp), Outcome::DataIsUnload);
    EXPECT_EQ(Wait(app, &LoadDailyPictureListByPullDown), Outcome::Success);
    EXPECT_EQ(Wait(app, &LoadDailyPictureListByScrollUp), Outcome::Success);
    for (int day = 0; day <= 60; ++day)
      EXPECT_TRUE(NetDataHelper::GetDailyPictureByDayTime(today.AddDays(-day)))
          << today.ToString("yyyyMMdd") << " " << day;
    EXPECT_FALSE(NetDataHelper::CheckDailyDataVisible(today.AddDays(1)));

    bool isAnswered = false;
    LoadGalleryPictureListByPullDown(&site.owner, 0, "All", [&](Outcome, int) { isAnswered = true; });
    app.StepUntil([&] { return isAnswered; });
    const auto* const gallery = NetDataHelper::GetNetPictureList(0);
    ASSERT_TRUE(gallery);
    EXPECT_EQ(NetDataHelper::GetGenericPicData(gallery->front())->GetUnlockDate(), today);
    while (Wait(app, &LoadDailyPictureListByScrollUp) == Outcome::Success)
      continue;
    EXPECT_EQ(Wait(app, &LoadDailyPictureListByScrollUp), Outcome::DataIsEnd);
  }
}

TEST(DailyPictures, FitTheSeasonAndDoNotRepeatForHalfAYear)
{
  const SampleContent content = MakeContent();
  const std::map<std::string, std::set<int>> months = {{"christmas", {12}},    {"halloween", {10}},
                                                       {"easter", {3, 4}},     {"autumn", {9, 10, 11}},
                                                       {"winter", {12, 1, 2}}, {"spring", {3, 4, 5}}};
  const std::map<std::string, std::string> feasts = {{"02-14", "valentine"},
                                                     {"10-31", "halloween"},
                                                     {"12-24", "christmas"},
                                                     {"12-25", "christmas"},
                                                     {"12-31", "newyear"}};
  std::map<std::string, int> turns;
  std::vector<std::string> latest;
  for (DateTime day(2026, 1, 1); day.Year() == 2026; day = day.AddDays(1)) {
    const std::string name = content.GetRecordOfDay(day)["picName"].GetText();
    const SamplePicture* const picture = content.FindPicture(name.substr(0, name.rfind('_')));
    ASSERT_TRUE(picture) << name;
    if (const auto season = months.find(picture->season); season != months.end()) {
      EXPECT_TRUE(season->second.contains(day.Month())) << name;
    }
    const std::string date = day.ToString("MM-dd");
    if (const auto feast = feasts.find(date); feast != feasts.end()) {
      EXPECT_EQ(picture->season, feast->second) << date;
    }
    turns[picture->name]++;
    EXPECT_EQ(std::ranges::count(latest, picture->name), 0) << name << " was there half a year ago";
    latest.push_back(picture->name);
    if (latest.size() > 180)
      latest.erase(latest.begin());
  }
  for (const SamplePicture& picture : content.pictures) {
    if (picture.isDaily && !picture.season.empty()) {
      EXPECT_EQ(turns[picture.name], 1) << picture.name;
    }
  }
  const auto isNew = [&](const char* name, DateTime today) {
    return today - content.calendar.GetDate(*content.FindPicture(name), today) < TimeSpan::FromDays(40);
  };
  EXPECT_TRUE(isNew("pumpkin-night", {2026, 11, 1}));
  EXPECT_FALSE(isNew("pumpkin-night", {2026, 3, 1}));
  EXPECT_EQ(content.ExpandPictures(JsonValue("last 12-01"), {2026, 4, 2}).GetText(), "20251201");
  EXPECT_EQ(content.ExpandPictures(JsonValue("last 12-01"), {2026, 12, 1}).GetText(), "20261201");
}

// The list shows only the first one, so the calendar and the day's reward must expect the same picture.
TEST(DailyPictures, TheFirstOneCountsIfTheServerSendsSeveralForADay)
{
  Site site;
  StartGame(site.app);
  site.server->AddFault({.path = "getDailyList",
                         .body = R"({"data":{"isEnd":true,"picList":[)"
                                 R"({"picName":"first","picUnlockDate":"20260302"},)"
                                 R"({"picName":"second","picUnlockDate":"20260302"}]}})"});
  EXPECT_EQ(Wait(site.app, &NetConfigDataLoadHelper::LoadDailyPictureListByPullDown), Outcome::Success);
  EXPECT_EQ(NetDataHelper::GetDailyPicNameByDate(DateTime(2026, 3, 2)), "first");
}

TEST(OfflineCatalogue, ContainsDailyPicturesAndCollections)
{
  const LastingFolder folder;
  std::vector<std::string> names;
  {
    Application app({.dataFolder = folder.path});
    HostServer(MakeContent());
    StartGame(app);
    EXPECT_EQ(Wait(app, &NetConfigDataLoadHelper::LoadDailyPictureListByPullDown), Outcome::Success);
    names = *NetDataHelper::GetDailyPictureDataList();
    NetDataManager::Instance()->Save();
  }
  for (int run = 0; run < 2; ++run) {  // the second run reads what the first one has saved offline
    Application app({.dataFolder = folder.path});
    HostServer(MakeContent(0));
    HttpClient::SetOffline(true);
    StartGame(app);
    ASSERT_TRUE(NetDataHelper::GetDailyPictureDataList());
    EXPECT_EQ(*NetDataHelper::GetDailyPictureDataList(), names);
    EXPECT_TRUE(NetDataHelper::GetDailyDateRange().haveLocalData);
    EXPECT_GE(NetDataHelper::GetNetFeatureConfigList().size(), 4u);
    EXPECT_EQ(NetDataHelper::GetFeatureRewardCount_hint("stars"), 2);
    const FeaturePicInfo* const info = NetDataHelper::GetPicFeaturePicInfo("owl-wide-awake");
    ASSERT_TRUE(info);
    EXPECT_EQ(info->type, FeatureThemeType::Books);
    NetDataManager::Instance()->Save();
  }
}

// The player has scrolled all lists to their end. The next run shows them until the server has answered. By
// then, the server has more pictures, also on earlier days. Collections are all loaded again.
TEST(SavedLists, AreReplacedByTheServersFirstPage)
{
  const LastingFolder folder;
  const Tracked owner;
  std::vector<std::string> gallery, days;
  std::size_t features = 0;
  for (const int day : {2, 3}) {
    Application app({.dataFolder = folder.path});
    Clock::SetDeviceTime(DateTime(2026, 3, day).ToUnixSeconds(), 0);
    SampleContent content = MakeContent();
    const auto listed = std::ranges::count_if(content.pictures, &SamplePicture::isListed);
    for (std::size_t i = 0; day == 2 && i < content.pictures.size(); i += 40)
      content.pictures[i].isListed = false;
    HostServer(std::move(content));
    StartGame(app);
    using namespace NetConfigDataLoadHelper;
    const auto loadGallery = [&](auto load) {
      Outcome result{};
      load(&owner, 0, "All", [&](Outcome answer, int) { result = answer; });
      app.StepUntil([&] { return result != Outcome::None; });
      return result;
    };
    // The next page can't be loaded before the first one, even if the last run has saved both.
    EXPECT_EQ(Wait(app, &LoadDailyPictureListByScrollUp), Outcome::DataIsUnload);
    EXPECT_EQ(loadGallery(&LoadGalleryPictureListByScrollUp), Outcome::DataIsUnload);
    ASSERT_TRUE(app.StepUntil([] { return !NetDataHelper::IsNetFeatureListNeedRequest(); }));
    if (day == 3) {
      EXPECT_EQ(NetDataHelper::GetNetFeatureConfigList().size(), features);
      EXPECT_EQ(*NetDataHelper::GetDailyPictureDataList(), days);
      EXPECT_EQ(*NetDataHelper::GetNetPictureList(0), gallery);
    }
    EXPECT_EQ(Wait(app, &LoadDailyPictureListByPullDown), Outcome::Success);
    EXPECT_EQ(loadGallery(&LoadGalleryPictureListByPullDown), Outcome::Success);
    while (Wait(app, &LoadFeatureConfigByScrollUp) == Outcome::Success)
      continue;
    while (Wait(app, &LoadDailyPictureListByScrollUp) == Outcome::Success)
      continue;
    while (loadGallery(&LoadGalleryPictureListByScrollUp) == Outcome::Success)
      continue;
    features = NetDataHelper::GetNetFeatureConfigList().size();
    days = *NetDataHelper::GetDailyPictureDataList();
    gallery = *NetDataHelper::GetNetPictureList(0);
    if (day == 3) {
      EXPECT_EQ(std::ssize(gallery), listed);
    }
    EXPECT_EQ(NetDataHelper::GetDailyPictureData(days.back())->GetUnlockDate(), DateTime(2020, 4, 25));
    NetDataManager::Instance()->Save();
  }
}
