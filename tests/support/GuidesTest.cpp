#include "data/GamePrefs.h"
#include "devtools/DebugOptions.h"
#include "engine/Clock.h"
#include "engine/Format.h"
#include "engine/Templates.h"
#include "framework/ScreenOpeners.h"
#include "paint/ClickPaintRecord.h"
#include "paint/PaintSetting.h"
#include "support/TimedGuides.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

// Stands in for the window of the flip cards, and for others that have buttons with guides.
class Panel_ActvityFlipDetailView : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Normal; }
  void OnAndroidBackDown() override { Hide(); }

  REFLECT_FIELDS_FROM(Panel_ActvityFlipDetailView, BaseWindow)
};

struct GuidesTest : testing::Test {
  GuidesTest()
  {
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    UIManager::RegisterWindow<Panel_ActvityFlipDetailView>();
    std::string buttons;
    int x = 0;
    for (const char* const name :
         {"FlipPicItem_1", "TaskTagItem", "DailyLoginPanel_btn", "guide_clothing_1001", "foru"})
      buttons += Format("<object name='{0}' rect='left {1} 150, middle 120'><Image/><Button/></object>", name,
                        40 + 200 * x++);
    Templates::SetText("ui/Panel_ActvityFlipDetailView",
                       "<object name='Panel_ActvityFlipDetailView' rect='fill'><Canvas/>"
                       "<Panel_ActvityFlipDetailView/><Image/>" +
                           buttons + "</object>");
    ScreenOpeners::IsLoginTaskWaiting.Fill([] { return true; });
  }

  SceneObject* Find(const std::string& name) { return player.App().Find(name); }
  bool IsShown() { return UIManager::Instance()->IsWindowShown<ButtonGuide>(); }
  bool WaitForGuide(float seconds)
  {
    return player.WaitFor([this] { return IsShown(); }, seconds);
  }
  // How far the hand is from where it belongs, in canvas units.
  float GetDistance(const ButtonGuide::Step& step)
  {
    const Rect button = PlaceOnScreen(*Find(step.button));
    const Vec2 wanted = step.swipes ? button.Max() + Vec2(-310, 70) : button.Center();
    return (PlaceOnScreen(*Find("ButtonGuide/hand")).Center() - wanted).Length();
  }
  void ShowFlipCards()
  {
    UIManager::Instance()->ShowWindow<Panel_ActvityFlipDetailView>();
    player.Wait(0.5f);
  }

  Player player{{}, [] { Clock::SetDeviceTime(DateTime(2026, 3, 2, 15).ToUnixSeconds(), 0); }};
};

const TimedGuides::Guide& FindGuide(const std::string& key)
{
  return *std::ranges::find(TimedGuides::GetAll(), key, &TimedGuides::Guide::key);
}

}  // namespace

TEST_F(GuidesTest, ComeOnceToWhoWaits)
{
  const struct {
    const char* key;
    std::function<void()> open;
  } cases[] = {{"Guide_GalleryDragDownCtrl_key", [] {}},
               {"HaveShowSignGuide",
                [this] {
                  DebugOptions::Do("AddDay");  // it greets him
                  player.WaitForWindow("SignWindow");
                }},
               {"Guide_FlipCardClickFirstPicCtrl_key", [this] { ShowFlipCards(); }},
               {"Guide_FlipCardClickTaskCtrl_key", [this] { ShowFlipCards(); }}};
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
    player.App().Tap({540, 1200});
    player.Wait(1);
    EXPECT_FALSE(IsShown());
    EXPECT_FALSE(WaitForGuide(15));
    for (int i = 0;
         i < 3 && UIManager::Instance()->GetCurrentTopWindow()->GetClass().name != "GameMainWindow"; ++i)
      player.GoBack();
  }
}

TEST_F(GuidesTest, SpareWhoFindsItByHimself)
{
  player.Wait(5);
  player.App().Drag({540, 700}, {540, 1000}, 0.3f);
  EXPECT_FALSE(WaitForGuide(20));
  EXPECT_TRUE(TimedGuides::IsSeen("Guide_GalleryDragDownCtrl_key"));
}

TEST_F(GuidesTest, EndWithTheirButtonsAndNeverShowTogether)
{
  player.Wait(5);
  ShowFlipCards();  // the one of the gallery begins anew
  ASSERT_TRUE(WaitForGuide(8));
  UIManager::Instance()->ShowWindow("Guide_PetClothing");
  player.Wait(1);
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown("Guide_PetClothing"));
  Find("FlipPicItem_1")->Destroy();
  player.Wait(0.3f);
  ASSERT_TRUE(WaitForGuide(2));
  EXPECT_LT(GetDistance({.button = "guide_clothing_1001"}), 4);
  player.Touch("guide_clothing_1001");
  player.Wait(0.5f);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Guide_PetClothing"));
  player.GoBack();
  EXPECT_TRUE(WaitForGuide(15));
  EXPECT_LT(GetDistance(FindGuide("Guide_GalleryDragDownCtrl_key").steps[0]), 4);
}

TEST_F(GuidesTest, WaitForButtonsOfTheirHosts)
{
  TimedGuides::MarkSeen("Guide_GalleryDragDownCtrl_key");
  TimedGuides::MarkSeen("Guide_FlipCardClickFirstPicCtrl_key");
  TimedGuides::MarkSeen("Guide_FlipCardClickTaskCtrl_key");
  UIManager::Instance()->ShowWindow("Panel_Guide_ForuCatalog",
                                    std::make_shared<UIWindowContextData>("objName", std::string("foru")));
  player.App().Tap({540, 1200});
  EXPECT_FALSE(WaitForGuide(3));
  player.GoBack();
  player.GoBack();
  ShowFlipCards();
  ASSERT_TRUE(WaitForGuide(3));
  EXPECT_LT(GetDistance({.button = "foru"}), 4);
  player.App().Tap({540, 1700});
  player.Wait(1);
  EXPECT_FALSE(IsShown());
  EXPECT_EQ(ScreenOpeners::GetGalleryClass(), 1000);
}

TEST_F(GuidesTest, SayThatAnyTouchFindsItsColour)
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
