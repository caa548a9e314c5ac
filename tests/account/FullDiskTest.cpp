#include <filesystem>
#include <fstream>
#include <sstream>

#include "data/FileHelper.h"
#include "data/GamePrefs.h"
#include "data/GamePrefsKey.h"
#include "data/PathDefine.h"
#include "engine/files/Files.h"
#include "engine/kit/SmallDisk.h"
#include "framework/events/Data.h"
#include "paint/PaintController.h"
#include "picture/PaintRecoverTools.h"
#include "sdk/SDKManager.h"
#include "tests/account/Device.h"

using namespace vessa;

namespace {

// Plays with the data folder on a small disk of its own, which tests can fill up. Skipped if the system
// doesn't allow mounting one.
struct FullDisk : testing::Test {
  void SetUp() override
  {
    if (!disk.IsThere())
      GTEST_SKIP() << "this system lets nobody mount a small disk";
  }
  RunOptions Options() const { return {.dataFolder = disk.path + "/data"}; }

  const SharedAccounts accounts;
  const SmallDisk disk{48};
};

// Data of the player that must survive starts on a full disk.
struct Player {
  Player()
      : id(SDKManager::Instance()->GetSDKUserID()),
        name(DataHelper::GetPlayerLoginData() ? DataHelper::GetPlayerLoginData()->userName : ""),
        note(GamePrefs::GetString("note")),
        hints(DataHelper::GetPropCount(PropType::Hint))
  {
    for (const MyPictureInfo* const work : DataHelper::GetAllMyPic())
      works.push_back(work->picNameID);
  }
  bool operator==(const Player&) const = default;

  std::string id, name, note;
  int hints;
  std::vector<std::string> works;
};

std::string ReadFromDisk(const std::string& path)
{
  return (std::ostringstream() << std::ifstream(path, std::ios::binary).rdbuf()).str();
}

std::size_t CountSteps(const std::string& picture)
{
  const auto painting = FileHelper::LoadPicSaveData(picture);
  return painting ? painting->record.steps.size() : 0;
}

void PaintAndLeave(WholeGame& game, const std::string& picture)
{
  game.Touch(picture);
  ASSERT_TRUE(game.IsPainting(picture));
  game.Pass(1);
  EXPECT_TRUE(game.TakesPaint());
  game.GoBack();
  ASSERT_TRUE(game.WaitFor("GameMainWindow"));
  game.Pass(1);
}

// Paints one area of a picture, returns to the gallery and opens the picture again.
void OpenWork(WholeGame& game, const std::string& picture)
{
  ASSERT_NO_FATAL_FAILURE(PaintAndLeave(game, picture));
  game.Touch(picture);
  ASSERT_TRUE(game.IsPainting(picture));
  game.Pass(1);
  Files::WaitForAll();
}

}  // namespace

TEST_F(FullDisk, LosesNoDataWhenTheGameRestarts)
{
  std::optional<Player> before;
  std::string picture;
  {
    WholeGame game(Options());
    game.Pass(12);
    Settings::Set("account", "anna");
    DataHelper::PlayerLogin(LoginType::Google);
    ASSERT_TRUE(game.app.StepUntil([] { return DataHelper::IsPlayerLogined(); }));
    picture = game.open[0];
    ASSERT_NO_FATAL_FAILURE(PaintAndLeave(game, picture));
    DataHelper::AddPropCount(5, PropType::Hint, PropChangedReason::Editor, {.savesAtOnce = true});
    GamePrefs::SetString("note", "kept");
    before.emplace();
  }
  disk.Fill();
  for (int start = 1; start <= 3; ++start) {
    SCOPED_TRACE(start);
    WholeGame game(Options());
    EXPECT_TRUE(game.app.StepUntil([&] { return Player() == *before; }, 5));
    // Writes more than still fits into the last disk block of the file with text preferences.
    for (int i = 0; i < 100; ++i)
      GamePrefs::SetString("refused " + std::to_string(i), std::string(100, 'x'));
    game.Pass(1);
    disk.Fill();
  }
  disk.MakeRoom();
  WholeGame game(Options());
  EXPECT_TRUE(game.app.StepUntil([&] { return Player() == *before; }, 5));
  EXPECT_EQ(CountSteps(picture), 1u);
}

// The thumbnails of a picture are missing and the disk is full. The game can draw them again but not save
// them, and must show them nevertheless.
TEST_F(FullDisk, StillShowsThumbnailsThatCannotBeSaved)
{
  WholeGame game(Options());
  game.Pass(12);
  const std::string picture = game.open[0];
  ASSERT_NO_FATAL_FAILURE(PaintAndLeave(game, picture));
  for (const auto type : {PicTextureType::Paint_Low, PicTextureType::Paint_High})
    Files::Delete(PathDefine::GetPicTexturePath(picture, type, PicAspectType::Normal));
  Files::WaitForAll();
  disk.Fill();
  struct Screen : Tracked {
    Screen() { GameResponse::Data::onPicDataRecovered.Subscribe(this, &Screen::OnRecovered); }
    void OnRecovered(const PicDataRecoveredArgs& args) { shown = args.picNameID; }
    std::string shown;
  } screen;
  std::optional<bool> isWritten;
  PaintRecoverTools::RecoverPic(&screen, picture, [&](bool success) { isWritten = success; });
  EXPECT_TRUE(game.app.StepUntil([&] { return isWritten.has_value(); }));
  EXPECT_EQ(isWritten, false);
  EXPECT_EQ(screen.shown, picture);
}

// The thumbnail isn't updated if the painting itself couldn't be saved. Thumbnails also leave the remaining
// space to the paintings, which are much smaller.
TEST_F(FullDisk, DoesNotUpdateThumbnailsOfUnsavedPaintings)
{
  std::optional<LastingFolder> after;
  std::string picture;
  const auto readImage = [&](const std::string& folder) {
    return ReadFromDisk(
        folder + "/" +
        PathDefine::GetPicTexturePath(picture, PicTextureType::Paint_Low, PicAspectType::Normal));
  };
  std::string begun;
  {
    WholeGame game(Options());
    game.Pass(12);
    picture = game.open[0];
    ASSERT_NO_FATAL_FAILURE(OpenWork(game, picture));
    begun = readImage(disk.path + "/data");
    disk.Fill();
    game.Finish();
    Files::WaitForAll();
    EXPECT_TRUE(Files::HasRefusedWork());
    after.emplace(disk.path + "/data");
  }
  EXPECT_TRUE(readImage(after->path) == begun);
  WholeGame game({.dataFolder = after->path});
  EXPECT_FALSE(DataHelper::IsPictureHasFinished(picture));
  EXPECT_EQ(CountSteps(picture), 1u);
}

// What a full disk has refused must be saved within 31 seconds after there is room again, even if the player
// does nothing more.
TEST_F(FullDisk, SavesRefusedDataOnceThereIsRoom)
{
  std::optional<LastingFolder> after;
  std::string picture;
  {
    WholeGame game(Options());
    game.Pass(12);
    picture = game.open[0];
    ASSERT_NO_FATAL_FAILURE(OpenWork(game, picture));
    disk.Fill();
    game.Finish();
    EXPECT_TRUE(Files::HasRefusedWork());
    GamePrefs::SetString("note", std::string(10'000, 'x'));
    disk.MakeRoom();
    game.Pass(31);
    Files::WaitForAll();
    EXPECT_FALSE(Files::HasRefusedWork());
    after.emplace(disk.path + "/data");
  }
  for (const auto type : {PicTextureType::Paint_Low, PicTextureType::Paint_High}) {
    const std::string image = PathDefine::GetPicTexturePath(picture, type, PicAspectType::Normal);
    EXPECT_TRUE(std::filesystem::exists(after->path + "/" + image)) << image;
  }
  WholeGame game({.dataFolder = after->path});
  EXPECT_TRUE(DataHelper::IsPictureHasFinished(picture));
  EXPECT_EQ(CountSteps(picture), 6u);
  EXPECT_EQ(GamePrefs::GetString("note").size(), 10'000u);
}

// A painting can be deleted although the disk is full. Saving the shorter list of works needs some space,
// which deleting the picture's thumbnails provides.
TEST_F(FullDisk, StillAllowsDeletingPaintings)
{
  std::optional<LastingFolder> after;
  std::string picture;
  {
    WholeGame game(Options());
    game.Pass(12);
    picture = game.open[0];
    ASSERT_NO_FATAL_FAILURE(PaintAndLeave(game, picture));
    Files::WaitForAll();
    disk.Fill();
    DataHelper::DeletePicSaveData(picture, true);
    Files::WaitForAll();
    EXPECT_FALSE(Files::HasRefusedWork());
    after.emplace(disk.path + "/data");
  }
  WholeGame game({.dataFolder = after->path});
  EXPECT_FALSE(DataHelper::GetMyPic(picture));
  EXPECT_EQ(CountSteps(picture), 0u);
}
