#include "data/DataHelper.h"
#include "data/DataManager.h"
#include "data/GamePrefs.h"
#include "engine/kit/FilmStrip.h"
#include "framework/events/Common.h"
#include "framework/events/Paint.h"
#include "paint/PaintSetting.h"
#include "paintview/PaintDragCtrl.h"
#include "paintview/PaintTool_QuickPainter.h"
#include "sdk/LocalPhone.h"
#include "tests/paintview/PaintScreen.h"
#include "ui/UISkinManager.h"

using namespace vessa;

namespace {

// The painting screen of a player who owns something.
struct ToolScreen : PaintScreen, Tracked {
  explicit ToolScreen(const RunOptions& options = {}) : PaintScreen(options)
  {
    DataManager::Instance()->LoadData();
    app.StepUntil([] { return DataManager::Instance()->IsDone(); });
    PaintSetting::Get().AllowBucket = true;
    GameResponse::Paint::onPaintHint.Subscribe(this, &ToolScreen::OnPaintHint);
    GameResponse::Paint::onPaintQuickUsed.Subscribe(this, &ToolScreen::OnPaintQuickUsed);
    GameResponse::Paint::onPaintRoom.Subscribe(this, &ToolScreen::OnPaintRoom);
  }
  void OnPaintHint(const PaintHintArgs&) { ++hints; }
  void OnPaintQuickUsed() { ++runs; }
  void OnPaintRoom(const PaintRoomArgs& args) { paintedRooms += args.result == PaintResultType::Success; }

  static void Own(PropType type, int count)
  {
    DataHelper::AddPropCount(count - DataHelper::GetPropCount(type), type, PropChangedReason::Editor);
  }
  std::string LabelOf(const std::string& tool) { return app.Find(tool + "/lb_count")->Get<Text>()->GetText(); }

  int hints = 0, runs = 0, paintedRooms = 0;
};

struct ToolsTest : testing::Test, ToolScreen {};

}  // namespace

TEST_F(ToolsTest, AHintIsSpentWhenItShowsARoom)
{
  Own(PropType::Hint, 2);
  Open({.rooms = 12, .colours = 3, .width = 512, .height = 512});
  EXPECT_EQ(LabelOf("hintTool"), "2");
  EXPECT_TRUE(app.Tap("hintTool/button"));  // without a colour it only reminds of choosing one
  EXPECT_EQ(hints, 0);
  app.StepUntil([&] { return !Palette().IsPlayingAnimation(); });
  Palette().SelectItemByGroupId(1, true);
  Wait(1);
  EXPECT_TRUE(app.Tap("hintTool/button"));
  Wait(1);
  EXPECT_TRUE(app.Tap("hintTool/button"));  // shows the same room again
  Wait(1);
  EXPECT_EQ(hints, 1);
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), 1);
  EXPECT_EQ(LabelOf("hintTool"), "1");
}

TEST_F(ToolsTest, ABucketPaintsTheSelectedColourFirst)
{
  Own(PropType::Bucket, 1);
  Open({.rooms = 40, .colours = 4, .width = 512, .height = 512});
  Palette().SelectItemByGroupId(3, true);
  Wait(1);
  EXPECT_EQ(LabelOf("bucketTool"), "1");
  app.Tap("bucketTool/button");
  Wait(2.8f);
  EXPECT_TRUE(Controller().GetRemainRoomsInGroup(3).empty());
  EXPECT_TRUE(app.StepUntil([&] { return runs == 1; }, 5));
  EXPECT_EQ(paintedRooms, 15);
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Bucket), 0);
  EXPECT_EQ(Controller().GetRemainRoomsInGroup(4).size(), 5u);
  Wait(1);
  EXPECT_EQ(Controller().GetCurrentSelectedGroupID(), 4);
  EXPECT_EQ(LabelOf("bucketTool"), "AD");
}

// To look at

TEST(ToolPictures, TheToolsOverAPicture)
{
  if (!GetSheetFolder())
    GTEST_SKIP();
  PictureSheet sheet(4, 1080);
  for (const bool dark : {false, true}) {
    ToolScreen screen({.drawing = Drawing::Headless});
    UISkinManager::Instance()->TryChangeSkin(dark);
    screen.Own(PropType::Hint, 3);
    screen.Own(PropType::Bucket, 1);
    GamePrefs::SetBool(GamePrefsKey::IsActivatePopReward, true);
    screen.OpenBuiltin("cottage");
    screen.Palette().SelectItemByGroupId(3, true);
    screen.Wait(1);
    GameResponse::Common::onTriggerPopReward.Raise({.duration = 10});
    screen.Wait(2);
    sheet.Add(screen.app.Screenshot(), "tools");
    screen.app.Tap("bucketTool/button");
    screen.Wait(1.5f);
    sheet.Add(screen.app.Screenshot(), "bucket");
  }
  EXPECT_TRUE(sheet.Save(std::string(GetSheetFolder()) + "/tools.png"));
}
