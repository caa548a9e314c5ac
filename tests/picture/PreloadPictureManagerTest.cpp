#include <gtest/gtest.h>

#include <algorithm>

#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "data/PlayerDataProxy.h"
#include "engine/app/Device.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "net/NetDailyDataProxy.h"
#include "net/NetDataHelper.h"
#include "phone/LocalPhone.h"
#include "picture/PreloadPictureManager.h"
#include "tests/data/KnownPictures.h"
#include "tests/loading/ServedGame.h"

using namespace vessa;

namespace {

constexpr std::int64_t MiB = 1 << 20;

struct PreloadTest : testing::Test {
  PreloadTest()
  {
    SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
    content.switches["pre_load"] = "B";
    server = std::make_shared<SampleServer>(std::move(content));
    StartServedGame(app, server);
    PreloadPictureManager::Instance();
    SetFreeStorage(1000);
    StepFor(app, 2);
    server->TakeLog();
  }
  static void SetFreeStorage(int mebibytes)
  {
    LocalPhone::Current()->SetValue("GetFreeStorageSpace", mebibytes * MiB);
  }
  void Paint(float seconds)
  {
    UIBridge::onLoadPaintPictureFinished.Raise({});
    StepFor(app, seconds);
  }
  void Stop() { UIBridge::onAfterPaintViewExit.Raise({}); }
  // Returns the number of downloaded picture files since the last call.
  int CountDownloads()
  {
    const auto log = server->TakeLog();
    return int(std::ranges::count_if(log, [](const SampleRequest& request) {
      return request.path.find("/pictures/") != std::string::npos;
    }));
  }
  static bool IsPrepared(DateTime day)
  {
    const auto daily = NetDataHelper::GetDailyPictureByDayTime(day);
    return daily && Files::Exists(PathDefine::GetDownloadedImageDataPath(daily->picName));
  }

  Application app;
  std::shared_ptr<SampleServer> server;
};

}  // namespace

TEST_F(PreloadTest, DownloadsTomorrowsPictureWithoutShowingIt)
{
  const DateTime tomorrow = DataHelper::GetDate().AddDays(1);
  Paint(120);
  EXPECT_TRUE(IsPrepared(tomorrow));
  EXPECT_GT(CountDownloads(), 3);
  EXPECT_FALSE(NetDataHelper::CheckDailyDataVisible(tomorrow));
  Stop();
  Paint(30);
  EXPECT_EQ(CountDownloads(), 0) << "all is here";

  app.Step(86400);  // a day passes while the player paints
  StepFor(app, 120);
  Stop();
  Paint(120);
  EXPECT_TRUE(IsPrepared(DataHelper::GetDate().AddDays(1)));
}

TEST_F(PreloadTest, DownloadsNothingOverMobileData)
{
  Paint(15);
  Device::SetOverMobileLine(true);
  CountDownloads();
  StepFor(app, 60);
  EXPECT_EQ(CountDownloads(), 0);
  Device::SetOverMobileLine(false);
  StepFor(app, 5);
  EXPECT_GT(CountDownloads(), 0);
}

TEST_F(PreloadTest, NeedsAHundredMegabytesOfFreeStorage)
{
  for (const auto& [free, loads] : {std::pair(99, false), std::pair(100, true)}) {
    SetFreeStorage(free);
    Stop();
    Paint(60);
    EXPECT_EQ(CountDownloads() > 0, loads) << free;
  }
}

TEST_F(PreloadTest, DoesNotKeepDamagedFiles)
{
  server->AddFault({.path = ".npic", .body = "no picture"});
  const DateTime tomorrow = DataHelper::GetDate().AddDays(1);
  Paint(120);
  EXPECT_TRUE(NetDataHelper::GetDailyPictureByDayTime(tomorrow));
  EXPECT_FALSE(IsPrepared(tomorrow));
}

TEST_F(PreloadTest, PictureCanBeOpenedWhileItIsPreloaded)
{
  server->AddFault({.path = ".npic", .delay = 5});
  const DateTime tomorrow = DataHelper::GetDate().AddDays(1);
  UIBridge::onLoadPaintPictureFinished.Raise({});
  ASSERT_TRUE(app.StepUntil(
      [&] {
        const auto log = server->TakeLog();
        return std::ranges::any_of(log, [](auto& request) { return request.path.ends_with(".npic"); });
      },
      60));
  const Tracked player;
  LoadResultType result = LoadResultType::Failed;
  DataManager::LoadImageData(&player, NetDataHelper::GetDailyPicNameByDate(tomorrow), LoadPriority::Immediate,
                             ImageDataLoadType::CheckUpdate,
                             [&](const HeldImageData&, LoadResultType answer) { result = answer; });
  StepFor(app, 8);
  EXPECT_EQ(result, LoadResultType::Success);
  EXPECT_TRUE(IsPrepared(tomorrow));
}

TEST(PreloadedPictures, AreDeletedIfMoreThanTwentyAreOldAndUnpainted)
{
  for (const auto& [count, isOnePainted] : {std::pair(20, false), {21, false}, {21, true}}) {
    const LastingFolder folder;
    {
      Application app({.dataFolder = folder.path});
      StartServedGame(
          app, std::make_shared<SampleServer>(SampleContent::Load(&SampleContent::ReadShipped).value()));
      if (isOnePainted) {
        MakeKnown({"old_0"});
        PlayerDataProxy::Get()->SaveFinishedPicBySync("old_0", "");
        PlayerDataProxy::Get()->WriteToFile();
      }
      for (int i = 0; i < count; ++i) {
        const std::string name = "old_" + std::to_string(i);
        NetDataHelper::AddPreloadPictureInfo({name, true, true, DataHelper::GetDate().AddDays(-2)});
        Files::Save(PathDefine::GetDownloadedImageDataPath(name), "x");
      }
      NetDataManager::Instance()->Save();
    }
    Application app({.dataFolder = folder.path});
    StartServedGame(app,
                    std::make_shared<SampleServer>(SampleContent::Load(&SampleContent::ReadShipped).value()));
    const bool areMany = count - isOnePainted > 20;
    EXPECT_EQ(Files::List("PicRaw").size(), areMany ? 0u : unsigned(count));
    EXPECT_EQ(NetDataHelper::GetPreloadPictureInfo("old_3") == nullptr, areMany);
  }
}

using MonthlyReward = PreloadTest;

TEST_F(MonthlyReward, IsPaidOnce)
{
  NetDailyDataProxy& daily = *NetDailyDataProxy::Get();
  const std::int64_t month = 1'743'465'600;
  const int before = DataHelper::GetPropCount(PropType::Bucket);
  NetDailyDataProxy::TryAddCanGetDailyMonthReward(month);
  daily.GetMonthlyProgressReward(month);
  daily.GetMonthlyProgressReward(month);
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Bucket), before + 5);
  for (const int hours : {0, 14, -12})  // months begin earlier or later in other time zones
    EXPECT_TRUE(daily.HaveGotMonthlyProgressReward(month + hours * 3600)) << hours;
  EXPECT_FALSE(daily.HaveGotMonthlyProgressReward(month + 30 * 86'400));
  EXPECT_FALSE(NetDailyDataProxy::CanGetDailyMonthReward());
}
