#include "analytics/StatisticsProxy.h"
#include "app/DataSaver.h"
#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/GamePrefs.h"
#include "engine/kit/FilmStrip.h"
#include "engine/scene/Group.h"
#include "framework/GameSystem.h"
#include "framework/events/Common.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "loading/DataManager.h"
#include "paint/PaintSetting.h"
#include "paintview/PaintDragCtrl.h"
#include "paintview/PaintTool_QuickPainter.h"
#include "phone/LocalPhone.h"
#include "tests/paintview/PaintScreen.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

namespace {

// The painting screen with the player's hints, buckets and tokens.
struct ToolScreen : PaintScreen, Tracked {
  explicit ToolScreen(const RunOptions& options = {}) : PaintScreen(options)
  {
    DataManager::Instance()->LoadData();
    app.StepUntil([] { return DataManager::Instance()->IsDone(); });
    PaintSetting::Get().AllowBucket = true;
    GameResponse::Paint::onPaintHint.Subscribe(this, &ToolScreen::OnPaintHint);
    GameResponse::Paint::onPaintQuickUsed.Subscribe(this, &ToolScreen::OnPaintQuickUsed);
    GameResponse::Paint::onPaintRoom.Subscribe(this, &ToolScreen::OnPaintRoom);
    UIBridge::onUseBucket.Subscribe(this, &ToolScreen::OnUseBucket);
  }
  void OnPaintHint() { ++hints; }
  void OnPaintQuickUsed() { ++runs; }
  void OnUseBucket() { hasBegunBucket = true; }
  void OnPaintRoom(const PaintRoomArgs& args)
  {
    if (args.result != PaintResultType::Success)
      return;
    ++paintedRooms;
    buckets += std::exchange(hasBegunBucket, false);
  }

  void Close()
  {
    Controller().ResetPaint();
    UIManager::Instance()->HideWindow("Panel_PaintView", false);
    DataHelper::DeletePicSaveData("test", true);
  }
  static void Own(PropType type, int count)
  {
    DataHelper::AddPropCount(count - DataHelper::GetPropCount(type), type, PropChangedReason::Editor);
  }
  std::string LabelOf(const std::string& tool)
  {
    return app.Find(tool + "/lb_count")->Get<Text>()->GetText();
  }

  int hints = 0, runs = 0, paintedRooms = 0;
  int buckets = 0;  // number of buckets that have painted something
  bool hasBegunBucket = false;
};

struct ToolsTest : testing::Test, ToolScreen {};

}  // namespace

TEST_F(ToolsTest, HintIsSpentWhenItShowsAnArea)
{
  Own(PropType::Hint, 2);
  Open({.rooms = 12, .colours = 3, .width = 512, .height = 512});
  EXPECT_EQ(LabelOf("hintTool"), "2");
  // without a chosen colour, the button only shows a reminder to choose one
  EXPECT_TRUE(app.Tap("hintTool/button"));
  EXPECT_EQ(hints, 0);
  Palette().SelectItemByGroupId(1, true);
  Wait(1);
  EXPECT_TRUE(app.Tap("hintTool/button"));
  Wait(1);
  EXPECT_TRUE(app.Tap("hintTool/button"));  // shows the same room again without using another hint
  Wait(1);
  EXPECT_EQ(hints, 1);
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), 1);
  EXPECT_EQ(LabelOf("hintTool"), "1");
}

TEST_F(ToolsTest, NumberOfHintsNeverDropsWhileNewOnesArrive)
{
  Own(PropType::Hint, 3);
  Open({.rooms = 12, .colours = 3, .width = 512, .height = 512});
  int shown = 3;
  for (int frame = 0; frame < 180; ++frame) {
    if (frame % 40 == 0 && frame < 100)
      DataHelper::AddPropCount(2, PropType::Hint, PropChangedReason::PopVideo);
    app.Step();
    const int last = std::exchange(shown, std::stoi(LabelOf("hintTool")));
    EXPECT_GE(shown, last) << "in frame " << frame;
  }
  EXPECT_EQ(shown, 9);
  EXPECT_GT(app.Find("hintTool/flyingIcon")->GetScale().x, 0.7f) << "as large as the first time";
}

TEST_F(ToolsTest, BucketPaints15AreasFromTheSelectedColourOn)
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

TEST(Bucket, PaintsAllItsAreasIfTheGameQuits)
{
  for (const float seconds : {0.1f, 0.6f, 1.8f, 3.3f}) {
    ToolScreen screen;
    ToolScreen::Own(PropType::Bucket, 1);
    screen.Open({.rooms = 40, .colours = 4, .width = 512, .height = 512});
    screen.Palette().SelectItemByGroupId(3, true);
    screen.Wait(1);
    screen.app.Tap("bucketTool/button");
    screen.Wait(seconds);
    GameSystem::Instance()->QuitGame();
    EXPECT_EQ(screen.paintedRooms, 15) << "after " << seconds;
    EXPECT_TRUE(screen.Controller().GetRemainRoomsInGroup(3).empty());
    screen.app.StepUntil([] { return Application::IsQuitting(); });
    EXPECT_EQ(screen.paintedRooms, 15) << "none twice";
    EXPECT_EQ(DataHelper::GetPropCount(PropType::Bucket), 0);
  }
}

// The system can kill a paused game at any moment. If the window only loses the focus, it stays visible, and
// the bucket must continue at its usual speed.
TEST(Bucket, IsSavedWithAllItsAreasIfTheGamePauses)
{
  for (const float seconds : {0.1f, 0.6f, 1.8f, 3.3f}) {
    SCOPED_TRACE(seconds);
    ToolScreen screen;
    DataSaver::Instance();
    ToolScreen::Own(PropType::Bucket, 1);
    screen.Open({.rooms = 40, .colours = 4, .width = 512, .height = 512});
    screen.Palette().SelectItemByGroupId(3, true);
    screen.Wait(1);
    screen.app.Tap("bucketTool/button");
    screen.Wait(seconds);
    const int painted = screen.paintedRooms;
    screen.app.SendFocus(false);
    screen.Wait(0.05f);
    EXPECT_LE(screen.paintedRooms, painted + 1);
    for (int i = 0; i < 2; ++i) {
      screen.app.SetPaused(true);
      EXPECT_EQ(FileHelper::LoadPicSaveData("test").value_or(PictureSaveData()).record.steps.size(), 15u);
      screen.app.SetPaused(false);
    }
    screen.Wait(5);
    EXPECT_EQ(screen.paintedRooms, 15) << "none twice";
    EXPECT_EQ(screen.runs, 1);
    EXPECT_EQ(screen.Controller().GetCurrentSelectedGroupID(), 4);
    EXPECT_EQ(DataHelper::GetPropCount(PropType::Bucket), 0);
  }
}

TEST_F(ToolsTest, ButtonsWorkAgainInTheNextPicture)
{
  Own(PropType::Hint, 1);
  Own(PropType::Bucket, 1);
  const auto open = [&] {
    Open({.rooms = 40, .colours = 4, .width = 512, .height = 512});
    Palette().SelectItemByGroupId(1, true);
    Wait(1);
  };
  open();
  EXPECT_TRUE(app.Tap("bucketTool/button"));
  DataHelper::AddPropCount(2, PropType::Hint, PropChangedReason::PopVideo);
  Wait(0.4f);  // the bucket button is growing, and new hints are flying to the hint button
  Close();
  open();
  EXPECT_EQ(app.Find("bucketTool/button")->GetScale(), Vec3(1, 1, 1));
  EXPECT_FALSE(app.Find("bucketTool/wave")->IsActive());
  EXPECT_EQ(LabelOf("hintTool"), "3");
  hints = 0;
  EXPECT_TRUE(app.Tap("hintTool/button"));
  Wait(1);
  EXPECT_EQ(hints, 1);
}

TEST_F(ToolsTest, BucketIsFreeOnceWithItsGuide)
{
  GamePrefs::SetBool(GamePrefsKey::HasTipHintToolSpecialAni, true);
  Own(PropType::VideoToken, 0);
  Open({.rooms = 20, .colours = 3, .width = 512, .height = 512});
  Palette().SelectItemByGroupId(1, true);
  EXPECT_TRUE(app.StepUntil([] { return UIManager::Instance()->IsWindowShown("Panel_Guide_Bucket"); }, 12));
  Wait(1);
  EXPECT_EQ(LabelOf("bucketTool"), "Free");
  app.Tap(MiddleOf(*app.Find("bucketTool/button")));
  EXPECT_TRUE(app.StepUntil([&] { return runs == 1; }, 8));
  EXPECT_EQ(paintedRooms, 15);
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Bucket), 0);
}

TEST_F(ToolsTest, HintButtonStaysInPlaceAfterTheLastBucket)
{
  Own(PropType::Bucket, 0);
  Own(PropType::VideoToken, 1);
  Open({.rooms = 40, .colours = 3, .width = 512, .height = 512});
  Palette().SelectItemByGroupId(1, true);
  Wait(1);
  const Vec2 hint = MiddleOf(*app.Find("hintTool/button"));
  app.Tap("bucketTool/button");
  EXPECT_TRUE(app.StepUntil([&] { return runs == 1; }, 8));
  Wait(2);
  EXPECT_EQ(app.Find("bucketTool")->Get<Group>()->GetAlpha(), 0);
  EXPECT_EQ(MiddleOf(*app.Find("hintTool/button")), hint);
}

TEST_F(ToolsTest, OffersTwoHintsAfter15SecondsOfInactivity)
{
  GamePrefs::SetBool(GamePrefsKey::IsActivatePopReward, true);
  Own(PropType::Hint, 0);
  Own(PropType::VideoToken, 0);
  Open({.rooms = 12, .colours = 3, .width = 512, .height = 512});
  const SceneObject& offer = *app.Find("popHint/root");
  Wait(20);
  EXPECT_FALSE(offer.IsActive()) << "the player has done nothing yet";
  Palette().SelectItemByGroupId(1, true);
  Wait(13);
  EXPECT_FALSE(offer.IsActive());
  Wait(3);
  EXPECT_TRUE(offer.IsActive());
  Wait(10);
  EXPECT_FALSE(offer.IsActive());
  Palette().SelectItemByGroupId(2, true);
  Wait(16);
  LocalPhone::Current()->SetAnswer("ShowRewardVideo", PhoneAnswer::Finished, 1);
  EXPECT_TRUE(app.Tap("popHint/root"));
  Wait(4);
  EXPECT_FALSE(offer.IsActive());
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), 2);
  EXPECT_EQ(LabelOf("hintTool"), "2");

  Palette().SelectItemByGroupId(3, true);
  GameResponse::Paint::onPreFinishAllPaint.Raise({.picNameID = "test", .isUseAPScene = true});
  Wait(16);
  EXPECT_FALSE(offer.IsActive()) << "over a finished picture that lives";
}

// The test ToolPayment checks that players never pay for a tool that does nothing.

namespace {

enum class Price { Stock, Token, Video, FailedVideo, CancelledVideo, SilentVideo };

struct Deal {
  PropType tool;
  Price price;

  std::string GetButton() const { return tool == PropType::Hint ? "hintTool/button" : "bucketTool/button"; }
};

constexpr float videoTime = 1;

void PaintRooms(ToolScreen& screen, int group, std::size_t left)
{
  auto rooms = screen.Controller().GetRemainRoomsInGroup(group);
  for (std::size_t i = left; i < rooms.size(); ++i)
    screen.Touch(*rooms[i]);
}

// Situations in which the player touches the tool's button.
using Moment = void (*)(ToolScreen& screen, const std::string& button);
const std::vector<std::pair<const char*, Moment>> moments = {
    {"a quiet moment", [](ToolScreen& screen, const std::string& button) { screen.app.Tap(button); }},
    {"two touches",
     [](ToolScreen& screen, const std::string& button) {
       screen.app.Tap(button);
       screen.app.Tap(button);
     }},
    {"no colour is chosen",
     [](ToolScreen& screen, const std::string& button) {
       screen.Controller().HideHighlightRoomGroup();
       screen.app.Tap(button);
     }},
    {"the colour is just finished",
     [](ToolScreen& screen, const std::string& button) {
       PaintRooms(screen, 1, 0);
       screen.app.Tap(button);
     }},
    {"the picture is just finished",
     [](ToolScreen& screen, const std::string& button) {
       for (const int group : {2, 3, 1}) {
         UIBridge::onClickColorBlock.Raise({.groupId = group});
         PaintRooms(screen, group, 0);
       }
       screen.app.Tap(button);
     }},
    {"the view moves",
     [](ToolScreen& screen, const std::string& button) {
       screen.Controller().GetSide<PaintDragCtrl>()->TweenFocusWithScale({1, 1, 0}, 5, nullptr);
       screen.app.Step();
       screen.app.Tap(button);
     }},
    {"the picture is being left",
     [](ToolScreen& screen, const std::string& button) {
       screen.app.Tap("back");
       screen.app.Tap(button);
     }},
    {"the picture is left at once",
     [](ToolScreen& screen, const std::string& button) {
       screen.app.Tap(button);
       screen.app.SendKey("Escape");
     }},
    {"the picture is left, and another opened, before a video has ended",
     [](ToolScreen& screen, const std::string& button) {
       screen.app.Tap(button);
       screen.Close();
       screen.Open({.rooms = 9, .colours = 3, .width = 256, .height = 256});
     }},
    {"the colour is finished before a video has ended",
     [](ToolScreen& screen, const std::string& button) {
       screen.app.Tap(button);
       PaintRooms(screen, 1, 0);
     }},
};

// Plays one situation and checks the payment: the player must have either used the tool or still own it, and
// must not get it for free. Returns how often the tool was used.
int Check(ToolScreen& screen, const Deal& deal, Moment moment)
{
  const bool hasTool = deal.price == Price::Stock, hasToken = deal.price == Price::Token;
  screen.Own(PropType::Hint, deal.tool == PropType::Hint && hasTool);
  screen.Own(PropType::Bucket, deal.tool == PropType::Bucket && hasTool);
  screen.Own(PropType::VideoToken, hasToken);
  screen.hints = screen.buckets = 0;
  const int countedBefore = StatisticsProxy::Get()->GetUseHintTotalCount();
  screen.Open({.rooms = 9, .colours = 3, .width = 256, .height = 256});
  screen.Palette().SelectItemByGroupId(1, true);
  screen.Wait(1);
  LocalPhone::Current()->RecordCalls();
  moment(screen, deal.GetButton());
  screen.Wait(videoTime + 4);

  const auto calls = LocalPhone::Current()->TakeCalls();
  const auto isVideo = [](const auto& call) { return call.method == "ShowRewardVideo"; };
  const bool hasWatched = deal.price == Price::Video && std::ranges::any_of(calls, isVideo);
  const int tools = DataHelper::GetPropCount(deal.tool),
            tokens = DataHelper::GetPropCount(PropType::VideoToken);
  const int used = deal.tool == PropType::Hint ? screen.hints : screen.buckets;
  EXPECT_EQ(hasTool + hasToken - tokens + hasWatched, used + tools);
  EXPECT_GE(tools, 0);
  EXPECT_GE(tokens, 0);
  const int counted = StatisticsProxy::Get()->GetUseHintTotalCount() - countedBefore;
  EXPECT_EQ(counted, deal.price == Price::Video ? 0 : screen.hints) << "without those that a video has paid";
  screen.Close();
  return used;
}

PhoneAnswer GetVideoAnswer(Price price)
{
  switch (price) {
    case Price::Video:
      return PhoneAnswer::Finished;
    case Price::FailedVideo:
      return PhoneAnswer::Failed;
    case Price::CancelledVideo:
      return PhoneAnswer::Cancelled;
    default:
      return PhoneAnswer::Never;
  }
}

}  // namespace

TEST(ToolPayment, MatchesTheNumberOfToolsUsed)
{
  for (const PropType tool : {PropType::Hint, PropType::Bucket}) {
    for (int price = 0; price <= int(Price::SilentVideo); ++price) {
      ToolScreen screen;
      LocalPhone::Current()->SetAnswer("ShowRewardVideo", GetVideoAnswer(Price(price)), videoTime);
      for (const auto& [name, moment] : moments) {
        SCOPED_TRACE(std::string(tool == PropType::Hint ? "hint" : "bucket") + ", price " +
                     std::to_string(price) + ": " + name);
        const int used = Check(screen, {tool, Price(price)}, moment);
        EXPECT_TRUE(moment != moments[0].second || used == (Price(price) <= Price::Video));
      }
    }
  }
}

// The following tests draw pictures for visual checks. They run only if the environment variable VESSA_SHEETS
// names a folder.

TEST(ToolScreenshots, SavePicturesOfTheToolsForVisualChecks)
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

TEST(ToolScreenshots, SaveAFilmStripOfNewHintsForVisualChecks)
{
  if (!GetSheetFolder())
    GTEST_SKIP();
  ToolScreen screen({.drawing = Drawing::Headless});
  screen.Own(PropType::Hint, 1);
  screen.OpenBuiltin("cat");
  DataHelper::AddPropCount(2, PropType::Hint, PropChangedReason::PopVideo);
  FilmStrip strip(screen.app, 0.1f, 8, 360);
  strip.Record(1.5f);
  EXPECT_TRUE(strip.Save(std::string(GetSheetFolder()) + "/new-hints.png"));
}

TEST(ToolScreenshots, SaveAFilmStripOfAHintVideoForVisualChecks)
{
  if (!GetSheetFolder())
    GTEST_SKIP();
  ToolScreen screen({.drawing = Drawing::Headless});
  screen.Own(PropType::Hint, 0);
  screen.Own(PropType::VideoToken, 0);
  screen.OpenBuiltin("cat");
  screen.Palette().SelectItemByGroupId(3, true);
  screen.Wait(1);
  screen.app.Tap("hintTool/button");
  FilmStrip strip(screen.app, 0.5f, 10, 360);
  strip.Record(4.6f);
  EXPECT_TRUE(strip.Save(std::string(GetSheetFolder()) + "/video.png"));
}
