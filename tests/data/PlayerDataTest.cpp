#include <gtest/gtest.h>

#include <limits>

#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/PathDefine.h"
#include "data/PlayerDataProxy.h"
#include "data/UIConfigHelper.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "framework/events/Data.h"
#include "framework/events/Paint.h"
#include "loading/DataManager.h"
#include "paint/PaintRuntimeData.h"
#include "tests/data/KnownPictures.h"

namespace vessa {
void RegisterConfig();
void RegisterData();
void RegisterLoading();
}  // namespace vessa

using namespace vessa;

namespace {

// A picture that is painted to the given fraction.
struct Progress : PaintRuntimeData {
  explicit Progress(float progress) : m_progress(progress) {}
  float CalculateTotalPaintProgress() const override { return m_progress; }

private:
  float m_progress;
};

// A run of the game that continues with the data of earlier runs.
struct GameRun {
  explicit GameRun(const std::string& folder) : app({.dataFolder = folder})
  {
    RegisterConfig();
    RegisterData();
    RegisterLoading();
    DataManager::Instance()->LoadData();
    app.StepUntil([] { return DataManager::Instance()->IsDone(); });
  }

  static void Paint(const std::string& name, float progress, bool isFinished = false)
  {
    MakeKnown({name});
    GameResponse::Paint::onSavePaintedData.Raise({.picNameID = name,
                                                  .isFinishPaint = isFinished,
                                                  .runtimeData = std::make_shared<Progress>(progress)});
    if (isFinished)
      GameResponse::Paint::onFinishAllPaint.Raise({.picNameID = name});
  }

  Application app;
};

struct DirtyPictures : Tracked {
  void OnDirty(const PlayerFinishedPicDataDirtyArgs& args) { wereFinished.push_back(args.isFinishedPic); }

  std::vector<bool> wereFinished;
};

std::vector<std::string> NamesOf(const std::vector<const MyPictureInfo*>& pictures)
{
  std::vector<std::string> names;
  for (const MyPictureInfo* const picture : pictures)
    names.push_back(picture->picNameID);
  return names;
}

using Names = std::vector<std::string>;

struct PlayerDataTest : testing::Test {
  const LastingFolder folder;
};

}  // namespace

TEST_F(PlayerDataTest, PicturesLikesAndUnlocksAreKeptAfterARestart)
{
  {
    GameRun run(folder.path);
    EXPECT_FALSE(DataHelper::IsPictureHasPainted("cat"));
    GameRun::Paint("cat", 0.25f);
    GameRun::Paint("tulips", 1, true);
    GameRun::Paint("cat", 0.5f);
    DataHelper::RecordFavouritePic("cat");
    DataHelper::RecordFavouritePic("cat");
    EXPECT_TRUE(UIConfigHelper::IsPictureShowAdTabel("fox"));
    DataHelper::AddWatchUnlockVideoPic("fox");
    DataHelper::AddDislikePicture({"fox", "fox", ""});
    DataHelper::RecordPictureEnterCount("cat");
    DataHelper::RecordPictureEnterCount("cat");
    PlayerDataProxy::Get()->WriteToFile();
  }
  GameRun run(folder.path);
  EXPECT_EQ(NamesOf(DataHelper::GetAllMyPic()), (Names{"cat", "tulips"}));
  EXPECT_EQ(NamesOf(DataHelper::GetAllFinishPic()), Names{"tulips"});
  EXPECT_EQ(DataHelper::GetPictureProgress("cat"), 0.5f);
  EXPECT_TRUE(DataHelper::IsPicHaveFinished("tulips"));
  EXPECT_EQ(*DataHelper::GetAllMyFavouritePic(), Names{"cat"});
  EXPECT_EQ(*DataHelper::GetDislikePicList(), Names{"fox"});
  EXPECT_FALSE(UIConfigHelper::IsPictureShowAdTabel("fox"));
  EXPECT_EQ(DataHelper::GetPictureEnterCount("cat"), 2);
  EXPECT_EQ(DataHelper::GetRecentPicDatas(RecentPicDataType::recentEnter), Names{"cat"});
}

TEST_F(PlayerDataTest, DeletedPictureStaysFinishedAndUnlocked)
{
  GameRun run(folder.path);
  GameRun::Paint("cat", 1, true);
  FileHelper::SavePicData({.picNameID = "cat"});
  DirtyPictures dirty;
  GameResponse::Data::onPlayerFinishedPicDataDirty.Subscribe(&dirty, &DirtyPictures::OnDirty);
  DataHelper::DeletePicSaveData("cat", true);
  EXPECT_EQ(dirty.wereFinished, std::vector{true});
  EXPECT_FALSE(DataHelper::IsPictureHasPainted("cat"));
  EXPECT_TRUE(DataHelper::IsPicHaveFinished("cat"));
  const auto record = std::make_shared<NormalPicture>();
  record->picName = "cat";
  record->unlockType = PicUnlockType::Video;
  EXPECT_TRUE(DataHelper::GetPicUnlokData(record)) << "nobody pays for it again";
  EXPECT_FALSE(FileHelper::LoadPicSaveData("cat"));
  EXPECT_TRUE(PlayerDataProxy::Get()->IsPicDeleted("cat", "0"));
  GameRun::Paint("cat", 1, true);
  EXPECT_FALSE(PlayerDataProxy::Get()->IsPicDeleted("cat", "0"));
}

TEST_F(PlayerDataTest, DeletedDataIsNotRestoredFromABackup)
{
  {
    GameRun run(folder.path);
    // saves twice, so that the copy of the previous save contains a work, too
    for (const char* const name : {"cat", "tulips"}) {
      GameRun::Paint(name, 1, true);
      PlayerDataProxy::Get()->WriteToFile();
    }
    DataHelper::DeletePlayerData();
    EXPECT_EQ(DataHelper::GetAllMyPicCount(), 0);
    Files::WaitForAll();
    Files::Save(PathDefine::GetPlayerSavePath("user"), "damaged");
  }
  GameRun run(folder.path);
  EXPECT_EQ(DataHelper::GetAllMyPicCount(), 0);
  EXPECT_EQ(DataHelper::GetRecordFinishedPicCount(), 0);
}

TEST_F(PlayerDataTest, WatermarkCanBeRemovedForAllOrOnePicture)
{
  GameRun run(folder.path);
  GameRun::Paint("cat", 1, true);
  EXPECT_TRUE(DataHelper::IsPicRemoveWatermark("cat"));
  EXPECT_FALSE(DataHelper::IsPicRemoveWatermark(""));
  UIConfigHelper::SetVipRemoveWatermarkSwitch(false);
  EXPECT_FALSE(DataHelper::IsPicRemoveWatermark("cat"));
  EXPECT_TRUE(DataHelper::RemovePictureWatermark("cat"));
  EXPECT_FALSE(DataHelper::RemovePictureWatermark("cat"));
  EXPECT_TRUE(DataHelper::IsPicRemoveWatermark("cat"));
  EXPECT_FALSE(DataHelper::IsPicRemoveWatermark("tulips"));
  DataHelper::DeletePicSaveData("cat", true);
  GameRun::Paint("cat", 1, true);
  EXPECT_TRUE(DataHelper::IsPicRemoveWatermark("cat")) << "it was paid for";
}

TEST_F(PlayerDataTest, InterruptedDeletionIsCompletedUnlessThePictureWasRepainted)
{
  {
    GameRun run(folder.path);
    const auto now = DataHelper::GetTimeStamp();
    for (const std::string name : {"cat", "tulips"}) {
      GameRun::Paint(name, 0.5f);
      DataHelper::DeletePicSaveData(name, false);
    }
    FileHelper::SavePicData({.picNameID = "cat", .timestamp = std::to_string(now)});
    // this picture was painted again after its deletion
    FileHelper::SavePicData({.picNameID = "tulips", .timestamp = std::to_string(now + 1)});
  }
  GameRun run(folder.path);
  EXPECT_FALSE(FileHelper::LoadPicSaveData("cat"));
  EXPECT_TRUE(FileHelper::LoadPicSaveData("tulips"));
}

TEST_F(PlayerDataTest, DamagedFileIsReplacedByItsBackup)
{
  {
    GameRun run(folder.path);
    GameRun::Paint("cat", 0.25f);
    Files::WaitForAll();
    GameRun::Paint("tulips", 0.25f);
  }
  {
    Application app({.dataFolder = folder.path});
    Files::Save(PathDefine::GetPlayerSavePath("user"), "{\"myPictures\":[{\"picNa");
  }
  GameRun run(folder.path);
  EXPECT_TRUE(DataHelper::IsPictureHasPainted("cat"));
}

TEST_F(PlayerDataTest, InvalidPaintingProgressDoesNotLosePictures)
{
  {
    GameRun run(folder.path);
    GameRun::Paint("cat", std::numeric_limits<float>::quiet_NaN());
    GameRun::Paint("tulips", std::numeric_limits<float>::infinity());
  }
  GameRun run(folder.path);
  EXPECT_EQ(DataHelper::GetAllMyPicCount(), 2);
}

TEST(PlayerSaveData, KeepsOldWatermarkRemovalsAfterDeletingThePicture)
{
  PlayerSaveRecord record, written;
  record.myPictures = {{.picNameID = "cat", .isRemoveWatermark = true}, {.picNameID = "fox"}};
  PlayerSaveData data(record);
  data.RemovePic("cat");
  ASSERT_TRUE(FromJson(data.GetWriter()(), written));
  EXPECT_EQ(written.PicRemoveWaterMark, Names{"cat"});
}

TEST(PlayerSaveData, SortsPicturesFromNewestToOldestWithoutDuplicates)
{
  const std::vector<std::pair<std::string, std::string>> entries = {
      {"old", "5"}, {"first", "70"}, {"odd", "x"}, {"second", "70"}, {"new", "100"}, {"first", "200"}};
  PlayerSaveRecord record;
  for (const auto& [name, time] : entries)
    record.myPictures.push_back({.picNameID = name, .timestamp = time});
  Names names;
  const PlayerSaveData data(record);
  for (const auto& picture : data.GetPics())
    names.push_back(picture->picNameID);
  EXPECT_EQ(names, (Names{"first", "new", "second", "old", "odd"}));
}

TEST(LocalData, LoadsWithinAFewFramesAndIsEmptyBefore)
{
  Application app;
  RegisterConfig();
  RegisterData();
  RegisterLoading();
  EXPECT_EQ(DataHelper::GetAllMyPicCount(), 0);
  EXPECT_TRUE(DataHelper::GetAllMyPic().empty());
  EXPECT_EQ(DataHelper::GetAllMyFavouritePic(), nullptr);
  EXPECT_FALSE(DataHelper::IsPictureHasFinished("cat"));
  EXPECT_FALSE(DataHelper::IsFinishedGuideStep("guide"));
  DataHelper::RecordFavouritePic("cat");
  DataHelper::AddTotalPaintTime(5);
  EXPECT_EQ(DataManager::InstanceNotAutoCreate(), nullptr);
  DataManager::Instance()->LoadData();
  int frames = 0;
  while (!DataManager::Instance()->IsDone() && frames < 100)
    app.Step(), ++frames;
  EXPECT_LE(frames, 15);
  EXPECT_FALSE(DataHelper::IsPicMyFavourite("cat"));
}
