#include "activities/cards/FlipCardActivityProxy.h"
#include "data/GamePrefs.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Clock.h"
#include "engine/scene/Templates.h"
#include "framework/AppConst.h"
#include "framework/ScreenOpeners.h"
#include "paint/ClickPaintRecord.h"
#include "paint/PaintSetting.h"
#include "support/TimedGuides.h"
#include "tests/play/Player.h"
#include "ui/screen/GameUtilUI.h"

using namespace vessa;

namespace {

struct Guides : testing::Test {
  Guides()
  {
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    ScreenOpeners::IsLoginTaskWaiting.Replace([] { return true; });
  }

  SceneObject* Find(const std::string& name) { return player.App().Find(name); }
  bool IsShown() { return UIManager::Instance()->IsWindowShown<ButtonGuide>(); }
  bool WaitForGuide(float seconds)
  {
    return player.WaitFor([this] { return IsShown(); }, seconds);
  }
  // Returns the distance between the guide's hand and the place where it should point, in screen pixels.
  float GetDistance(const ButtonGuide::Step& step)
  {
    const Rect button = PlaceOnScreen(*Find(step.button));
    const float scale = Application::GetScreenSize().x / GameUtil::GetUICanvasSize().x;
    const Vec2 wanted = step.move == ButtonGuide::PullList ? button.Max() + Vec2(-310, 190) * scale
                        : step.fromBelow                   ? Vec2(button.Center().x, button.y)
                                                           : button.Center();
    return (PlaceOnScreen(*Find("ButtonGuide/hand")).Center() - wanted).Length();
  }
  void ShowFlipCards()
  {
    EXPECT_EQ(DebugOptions::Do("FlipCards"), "");
    const auto isRunning = [] { return FlipCardActivityProxy::Get()->GetRunningActivity() != nullptr; };
    ASSERT_TRUE(player.WaitFor(isRunning));
    ScreenOpeners::ShowFlipCard(FlipCardActivityProxy::Get()->GetRunningActivity()->id);
    player.Wait(0.5f);
  }
  void GoHome()
  {
    const auto isHome = [] {
      return UIManager::Instance()->GetCurrentTopWindow()->GetClass().name == "GameMainWindow";
    };
    for (int i = 0; i < 5 && !isHome(); ++i)
      player.GoBack();
  }
  // Adds simple copies of buttons from other windows, to which guides point.
  void AddButtons()
  {
    Templates::SetText(
        "ui/Buttons",
        "<object name='Buttons' rect='fill'><Image/>"
        "<object name='guide_clothing_1001' rect='left 640 150, middle 120'><Image/><Button/></object>"
        "<object name='foru' rect='left 840 150, middle 120'><Image/><Button/></object></object>");
    Templates::Make("ui/Buttons", UIManager::Instance()->GetCurrentTopWindow()->GetObject());
  }

  static constexpr Vec2 margin{20, 1000};  // place beside all buttons and pictures
  Player player{{}, [] { Clock::SetDeviceTime(DateTime(2026, 3, 2, 15).ToUnixSeconds(), 0); }};
};

const TimedGuides::Guide& FindGuide(std::string_view key)
{
  return *std::ranges::find(TimedGuides::GetAll(), key, &TimedGuides::Guide::key);
}

}  // namespace

TEST_F(Guides, AppearOnceIfThePlayerDoesNothing)
{
  const struct {
    const char* key;
    std::function<void()> open;
  } cases[] = {{"Guide_GalleryDragDownCtrl_key", [] {}},
               {"HaveShowSignGuide",
                [this] {
                  DebugOptions::Do("AddDay");  // the sign-in window opens on a new day
                  player.WaitForWindow("SignWindow");
                }},
               {"Guide_FlipCardClickFirstPicCtrl_key", [this] { ShowFlipCards(); }},
               {"Guide_FlipCardClickTaskCtrl_key", [this] { ShowFlipCards(); }},
               {"HaveShowCalendarGuide", [this] { player.Touch("GameMainWindow/item_Daily"); }}};
  for (const auto& [key, open] : cases) {
    SCOPED_TRACE(key);
    const TimedGuides::Guide& guide = FindGuide(key);
    open();
    if (guide.wait > 1) {
      EXPECT_FALSE(WaitForGuide(float(guide.wait) - 1));
    }
    ASSERT_TRUE(WaitForGuide(4)) << UIManager::Instance()->GetCurrentTopWindow()->GetClass().name;
    EXPECT_LT(GetDistance(guide.steps[0]), 4);
    SceneObject& button = *Find(guide.steps[0].button);
    button.SetPosition(button.GetPosition() + Vec2(0, 30));
    player.Wait(0.1f);
    EXPECT_LT(GetDistance(guide.steps[0]), 4);
    player.App().Tap(margin);
    player.Wait(1);
    EXPECT_FALSE(IsShown());
    EXPECT_FALSE(WaitForGuide(15));
    GoHome();
  }
}

TEST_F(Guides, OfTheMainScreenAreClosedByTheBackKey)
{
  const auto isAsked = [] { return UIManager::Instance()->IsWindowShown("Panel_MessageBox"); };
  for (const char* const tab : {"item_Gallery", "item_Daily"}) {
    SCOPED_TRACE(tab);
    player.Touch(std::string("GameMainWindow/") + tab);
    ASSERT_TRUE(WaitForGuide(15));
    player.GoBack();
    EXPECT_FALSE(IsShown());
    EXPECT_FALSE(isAsked());
  }
  player.GoBack();
  EXPECT_TRUE(isAsked()) << "whether to leave the game";
}

// The gallery's tab for won pictures is empty, so the guide for scrolling must not appear there.
TEST_F(Guides, DoNotAppearOverAnEmptyList)
{
  ScreenOpeners::ChangeGalleryClass(AppConst::kPicClassId_Facebook, false);
  EXPECT_FALSE(WaitForGuide(20));
  ScreenOpeners::ChangeGalleryClass(AppConst::kPicClassId_All, false);
  EXPECT_TRUE(WaitForGuide(15));
}

TEST_F(Guides, AreSkippedAfterUsingTheFeature)
{
  player.Wait(5);
  player.Swipe(300);
  EXPECT_FALSE(WaitForGuide(20));
  EXPECT_TRUE(TimedGuides::IsSeen("Guide_GalleryDragDownCtrl_key"));

  ShowFlipCards();
  player.Wait(2);
  player.Touch("TaskTagItem");
  EXPECT_FALSE(WaitForGuide(10));
  EXPECT_TRUE(TimedGuides::IsSeen("Guide_FlipCardClickFirstPicCtrl_key"));
}

TEST_F(Guides, DisappearWithTheirButtonsAndNeverOverlap)
{
  player.Wait(5);
  // Leaving the gallery resets the waiting time of its guide.
  ShowFlipCards();
  AddButtons();
  ASSERT_TRUE(WaitForGuide(8));
  UIManager::Instance()->ShowWindow("Guide_PetClothing");
  player.Wait(1);
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown("Guide_PetClothing"));
  Find("FlipPicItem_1")->SetActive(false);
  player.Wait(0.3f);
  ASSERT_TRUE(WaitForGuide(2));
  EXPECT_LT(GetDistance({.button = "guide_clothing_1001"}), 4);
  player.Touch("guide_clothing_1001");
  player.Wait(0.5f);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Guide_PetClothing"));
  GoHome();
  EXPECT_TRUE(WaitForGuide(15));
  EXPECT_LT(GetDistance(FindGuide("Guide_GalleryDragDownCtrl_key").steps[0]), 4);
}

TEST_F(Guides, WaitUntilTheirButtonIsVisible)
{
  TimedGuides::MarkSeen("Guide_GalleryDragDownCtrl_key");
  TimedGuides::MarkSeen("Guide_FlipCardClickFirstPicCtrl_key");
  TimedGuides::MarkSeen("Guide_FlipCardClickTaskCtrl_key");
  UIManager::Instance()->ShowWindow("Panel_Guide_ForuCatalog",
                                    std::make_shared<UIWindowContextData>("objName", std::string("foru")));
  player.App().Tap(margin);
  EXPECT_FALSE(WaitForGuide(3));
  player.GoBack();
  player.GoBack();
  ShowFlipCards();
  AddButtons();
  ASSERT_TRUE(WaitForGuide(3));
  EXPECT_LT(GetDistance({.button = "foru", .fromBelow = true}), 4);
  player.Wait(0.5f);
  player.App().Tap(margin);
  player.Wait(1);
  EXPECT_FALSE(IsShown());
  EXPECT_EQ(ScreenOpeners::GetGalleryClass(), 1000);
}

TEST_F(Guides, ExplainAutomaticColourSelectionOnce)
{
  ScreenOpeners::StartPicture("cottage", false);
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  player.Wait(1);
  PaintSetting::Get().record = std::make_shared<ClickPaintRecord>();
  PaintSetting::Get().record->RemainClickPaintCount = 150;
  player.Picture().SetAutoSelectRoom(true);
  player.Wait(4);
  player.PaintColour(1);
  const auto isShown = [] { return UIManager::Instance()->IsWindowShown("Guide_ClickPaint"); };
  EXPECT_FALSE(player.WaitFor(isShown, 4));
  EXPECT_TRUE(player.WaitFor(isShown, 15));
  player.PaintColour(2);
  EXPECT_FALSE(isShown());
  EXPECT_FALSE(player.WaitFor(isShown, 10));
}
