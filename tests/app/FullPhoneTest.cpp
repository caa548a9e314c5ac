#include <gtest/gtest.h>

#include "app/storage/Panel_ClearCache_Loading.h"
#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/FileIOErrorListener.h"
#include "data/GamePrefs.h"
#include "data/GamePrefsKey.h"
#include "data/PathDefine.h"
#include "engine/Files.h"
#include "engine/Text.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "paint/PaintController.h"
#include "sdk/LocalPhone.h"
#include "tests/app/WholeGame.h"
#include "ui/ButtonGuide.h"
#include "ui/MessageBox.h"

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

// The disk fills up or breaks while somebody paints.
class RefusingDisk : public testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(, RefusingDisk, testing::Values(ENOSPC, EROFS, EMFILE, EIO));

TEST_P(RefusingDisk, IsToldOnceAndCostsNoStroke)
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

TEST_P(RefusingDisk, IsKnownToWhoAsksWhetherThePlayerLeaves)
{
  WholeGame game;
  game.Pass(12);
  Files::SetFault(
      [](Files::Step step, const std::string&) { return step == Files::Step::Write ? GetParam() : 0; });
  Files::Save("work", "1", Files::Previous::Keep);
  Files::WaitForAll();
  for (const bool isWell : {false, true}) {
    if (isWell)
      Files::SetFault({});
    if (!isWell) {
      EXPECT_TRUE(game.WaitFor("Panel_DiskFullErrorTip", 2));
      game.GoBack();
      game.Pass(1);
    }
    game.app.SendKey("Escape");
    ASSERT_TRUE(game.WaitFor("Panel_MessageBox"));
    std::string texts;
    for (const Text* const text : game.app.Find("Panel_MessageBox")->GetAllBelow<Text>())
      texts += text->GetText();
    EXPECT_EQ(texts.find("Your paintings are saved.") != texts.npos, isWell) << texts;
    EXPECT_TRUE(game.app.Tap("Panel_MessageBox/btn2_no"));
    game.Pass(1);
  }
}

TEST(FullPhone, IsToldOnceTheWayIsFree)
{
  WholeGame game;
  game.Pass(12);
  game.Touch(game.open[0]);
  ASSERT_TRUE(game.IsPainting(game.open[0]));
  game.Pass(1);
  MessageBox::ShowWith1ButtonOnlyContent(&game, "Something else");
  game.Pass(1);
  Files::SetFault([](Files::Step, const std::string&) { return ENOSPC; });
  Files::Save("anything", "x");
  game.Pass(5);
  EXPECT_FALSE(game.IsShown("Panel_DiskFullErrorTip"));
  MessageBox::Hide();
  EXPECT_TRUE(game.WaitFor("Panel_DiskFullErrorTip", 2));
  Files::SetFault({});
}

TEST(FullPhone, IsToldThoughAGuidePointsSomewhere)
{
  WholeGame game;
  game.Pass(12);
  ButtonGuide::Show(&game, "", {{ButtonGuide::Point, "GameBottomMenu", "Pull up: there is more"}});
  ASSERT_TRUE(game.WaitFor("ButtonGuide"));
  FileIOErrorListener::Instance()->onShowDiskFullTip.Raise();
  EXPECT_TRUE(game.WaitFor("Panel_DiskFullErrorTip", 2));
  EXPECT_FALSE(game.IsShown("ButtonGuide"));
}

// Some stay there for an hour.
TEST(FullPhone, IsToldAboveAPageOnceNothingMoves)
{
  WholeGame game;
  game.Pass(12);
  UIManager::Instance()->ShowWindow("Panel_BlockedPicture");
  game.Pass(1);
  const PopUpPause asInEvents;
  game.app.SendTouch(0, TouchPhase::Began, {5, 900});
  FileIOErrorListener::Instance()->onShowDiskFullTip.Raise();
  game.Pass(3);
  EXPECT_FALSE(game.IsShown("Panel_DiskFullErrorTip"));
  game.app.SendTouch(0, TouchPhase::Ended, {5, 900});
  EXPECT_TRUE(game.WaitFor("Panel_DiskFullErrorTip", 3));
}

// Also in the first picture, once its tutorial has ended: both at a time would hold the player for ever.
TEST(FullPhone, IsToldWhereThePlayerHasGone)
{
  for (const bool isNew : {false, true}) {
    WholeGame game;
    game.Pass(12);
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, isNew);
    std::optional<PopUpPause> pause(std::in_place);
    FileIOErrorListener::Instance()->onShowDiskFullTip.Raise();
    game.Pass(1);
    game.Touch(game.open[0]);
    ASSERT_TRUE(game.app.StepUntil([&] { return game.IsShown("Panel_PaintView"); }));
    pause.reset();
    if (isNew) {
      EXPECT_TRUE(game.WaitFor("Panel_NewUserGuide"));
      game.Pass(3);
      EXPECT_FALSE(game.IsShown("Panel_DiskFullErrorTip"));
      game.app.SendKey("Escape");
    }
    EXPECT_TRUE(game.WaitFor("Panel_DiskFullErrorTip", 3));
  }
}

TEST(FullPhone, OffersToGiveUpWhatCanBeLoadedAgain)
{
  WholeGame game;
  LocalPhone::Current()->SetValue("GetFreeStorageSpace", std::int64_t(20 << 20));
  const std::string& picture = game.open[0];
  game.Touch(picture);
  ASSERT_TRUE(game.IsPainting(picture));
  game.Pass(1);
  game.Finish();
  game.GoBack();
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

TEST(FullPhone, SizesAreShownInWholeUnits)
{
  for (const auto& [bytes, text] : std::vector<std::pair<std::int64_t, std::string>>{
           {0, "0KB"}, {1000, "0KB"}, {1'048'576, "1024KB"}, {1'049'600, "1MB"}, {3'200'000, "3MB"}})
    EXPECT_EQ(Panel_ClearCache_Loading::DescribeSize(bytes), text);
}
