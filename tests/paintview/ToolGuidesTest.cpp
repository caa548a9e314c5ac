#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/kit/SlowWorkers.h"
#include "framework/AppConst.h"
#include "framework/events/Painting.h"
#include "paint/PaintSetting.h"
#include "paintview/ToolGuides.h"
#include "tests/paintview/PaintScreen.h"
#include "ui/windows/MessageBox.h"

using namespace vessa;

namespace {

struct ToolGuidesTest : testing::Test, PaintScreen {
  static bool IsShown(const char* guide) { return UIManager::Instance()->IsWindowShown(guide); }
  static bool HasRecord(std::string_view key) { return GamePrefs::GetBool(std::string(key)); }

  // Opens a picture for a player who has used hints, but not the bucket.
  void OpenWithBucket(bool choosesColour = true)
  {
    PaintSetting::Get().AllowBucket = true;
    GamePrefs::SetBool(GamePrefsKey::HasTipHintToolSpecialAni, true);
    Open({.rooms = 30, .colours = 5, .width = 512, .height = 512});
    if (choosesColour)
      Palette().SelectItemByGroupId(1, true);
  }
  int CountRemaining() { return int(Controller().GetCurrentRuntimeData()->GetRemainRooms().size()); }
};

}  // namespace

TEST_F(ToolGuidesTest, HintGuideClosesByTouchOrAfterThreeSeconds)
{
  Open({.rooms = 12});
  const auto show = [&](float seconds) {
    UIManager::Instance()->ShowWindow<Panel_Guide_Hint>();
    Wait(seconds);
  };
  show(0.8f);
  app.Tap({300, 500});
  // the guide ignores touches in its first second, since the player may not have seen it yet
  EXPECT_TRUE(IsShown("Panel_Guide_Hint"));
  Wait(0.4f);
  app.Tap({300, 500});
  EXPECT_FALSE(IsShown("Panel_Guide_Hint"));

  show(2.8f);
  EXPECT_TRUE(IsShown("Panel_Guide_Hint"));
  Wait(0.4f);
  EXPECT_FALSE(IsShown("Panel_Guide_Hint"));

  show(0.2f);
  UIManager::Instance()->HideWindow<Panel_PaintView>(false);
  EXPECT_FALSE(IsShown("Panel_Guide_Hint"));
}

TEST_F(ToolGuidesTest, BucketGuideAppearsOnceTenSecondsAfterChoosingAColour)
{
  OpenWithBucket();
  Wait(8);
  Palette().SelectItemByGroupId(2, true);
  Wait(9);
  // The guide appears 10 seconds after the last choice of a colour, which was 9 seconds ago.
  EXPECT_FALSE(IsShown("Panel_Guide_Bucket"));
  Wait(1.5f);
  ASSERT_TRUE(IsShown("Panel_Guide_Bucket"));
  const int remaining = CountRemaining();
  app.Tap(MiddleOf(*app.Find("Guide_Bucket")));
  EXPECT_FALSE(IsShown("Panel_Guide_Bucket"));
  Wait(5);
  EXPECT_LT(CountRemaining(), remaining);
  EXPECT_TRUE(HasRecord(AppConst::BucketHaveUseRecordKey));
  Palette().SelectItemByGroupId(3, true);
  Wait(12);
  EXPECT_FALSE(IsShown("Panel_Guide_Bucket"));
}

TEST_F(ToolGuidesTest, GuidesWaitWhileADialogIsOpen)
{
  OpenWithBucket();
  GamePrefs::SetBool(GamePrefsKey::HasTipHintToolSpecialAni, false);
  DataHelper::AddPropCount(1, PropType::Hint, PropChangedReason::Use);
  const auto show = [] { MessageBox::Show(UIManager::Instance(), {.content = "?"}); };
  Touch(*Controller().GetRemainRoomsInGroup(1).front());
  Wait(2);
  show();
  Wait(20);
  EXPECT_FALSE(IsShown("Panel_Guide_Hint") || IsShown("Panel_Guide_Bucket"));
  MessageBox::Hide();
  Wait(2.5f);
  EXPECT_FALSE(IsShown("Panel_Guide_Hint")) << "it waits anew";
  Wait(1);
  EXPECT_TRUE(IsShown("Panel_Guide_Hint"));
  Wait(8);
  show();
  Wait(5);
  EXPECT_FALSE(HasRecord(AppConst::BucketGuideRecordKey));
  MessageBox::Hide();
  Wait(11);
  EXPECT_TRUE(IsShown("Panel_Guide_Bucket"));
}

TEST_F(ToolGuidesTest, HintGuideWaitsForAPauseInPainting)
{
  const SlowWorkers none{0, 0};  // the guide must not come before the next colour is chosen
  OpenWithBucket();
  GamePrefs::SetBool(GamePrefsKey::HasTipHintToolSpecialAni, false);
  DataHelper::AddPropCount(1, PropType::Hint, PropChangedReason::Use);
  Touch(*Controller().GetRemainRoomsInGroup(1).front());
  Wait(2.8f);
  app.Tap(MiddleOf(Palette().FindItem(2)->GetObject()));
  Wait(0.8f);
  const auto rooms = Controller().GetRemainRoomsInGroup(2);
  Touch(*rooms.front());
  EXPECT_TRUE(Controller().GetCurrentRuntimeData()->IsPainted(rooms.front()->roomID));
  Wait(3.2f);
  EXPECT_TRUE(IsShown("Panel_Guide_Hint"));
}

TEST_F(ToolGuidesTest, TouchBesideTheBucketDeclinesItsGuide)
{
  OpenWithBucket();
  Wait(11);
  ASSERT_TRUE(IsShown("Panel_Guide_Bucket"));
  const int remaining = CountRemaining();
  app.Tap({300, 900});
  EXPECT_FALSE(IsShown("Panel_Guide_Bucket"));
  Wait(5);
  EXPECT_EQ(CountRemaining(), remaining);
  EXPECT_TRUE(HasRecord(AppConst::BucketGuideRecordKey));
}

TEST_F(ToolGuidesTest, BucketGuideNeedsAColourAndNoEarlierUse)
{
  OpenWithBucket(false);
  Wait(12);
  EXPECT_FALSE(IsShown("Panel_Guide_Bucket"));
  UIBridge::onUseBucket.Raise({.groupId = 1});
  Palette().SelectItemByGroupId(1, true);
  Wait(12);
  EXPECT_FALSE(IsShown("Panel_Guide_Bucket"));
}
