#include <algorithm>

#include "data/GamePrefs.h"
#include "data/UIConfigHelper.h"
#include "engine/files/Settings.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvent.h"
#include "engine/kit/FilmStrip.h"
#include "engine/sound/Speaker.h"
#include "engine/widgets/Button.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Common.h"
#include "framework/events/Painting.h"
#include "paintview/PaintDragCtrl.h"
#include "paintview/Panel_NewUserGuide.h"
#include "paintview/Panel_PaintExitConfirm.h"
#include "phone/LocalPhone.h"
#include "tests/paintview/PaintScreen.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

namespace {

struct PaintViewTest : testing::Test, PaintScreen {};

}  // namespace

TEST_F(PaintViewTest, PictureCanBeFinishedByTouchesAlone)
{
  Open({.rooms = 12, .colours = 4, .width = 512, .height = 512});
  const auto groups = Controller().GetCurrentPaintTextureData()->roomGroups;
  EXPECT_EQ(Controller().GetCurrentSelectedGroupID(), -1);
  // Paints the colours in reverse order, so that each one must be chosen in the palette.
  for (int i = int(groups.size()) - 1; i >= 0; --i) {
    BlockItem& block = *Palette().FindItem(groups[i]->groupID);
    ASSERT_TRUE(app.StepUntil([&] { return !Palette().IsPlayingAnimation() && !block.IsFlying(); }));
    Wait(1);
    app.Tap(MiddleOf(block.GetObject()));
    EXPECT_EQ(Controller().GetCurrentSelectedGroupID(), groups[i]->groupID);
    for (const RoomPtr& room : groups[i]->rooms)
      Touch(*room);
  }
  EXPECT_TRUE(
      app.StepUntil([&] { return Controller().GetCurrentState() == PaintController::State::Finished; }));
}

TEST_F(PaintViewTest, BackButtonClosesThePicture)
{
  Open({.rooms = 12});
  EXPECT_TRUE(app.Tap("back"));
  EXPECT_TRUE(app.StepUntil([] { return !UIManager::Instance()->IsWindowShown<Panel_PaintView>(); }, 1));
  EXPECT_EQ(Controller().GetCurrentState(), PaintController::State::None);
  EXPECT_FALSE(PaintViewHost::Instance());
}

// Pictures must always open at the same position, also on tablets, where they are fitted into the space above
// the palette.
TEST(PaintView, OpensEachPictureAtTheSamePlaceOnTablets)
{
  PaintScreen screen({.size = {1536, 2048}});
  std::optional<Vec2> first;
  for (int i = 0; i < 3; ++i) {
    screen.Open({.rooms = 12});
    screen.Wait(0.5f);
    const Vec2 corner = screen.Controller().GetScreenCorners()[0];
    EXPECT_LE((corner - first.value_or(corner)).Length(), 1) << i;
    first = corner;
    screen.app.SendKey("Escape");
    ASSERT_TRUE(
        screen.app.StepUntil([] { return !UIManager::Instance()->IsWindowShown<Panel_PaintView>(); }));
    screen.Wait(1);
  }
}

// Returns the picture's rectangle relative to the screen's size, from 0 to 1.
static Rect GetPictureOnScreen()
{
  const auto corners = PaintController::Instance()->GetScreenCorners();
  return Rect::Between(corners[0] / Application::GetScreenSize(), corners[2] / Application::GetScreenSize());
}

// On tablets, a square picture opens at a larger scale than on phones, but its smallest size must be the same
// fraction of the screen.
TEST(PaintView, WheelZoomsOutEquallyFarOnTabletsAndPhones)
{
  for (const Vec2Int size : {Vec2Int{1080, 1920}, Vec2Int{1536, 2048}}) {
    SCOPED_TRACE(size.x);
    PaintScreen screen({.size = size});
    screen.Open({.rooms = 12});
    screen.app.SendWheel(Vec2(size) * Vec2{0.25f, 0.5f}, {0, -20});
    screen.Wait(2);
    const Rect picture = GetPictureOnScreen();
    EXPECT_NEAR(picture.width, 0.8f, 0.01f);
    EXPECT_NEAR(picture.Center().x, 0.45f, 0.01f) << "the point under the pointer stays there";
  }
}

TEST(PaintView, TutorialAndHintsNeverShrinkThePictureOnTablets)
{
  PaintScreen screen({.size = {1536, 2048}});
  screen.Open({.rooms = 4, .colours = 2, .width = 1024, .height = 1024});
  const float whole = GetPictureOnScreen().width;
  Panel_NewUserGuide::ShowView("test");
  screen.Palette().SelectItemByGroupId(1, true);
  ASSERT_TRUE(screen.app.StepUntil([&] { return screen.app.Find("circleBorder")->IsActiveInTree(); }, 5));
  EXPECT_GE(GetPictureOnScreen().width, whole - 1e-3f);
  UIManager::Instance()->DestroyWindow("Panel_NewUserGuide");
  bool hasArrived = false;
  UIBridge::onClickHelpGame.Raise({1, [&](const auto& args) { hasArrived = args.success; }});
  ASSERT_TRUE(screen.app.StepUntil([&] { return hasArrived; }, 5));
  EXPECT_GE(GetPictureOnScreen().width, whole - 1e-3f);
}

TEST(PaintView, ButtonsDontCoverThePictureOnTablets)
{
  for (const auto& [height, offer] : {std::pair(512, "popHintOnTablets/root"), {1024, "popHint/root"}}) {
    SCOPED_TRACE(height);
    PaintScreen screen({.size = {1536, 2048}});
    GamePrefs::SetBool(GamePrefsKey::IsActivatePopReward, true);
    screen.Open({.rooms = 12, .width = 512, .height = height});
    GameResponse::Common::onTriggerPopReward.Raise({.duration = 10});
    screen.Wait(0.5f);
    const auto corners = screen.Controller().GetScreenCorners();
    for (const char* const name : {"back", "percent", "bucketTool", "hintTool", offer}) {
      const SceneObject* const object = screen.app.Find("Panel_PaintView")->Find(name);
      ASSERT_TRUE(object && object->IsActiveInTree()) << name;
      EXPECT_FALSE(PlaceOnScreen(*object).Overlaps(Rect::Between(corners[0], corners[2]))) << name;
    }
  }
}

TEST_F(PaintViewTest, FinishedColourPlaysASoundAndVibratesAtOnce)
{
  Open({.rooms = 12});
  LocalPhone::Current()->SetValue("hasVibrator", true);
  UIConfigHelper::SetSoundSwitch(true);
  Palette().SelectItemByGroupId(1, true);
  Wait(1);
  const auto rooms = Controller().GetCurrentPaintTextureData()->GetRoomGroup(1)->rooms;
  const auto isHeard = [] {
    return std::ranges::any_of(Speaker::WhatPlays(), [](const auto& playing) {
      return playing.sound.find("finish") != std::string::npos;
    });
  };
  const auto isFelt = [] {
    return std::ranges::any_of(LocalPhone::Current()->TakeCalls(),
                               [](const auto& call) { return call.method == "vibrator"; });
  };
  LocalPhone::Current()->RecordCalls();
  for (const RoomPtr& room : rooms) {
    EXPECT_FALSE(isHeard() || isFelt());
    Touch(*room);
  }
  EXPECT_TRUE(isHeard());
  EXPECT_TRUE(isFelt());
}

TEST_F(PaintViewTest, ColourReminderAppearsAfterOpeningOrTouchingWithoutAColour)
{
  Open({.rooms = 12});
  const SceneObject& tip = *app.Find("commonTip");
  EXPECT_FALSE(tip.IsActive());
  EXPECT_TRUE(app.StepUntil([&] { return tip.IsActive(); }, 3));
  Palette().SelectItemByGroupId(1, true);
  EXPECT_FALSE(tip.IsActive());
  Controller().HideHighlightRoomGroup();
  EXPECT_EQ(Palette().GetCurSelItem(), nullptr);
  Wait(4);
  EXPECT_FALSE(tip.IsActive());
  Touch(*Controller().GetCurrentPaintTextureData()->rooms[0]);
  EXPECT_TRUE(tip.IsActive());
}

TEST_F(PaintViewTest, AdBannersShowOnlyWhileThePlayerPaints)
{
  static bool canShow = false;
  ScreenOpeners::SetPaintViewBannerCondition.Replace([](bool can) { canShow = can; });
  Open({.rooms = 12});
  EXPECT_TRUE(canShow);
  UIManager& windows = *UIManager::Instance();
  for (int i = 0; i < 2; ++i)
    windows.ShowWindow("Panel_NewUserGuide");
  EXPECT_FALSE(canShow);
  Wait(1);
  EXPECT_FALSE(canShow);
  windows.HideWindow("Panel_NewUserGuide");
  EXPECT_TRUE(app.StepUntil([&] { return !windows.GetWindow("Panel_NewUserGuide"); }));
  EXPECT_TRUE(canShow);
  EXPECT_TRUE(app.Tap("back"));
  EXPECT_TRUE(app.StepUntil([&] { return !windows.IsWindowShown<Panel_PaintView>(); }));
  EXPECT_FALSE(canShow);
}

// Returns the width of the button's touch area in this direction, in units of the user interface. Returns 0
// if something covers the button's middle.
static float MeasureTouchArea(const SceneObject& button, Vec2 direction)
{
  const auto* const answers = button.Get<TakesPointerClick>();
  const auto reach = [&](Vec2 step) {
    int pixels = 0;
    for (Vec2 point = PaintScreen::MiddleOf(button);; point = point + step, ++pixels) {
      const SceneObject* const touched = Input::FindTouched(point);
      if (!touched || touched->GetAbove<TakesPointerClick>() != answers)
        return pixels;
    }
  };
  return float(std::max(0, reach(direction) + reach(direction * -1) - 1)) * GameUtil::GetUICanvasSize().x /
         Application::GetScreenSize().x;
}

TEST(PaintView, ButtonsAreLargeEnoughForAFingertip)
{
  for (const Vec2Int size : {Vec2Int{1080, 1920}, Vec2Int{1080, 2400}, Vec2Int{1536, 2048}}) {
    PaintScreen screen({.size = size});
    const auto check = [&](const char* window) {
      screen.Wait(0.7f);
      int buttons = 0;
      for (const Button* const button : screen.app.Find(window)->GetAllBelow<Button>()) {
        const SceneObject& object = button->GetObject();
        const auto corners = object.GetWorldCorners();
        const float width = MeasureTouchArea(object, {1, 0});
        if (!object.IsActiveInTree() || corners[0].x < 0 || corners[2].x > float(size.x) || width == 0)
          continue;
        ++buttons;
        EXPECT_GE(width, 119) << size.x << ": " << object.name;
        EXPECT_GE(MeasureTouchArea(object, {0, 1}), 119) << size.x << ": " << object.name;
      }
      EXPECT_GE(buttons, 3) << window;
    };
    screen.Open({.rooms = 40, .colours = 12, .width = 512, .height = 512});
    screen.Palette().SelectItemByGroupId(1, true);
    screen.Controller().GetSide<PaintDragCtrl>()->TweenFocusWithScale({1, 1, 0}, 4, nullptr);
    GameResponse::Common::onTriggerPopReward.Raise({.duration = 10});
    check("Panel_PaintView");
    Panel_PaintExitConfirm::ShowView([](bool) {});
    check("Panel_PaintExitConfirm");
  }
}

TEST_F(PaintViewTest, WheelZoomsRightBesideEachButton)
{
  Open({.rooms = 40, .colours = 12, .width = 512, .height = 512});
  PaintDragCtrl& drag = *Controller().GetSide<PaintDragCtrl>();
  int places = 0;
  for (const Button* const button : app.Find("Panel_PaintView")->GetAllBelow<Button>()) {
    const SceneObject& object = button->GetObject();
    const Rect rect = PlaceOnScreen(object);
    const Vec2 middle = rect.Center(), reach = rect.Size() / 2 + Vec2(30, 30);
    for (const Vec2 side : {Vec2(-1, 0), Vec2(1, 0), Vec2(0, 1), Vec2(0, -1)}) {
      const Vec2 place = middle + side * reach;
      if (!object.IsActiveInTree() || !Rect{0, 0, 1080, 1920}.Contains(place) || Input::FindTouched(place))
        continue;
      ++places;
      const float before = drag.GetScale();
      app.SendWheel(place, {0, 3});
      Wait(1);
      EXPECT_GT(drag.GetScale(), before + 0.2f) << object.name << ", at " << place.x << " " << place.y;
      Controller().GetSide<IPaintDragCtrl>()->TweenResetView();
      Wait(1);
    }
  }
  EXPECT_GE(places, 3);
}

// The following tests draw pictures for visual checks. They run only if the environment variable VESSA_SHEETS
// names a folder.

// Draws how the last room of a colour is painted and the palette moves on to the next colour.
TEST(PaintViewScreenshots, SaveAFilmStripOfAFinishedColourForVisualChecks)
{
  if (!GetSheetFolder())
    GTEST_SKIP();
  PaintScreen screen({.drawing = Drawing::Headless});
  screen.OpenBuiltin("cottage");
  screen.Palette().SelectItemByGroupId(5, true);
  screen.Wait(0.7f);
  for (const RoomPtr& room : screen.Controller().GetCurrentPaintTextureData()->GetRoomGroup(5)->rooms)
    screen.Touch(*room);
  FilmStrip strip(screen.app, 0.05f, 8, 360);
  strip.Record(1.4f);
  EXPECT_TRUE(strip.Save(std::string(GetSheetFolder()) + "/finished-colour.png"));
}

// Shows how each pattern in the settings marks the rooms of the chosen colour.
TEST(PaintViewScreenshots, SavePicturesOfHighlightPatternsForVisualChecks)
{
  if (!GetSheetFolder())
    GTEST_SKIP();
  PaintScreen screen({.drawing = Drawing::Headless});
  screen.OpenBuiltin("cat");
  screen.Palette().SelectItemByGroupId(3, true);
  screen.Wait(1);
  PictureSheet sheet(4, 720);
  for (const float zoom : {1.0f, 5.0f}) {
    screen.Controller().GetSide<PaintDragCtrl>()->TweenFocusWithScale({-1, 1, 0}, zoom, nullptr);
    for (int index = -1; index < 7; ++index) {
      UIBridge::onPaintHighlightTextureIndexSelect.Raise({index});
      screen.Wait(0.5f);
      sheet.Add(screen.app.Screenshot(), std::to_string(index));
    }
  }
  EXPECT_TRUE(sheet.Save(std::string(GetSheetFolder()) + "/patterns.png"));
}

// Shows how the view moves to the room of a hint, and how the room is marked.
TEST(PaintViewScreenshots, SaveAFilmStripOfAHintForVisualChecks)
{
  if (!GetSheetFolder())
    GTEST_SKIP();
  PaintScreen screen({.drawing = Drawing::Headless});
  screen.OpenBuiltin("cottage");
  screen.Palette().SelectItemByGroupId(12, true);
  screen.Wait(1);
  UIBridge::onClickHelpGame.Raise({12});
  FilmStrip strip(screen.app, 0.1f, 8, 360);
  strip.Record(2.3f);
  EXPECT_TRUE(strip.Save(std::string(GetSheetFolder()) + "/hint.png"));
}

// Shows each kind of lines: unpainted, highlighted, while a room fills, and painted.
TEST(PaintViewScreenshots, SavePicturesOfLinesForVisualChecks)
{
  if (!GetSheetFolder())
    GTEST_SKIP();
  PictureSheet sheet(4, 480);
  for (const char* name : {"cottage", "cat", "owl"}) {
    PaintScreen screen({.drawing = Drawing::Headless});
    screen.OpenBuiltin(name);
    const auto groups = screen.Controller().GetCurrentPaintTextureData()->roomGroups;
    const Room& room = *groups[2]->rooms[0];
    const GridCoreData& grid = *screen.Controller().GetCurrentPaintTextureData()->gridData;
    const auto show = [&](float zoom, const char* what) {
      if (zoom > 1)
        screen.Controller().GetSide<PaintDragCtrl>()->TweenFocusWithScale(
            screen.Controller().GridPosToLocalPos(grid.GetGX(room.centerGrid), grid.GetGY(room.centerGrid)),
            zoom, [] {});
      screen.Wait(0.8f);
      sheet.Add(screen.app.Screenshot(), std::string(name) + ", " + what);
    };
    show(1, "unpainted");
    screen.Palette().SelectItemByGroupId(3, true);
    show(4, "highlighted");
    screen.Touch(room);
    screen.Wait(0.1f);
    sheet.Add(screen.app.Screenshot(), "while it fills");
    for (const RoomGroupPtr& group : groups)
      if (group != groups.back())
        screen.Controller().PaintRoomGroup(group->groupID, false, {});
    show(12, "painted");
  }
  EXPECT_TRUE(sheet.Save(std::string(GetSheetFolder()) + "/lines.png"));
}
