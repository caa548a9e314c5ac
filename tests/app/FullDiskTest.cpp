#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <functional>

#include "app/CheckToShowPopWindowCtrl.h"
#include "app/storage/Panel_ClearCache_Loading.h"
#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/FileIOErrorListener.h"
#include "data/GamePrefs.h"
#include "data/GamePrefsKey.h"
#include "data/PathDefine.h"
#include "data/PlayerDataProxy.h"
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/widgets/Text.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "paint/PaintController.h"
#include "phone/LocalPhone.h"
#include "tests/app/ShowsFullDiskMessage.h"
#include "tests/app/WholeGame.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

static std::int64_t GetUsedSpace()
{
  std::int64_t size = 0;
  for (const char* const folder : {"PicRaw", "PicTex", "PicSave"}) {
    for (const std::string& name : Files::List(folder))
      size += Files::GetSize(std::string(folder) + "/" + name);
  }
  return size;
}

// While the game runs, writing files fails with one of several errors: disk full, read-only, too many open
// files or a broken disk.
class FailingDisk : public testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(, FailingDisk, testing::Values(ENOSPC, EROFS, EMFILE, EIO));

TEST_P(FailingDisk, ShowsOneMessageAndLosesNoStroke)
{
  WholeGame game;
  game.Pass(12);
  const std::string& picture = game.open[0];
  game.Touch(picture);
  ASSERT_TRUE(game.IsPainting(picture));
  game.Pass(1);
  Files::SetFault(
      [](Files::Step step, const std::string&) { return step == Files::Step::Write ? GetParam() : 0; });
  EXPECT_TRUE(game.TakesPaint());
  PaintController::Instance()->CheckSave();
  EXPECT_TRUE(game.WaitFor("Panel_DiskFullErrorTip", 2));
  EXPECT_EQ(game.app.Find("Panel_DiskFullErrorTip/title")->Get<Text>()->GetText(),
            GetParam() == ENOSPC ? "There is no room left" : "Your painting can't be saved right now");
  FileIOErrorListener::Instance()->onShowDiskFullTip.Raise();
  EXPECT_TRUE(game.app.Tap("Panel_DiskFullErrorTip/okbtn"));
  game.Pass(1);
  EXPECT_FALSE(game.IsShown("Panel_DiskFullErrorTip"));
  EXPECT_TRUE(game.TakesPaint());
  Files::SetFault({});
  EXPECT_TRUE(game.TakesPaint());
  game.GoBack();
  EXPECT_TRUE(game.WaitFor("GameMainWindow"));
  Files::WaitForAll();
  const auto painting = FileHelper::LoadPicSaveData(picture);
  ASSERT_TRUE(painting);
  EXPECT_EQ(painting->record.steps.size(), 3u);
}

// The player tries to leave the game with the back key, then by closing the window. Each time the game must
// ask first, because some data couldn't be saved.
TEST_P(FailingDisk, AsksBeforeQuittingWithUnsavedData)
{
  WholeGame game;
  game.Pass(12);
  Files::SetFault(
      [](Files::Step step, const std::string&) { return step == Files::Step::Write ? GetParam() : 0; });
  Files::Save("work", "1", Files::Previous::Keep);
  ASSERT_TRUE(game.WaitFor("Panel_DiskFullErrorTip", 2));
  for (const bool isWindowClosed : {false, true}) {
    if (isWindowClosed)
      game.app.RequestQuit();
    else {
      game.GoBack();
      game.Pass(1);
      game.GoBack();
    }
    ASSERT_TRUE(game.WaitFor("Panel_QuitUnsavedTip", 3));
    EXPECT_FALSE(Application::IsQuitting());
    EXPECT_TRUE(game.app.Tap("Panel_QuitUnsavedTip/btn_stay"));
    game.Pass(1);
    EXPECT_FALSE(game.IsShown("Panel_QuitUnsavedTip"));
  }
  Files::SetFault({});
  game.GoBack();
  ASSERT_TRUE(game.WaitFor("Panel_MessageBox"));
  EXPECT_TRUE(game.app.Tap("Panel_MessageBox/btn2_no"));
  game.Pass(1);
  game.app.RequestQuit();
  EXPECT_TRUE(game.app.StepUntil(&Application::IsQuitting)) << "all is saved now";
  EXPECT_EQ(Files::Read("work"), "1");
}

TEST(FullDisk, AllowsQuittingWithUnsavedData)
{
  WholeGame game;
  game.Pass(1);
  Files::SetFault([](Files::Step, const std::string&) { return ENOSPC; });
  game.app.RequestQuit();
  ASSERT_TRUE(game.WaitFor("Panel_QuitUnsavedTip"));
  EXPECT_TRUE(game.app.Tap("Panel_QuitUnsavedTip/btn_quit"));
  EXPECT_TRUE(game.app.StepUntil(&Application::IsQuitting));
}

// The disk is full when the picture is finished. The message must also appear on the finish screen.
TEST(FullDiskMessage, AppearsWhenAPictureIsFinished)
{
  const LastingFolder folder;
  std::string picture;
  {
    WholeGame game({.dataFolder = folder.path});
    game.Pass(12);
    picture = game.open[0];
    game.Touch(picture);
    ASSERT_TRUE(game.IsPainting(picture));
    game.Pass(1);
    Files::SetFault([](Files::Step, const std::string&) { return ENOSPC; });
    game.PaintAll();
    ASSERT_TRUE(game.WaitFor("Panel_DiskFullErrorTip", 5));
    game.Pass(10);
    EXPECT_TRUE(game.IsShown("Panel_PaintFinish"));
    EXPECT_TRUE(UIManager::Instance()->IsAtRestOnTop("Panel_DiskFullErrorTip")) << "what came later is below";
    game.app.RequestQuit();
    ASSERT_TRUE(game.WaitFor("Panel_QuitUnsavedTip"));
    EXPECT_TRUE(game.app.Tap("Panel_QuitUnsavedTip/btn_stay"));
    game.Pass(1);
    Files::SetFault({});
    game.app.RequestQuit();
    EXPECT_TRUE(game.app.StepUntil(&Application::IsQuitting));
  }
  WholeGame game({.dataFolder = folder.path});
  EXPECT_TRUE(DataHelper::IsPictureHasFinished(picture));
}

// Writing fails in the first ten seconds, when the message about it can't appear yet. The message must follow
// later.
TEST(FullDiskMessage, AppearsLaterIfSavingFailsAtTheStart)
{
  WholeGame game;
  ASSERT_LT(Clock::GameTime(), 9);
  Files::SetFault([](Files::Step, const std::string&) { return ENOSPC; });
  Files::Save("work", "1", Files::Previous::Keep);
  EXPECT_TRUE(game.WaitFor("Panel_DiskFullErrorTip", 10));
}

TEST(FullDiskMessage, ReplacesAGuide)
{
  WholeGame game;
  game.Pass(12);
  ButtonGuide::Show(&game, "", {{ButtonGuide::Point, "GameBottomMenu", "Pull up: there is more"}});
  ASSERT_TRUE(game.WaitFor("ButtonGuide"));
  FileIOErrorListener::Instance()->onShowDiskFullTip.Raise();
  EXPECT_TRUE(game.WaitFor("Panel_DiskFullErrorTip", 2));
  EXPECT_FALSE(game.IsShown("ButtonGuide"));
}

// Checks the message about unsaved work on screens that only open with a picture.
// tests/devtools/WindowsTest.cpp checks it on most other screens.
TEST(FullDiskMessage, AppearsOnPaintingAndFinishScreens)
{
  WholeGame game;
  game.Pass(12);
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, true);
  game.Touch(game.open[0]);
  ASSERT_TRUE(game.WaitFor("Panel_NewUserGuide"));
  game.Pass(1);
  EXPECT_TRUE(ShowsFullDiskMessage(game, "Panel_NewUserGuide"));
  game.GoBack();
  game.Pass(1);
  EXPECT_TRUE(ShowsFullDiskMessage(game, "Panel_PaintView"));
  game.GoBack();
  ASSERT_TRUE(game.WaitFor("GameMainWindow"));
  game.Pass(3);

  ScreenOpeners::StartPicture("owl-wide-awake", false);
  ASSERT_TRUE(game.IsPainting("owl-wide-awake"));
  game.Pass(1);
  game.PaintAll();
  ASSERT_TRUE(game.WaitFor("Panel_FinishTransView"));
  game.Pass(4);
  EXPECT_TRUE(ShowsFullDiskMessage(game, "Panel_FinishTransView"));
  game.app.Tap("Panel_FinishTransView/btn_continue");
  ASSERT_TRUE(game.WaitFor("Panel_StoryFinish"));
  EXPECT_TRUE(ShowsFullDiskMessage(game, "Panel_StoryFinish"));
}

// The message about the full disk waits until the player stops painting. Otherwise the next touch could close
// it unread.
TEST(FullDiskMessage, WaitsUntilThePlayerStopsTouching)
{
  WholeGame game;
  game.Pass(12);
  game.app.SendTouch(0, TouchPhase::Began, {5, 900});
  game.Pass(0.1f);
  FileIOErrorListener::Instance()->onShowDiskFullTip.Raise();
  game.Pass(3);
  EXPECT_FALSE(game.IsShown("Panel_DiskFullErrorTip"));
  game.app.SendTouch(0, TouchPhase::Ended, {5, 900});
  for (int dab = 0; dab < 5; ++dab) {
    game.Pass(0.6f);
    EXPECT_FALSE(game.IsShown("Panel_DiskFullErrorTip"));
    game.app.Tap({5, 900});
  }
  EXPECT_TRUE(game.WaitFor("Panel_DiskFullErrorTip", 2));
}

TEST(FullDisk, OffersToDeleteDownloadsOncePaintingsAreSaved)
{
  WholeGame game;
  LocalPhone::Current()->SetValue("GetFreeStorageSpace", std::int64_t(20 << 20));
  const std::string& picture = game.open[0];
  game.Touch(picture);
  ASSERT_TRUE(game.IsPainting(picture));
  game.Pass(1);
  game.Finish();
  Files::SetFault([](Files::Step, const std::string&) { return ENOSPC; });
  Files::Save("work", "1", Files::Previous::Keep);
  ASSERT_TRUE(game.WaitFor("Panel_DiskFullErrorTip"));
  game.GoBack();
  game.Pass(1);
  game.GoBack();
  ASSERT_TRUE(game.WaitFor("GameMainWindow", 20));
  game.Pass(5);
  EXPECT_FALSE(game.IsShown("Panel_LowMemoryClearCacheTip")) << "it says that his paintings stay";
  Files::SetFault({});
  Files::TryAgain();
  Files::WaitForAll();
  CheckToShowPopWindowCtrl::Instance()->CheckPopViewWhenFinishPainting(picture);
  ASSERT_TRUE(game.WaitFor("Panel_LowMemoryClearCacheTip", 20));
  const std::string file = PathDefine::GetDownloadedImageDataPath(picture);
  EXPECT_TRUE(Files::Exists(file));
  const std::int64_t before = GetUsedSpace();
  game.Pass(1);
  EXPECT_TRUE(game.app.Tap("Panel_LowMemoryClearCacheTip/okbtn"));
  ASSERT_TRUE(game.WaitFor("Panel_ClearCache_Loading"));
  ASSERT_TRUE(game.app.StepUntil([&] { return game.IsVisible("Panel_ClearCache_Loading/finishPanel"); }));
  EXPECT_FALSE(Files::Exists(file));
  EXPECT_TRUE(DataHelper::IsPictureFileLocalExist(picture, PicTextureType::Paint_Low, PicAspectType::Normal));
  const std::string& text =
      game.app.Find("Panel_ClearCache_Loading/finishPanel/finishTxt")->Get<Text>()->GetText();
  EXPECT_NE(text.find(Panel_ClearCache_Loading::DescribeSize(before - GetUsedSpace())), text.npos) << text;
  game.Pass(3);
  EXPECT_FALSE(game.IsShown("Panel_ClearCache_Loading"));

  game.Touch(picture, PicViewType::MyPaint);
  ASSERT_TRUE(game.WaitFor("Panel_PaintDetail"));
  game.Pass(1);
  EXPECT_TRUE(game.app.StepUntil([&] { return game.IsVisible("Panel_PaintDetail/btn_replay"); }))
      << "it is loaded again";
  EXPECT_TRUE(Files::Exists(file));
}

TEST(ClearCacheWindow, ShowsSizesInWholeUnits)
{
  for (const auto& [bytes, text] : std::vector<std::pair<std::int64_t, std::string>>{
           {0, "0KB"}, {1000, "0KB"}, {1'048'576, "1024KB"}, {1'049'600, "1MB"}, {3'200'000, "3MB"}})
    EXPECT_EQ(Panel_ClearCache_Loading::DescribeSize(bytes), text);
}

// The game starts on a disk that can't store images. When there is room again, the images of all works must
// be saved.
TEST(FullDisk, SavesMissingThumbnailsOnceThereIsRoom)
{
  const LastingFolder folder;
  std::vector<std::string> works;
  {
    WholeGame game({.dataFolder = folder.path}, 60);
    std::ranges::copy_if(game.open, std::back_inserter(works), std::not_fn(&DataHelper::IsWallpaperPic));
    ASSERT_GT(works.size(), 25u);
    for (const std::string& picture : works) {
      FileHelper::SavePicData({.picNameID = picture, .timestamp = "1", .record = {{{1, 0, 0}}}});
      PlayerDataProxy::Get()->SavePicByDataRecover(picture, false, 0.2f, "1");
    }
    PlayerDataProxy::Get()->WriteToFile();
  }
  const BeforeStart fullDisk([] {
    Files::SetFault([](Files::Step step, const std::string& path) {
      return step == Files::Step::Write && path.find("PicTex/") != path.npos ? ENOSPC : 0;
    });
  });
  WholeGame game({.dataFolder = folder.path}, 60);
  game.Pass(20);
  const auto isDrawn = [&](const std::string& picture) {
    return std::filesystem::exists(
        folder.path + "/" +
        PathDefine::GetPicTexturePath(picture, PicTextureType::Paint_High, PicAspectType::Normal));
  };
  EXPECT_TRUE(std::ranges::none_of(works, isDrawn));
  EXPECT_GT(Files::CountRefused(), 0);
  Files::SetFault({});
  game.Pass(31);
  const auto areAllDrawn = [&] {
    CatchUpWithWorkers();
    return std::ranges::all_of(works, isDrawn);
  };
  EXPECT_TRUE(game.app.StepUntil(areAllDrawn));
}
