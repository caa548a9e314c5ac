#include <gtest/gtest.h>

#include "data/DataHelper.h"
#include "data/FileIOErrorListener.h"
#include "data/PathDefine.h"
#include "data/PlayerDataProxy.h"
#include "data/PurifierManager.h"
#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "framework/events/Paint.h"
#include "loading/DataManager.h"
#include "phone/LocalPhone.h"
#include "sdk/SDKManager.h"
#include "tests/data/KnownPictures.h"

using namespace vessa;

namespace {

constexpr double GiB = 1 << 30;

// A game with only the parts that cleaning up needs.
struct Game {
  Game()
  {
    DataSets<LocalData>::Fill<PlayerDataProxy>(LocalData::Player);
    DataManager::Instance();
    SDKManager::Instance();
  }
  // Finishes pictures 0 to count - 1 in this order. Each has a downloaded file of 100 bytes.
  void Finish(int count)
  {
    for (int i = 0; i < count; ++i) {
      const std::string name = std::to_string(i);
      MakeKnown({name});
      GameResponse::Paint::onSavePaintedData.Raise({.picNameID = name, .isFinishPaint = true});
      Files::Save(PathDefine::GetDownloadedImageDataPath(name), std::string(100, 'x'));
      for (const char* const image : {"_PL.png", "_PH.png"})
        Files::Save("PicTex/" + name + image, "x");
    }
    Files::WaitForAll();
  }

  Application app;
};

}  // namespace

TEST(DiskCleanup, KeepsOnlyTenDownloadsOnASmallOrAlmostFullDisk)
{
  struct Case {
    double total, free;
    int finished, left;
  };
  for (const Case& test : std::vector<Case>{{64, 12, 13, 13},
                                            {64, 9, 10, 10},
                                            {64, 9, 13, 10},
                                            {32, 30, 13, 10},
                                            {-1 / GiB, -1 / GiB, 13, 10},
                                            {64, -1 / GiB, 13, 13}}) {
    SCOPED_TRACE(test.total + test.free);
    Game game;
    game.Finish(test.finished);
    LocalPhone::Current()->SetValue("GetDeviceTotalBytes", std::int64_t(test.total * GiB));
    LocalPhone::Current()->SetValue("GetFreeStorageSpace", std::int64_t(test.free * GiB));
    std::vector<float> progress;
    std::int64_t freed = -1;
    const Routine clean = PurifierManager::Instance()
                              ->CleanWhenDataLoading([&](float value) { progress.push_back(value); },
                                                     [&](std::int64_t bytes) { freed = bytes; })
                              .Start();
    EXPECT_TRUE(game.app.StepUntil([&] { return clean.IsDone(); }));
    EXPECT_EQ(progress, (std::vector{0.f, 1.f}));
    EXPECT_EQ(freed, (test.finished - test.left) * 100);
    EXPECT_EQ(int(Files::List("PicRaw").size()), test.left);
    EXPECT_TRUE(Files::Exists("PicRaw/" + std::to_string(test.finished - 1) + ".npic"));
  }
}

TEST(DiskCleanup, ReportsFreedBytesWhenClearingTheCache)
{
  Game game;
  game.Finish(3);
  Files::WaitForAll();
  // Replaces a file by a folder, which can't be deleted like a file.
  Files::Delete("PicRaw/1.npic");
  Files::Save("PicRaw/1.npic/file", "");
  std::vector<std::int64_t> sizes;
  bool isFinished = false;
  PurifierManager::Instance()->CleanFinshedData([&](const CleanInfoArg& info) {
    sizes.push_back(info.CleanSizeValue);
    isFinished = info.IsFinished;
  });
  EXPECT_TRUE(game.app.StepUntil([&] { return isFinished; }));
  EXPECT_EQ(sizes.back(), 200);
}

TEST(DiskCleanup, DeletesDownloadsOfFinishedPicturesButNoPaintings)
{
  Game game;
  game.Finish(1);
  FinishLoadPictureConfigArgs wallpaper;
  wallpaper.picList.emplace_back().picName = "tall";
  wallpaper.picList.back().picType = int(PictureSelfType::WallPaper);
  GameResponse::NetLoad::onFinishLoadPictureConfig.Raise(wallpaper);
  GameResponse::Paint::onSavePaintedData.Raise({.picNameID = "tall", .isFinishPaint = true});
  const std::vector<std::string> goes = {"PicRaw/0.npic", "PicTex/0.png",       "PicTex/tall_W.png",
                                         "pAB/0.aba",     "faAB/fa_line_0.aba", "faAB/fa_color_0.aba"};
  const std::vector<std::string> stays = {"PicTex/0_PL.png",      "PicTex/0_PH.png", "PicTex/tall_PL_W.png",
                                          "PicTex/tall_PH_W.png", "PicSave/0.pg",    "PicRaw/new.npic",
                                          "PicTex/new.png"};
  for (const auto* const paths : {&goes, &stays}) {
    for (const std::string& path : *paths)
      Files::Save(path, "x");
  }
  Files::WaitForAll();
  bool isFinished = false;
  PurifierManager::Instance()->CleanFinshedData(
      [&](const CleanInfoArg& info) { isFinished = info.IsFinished; });
  EXPECT_TRUE(game.app.StepUntil([&] { return isFinished; }));
  for (const std::string& path : goes)
    EXPECT_FALSE(Files::Exists(path)) << path;
  for (const std::string& path : stays)
    EXPECT_TRUE(Files::Exists(path)) << path;
}

namespace {

// Counts the warnings about a full disk.
struct Player : Tracked {
  void OnTip() { ++tips; }
  int tips = 0;
};

}  // namespace

TEST(FullDiskMessage, IsRepeatedOnlyAfterAMinute)
{
  Game game;
  Player player;
  FileIOErrorListener::Instance()->onShowDiskFullTip.Subscribe(&player, &Player::OnTip);
  Files::SetFault([](Files::Step, const std::string&) { return ENOSPC; });
  for (const auto& [time, tips] : std::vector<std::pair<float, int>>{{11, 1}, {5, 1}, {60, 1}, {10, 2}}) {
    game.app.Step(time);
    Files::Save("file", std::to_string(Clock::GameTime()));
    Files::WaitForAll();
    game.app.Step();
    game.app.Step();
    game.app.Step();
    EXPECT_EQ(player.tips, tips) << Clock::GameTime();
  }
  Files::SetFault({});
}
