#include <filesystem>

#include "achievements/AchievementDetailItem.h"
#include "achievements/AchievementUIData.h"
#include "achievements/Panel_AchievementDetailView.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/base/Format.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "net/NetDataHelper.h"
#include "phone/PhoneFolders.h"
#include "sample/SampleServer.h"
#include "tests/data/RewardDays.h"
#include "tests/play/Player.h"

using namespace vessa;
using enum AchievementRewardType;

namespace {

struct Badges : testing::Test {
  Badges() { GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false); }

  static bool IsShown(const char* window) { return UIManager::Instance()->IsWindowShown(window); }
  static void Reach(AchievementRewardType type, int picClassId, int count)
  {
    DataHelper::AddAchievementFinishCount(count, type, picClassId);
  }
  // Expects the tip for a new badge within half a second, with the badge's name.
  void ExpectTip(const char* badge)
  {
    SCOPED_TRACE(badge);
    EXPECT_TRUE(player.WaitFor([] { return IsShown("Panel_AchievementTipView"); }, 0.5f));
    const SceneObject* const title = player.App().Find("Panel_AchievementTipView/title");
    EXPECT_EQ(title ? title->Get<Text>()->GetText() : "", badge);
  }
  // Checks the reward that the visible page of the badge window promises.
  void ExpectPromise(int hints, int tokens)
  {
    const auto pages = player.App().Find("Panel_AchievementDetailView")->GetAllBelow<AchievementDetailItem>();
    const Vec2 screen = Application::GetScreenSize();
    const auto page = std::ranges::find_if(pages, [&](const AchievementDetailItem* item) {
      return Rect{0, 0, screen.x, screen.y}.Contains(Player::MiddleOf(item->GetObject()));
    });
    ASSERT_NE(page, pages.end());
    const SceneObject& shown = (*page)->GetObject();
    EXPECT_EQ(shown.Find("iconNum")->Get<Text>()->GetText(), Format("×{0}", hints + tokens));
    EXPECT_EQ(shown.Find("hintIcon")->IsActiveInTree(), hints > 0);
    EXPECT_EQ(shown.Find("tokenIcon")->IsActiveInTree(), tokens > 0);
  }
  void PaintRoomsOf(int colour, int count)
  {
    for (const Room* const room : player.Picture().GetRemainRoomsInGroup(colour)) {
      if (count-- == 0)
        break;
      const int painted = player.CountPaintedRooms();
      player.App().Tap(player.Picture().RoomToScreenPos(*room));
      player.Wait(0.1f);
      EXPECT_EQ(player.CountPaintedRooms(), painted + 1) << "a touch got lost";
    }
  }

  Player player;
};

}  // namespace

TEST_F(Badges, AreAnnouncedWithoutInterruptingPainting)
{
  const std::string picture = "three-tulips";
  player.OpenPicture(picture);
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  player.Wait(1);
  for (int i = 0; i < 10; ++i)
    player.ChooseColour(i % 2 + 1);
  ExpectTip("One big step");
  player.Wait(0.5f);  // the tip is still sliding in
  const Rect card = PlaceOnScreen(*player.App().Find("Panel_AchievementTipView/content"));
  for (const char* const button : {"back", "bucketTool", "hintTool"})
    EXPECT_FALSE(card.Overlaps(PlaceOnScreen(*player.App().Find(button)))) << button;
  PaintRoomsOf(2, 1);
  player.Wait(2.5f);
  EXPECT_FALSE(IsShown("Panel_AchievementTipView"));

  DataHelper::AddPropCount(15, PropType::Hint, PropChangedReason::Editor);
  ExpectTip("Well prepared");
  PaintRoomsOf(2, 1);
  const auto groups = player.Picture().GetCurrentPaintTextureData()->roomGroups;
  const auto size = [&](const RoomGroupPtr& group) { return group->rooms.size(); };
  player.ChooseColour((*std::ranges::max_element(groups, {}, size))->groupID);
  for (int i = 0; i < 15; ++i) {
    player.Touch("hintTool");
    player.Wait(1);
    if (i == 14)
      ExpectTip("Sharp eye");
    const int painted = player.CountPaintedRooms();
    player.TapMiddle();  // the hint has moved the found room to the middle of the screen
    player.Wait(0.5f);
    EXPECT_EQ(player.CountPaintedRooms(), painted + 1);
  }
}

// In the tablet's layout, hints are offered between the percentage and the tip.
TEST(BadgeTip, CoversNoToolButtonsOnTablets)
{
  Player player{{.size = {1536, 2048}}};
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  player.OpenPicture("three-tulips");
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  DataHelper::AddAchievementFinishCount(5, SharePicture, -1);
  ASSERT_TRUE(player.WaitForWindow("Panel_AchievementTipView"));
  player.Wait(0.5f);  // the tip is still sliding in
  const Rect card = PlaceOnScreen(*player.App().Find("Panel_AchievementTipView/content"));
  for (const char* const button : {"popHintOnTablets/root", "bucketTool"})
    EXPECT_FALSE(card.Overlaps(PlaceOnScreen(*player.App().Find(button)))) << button;
}

TEST_F(Badges, TipDoesNotBlockPicturesInTheGallery)
{
  const std::string picture = NetDataHelper::GetNetPictureList(0)->at(0);
  Reach(SharePicture, -1, 5);
  ExpectTip("Sharing art");
  player.App().Tap(Player::MiddleOf(player.FindPicture(picture)->GetObject()));
  EXPECT_TRUE(player.WaitForWindow("Panel_PaintView"));
  EXPECT_FALSE(IsShown("Panel_AchievementTipView"));
}

TEST_F(Badges, TipIsHiddenWhileOtherWindowsAreOpen)
{
  UIManager& windows = *UIManager::Instance();
  const std::string dialog = "SignWindow";
  windows.ShowWindow(dialog);
  player.Wait(1);
  Reach(SharePicture, -1, 5);
  player.Wait(3);
  EXPECT_FALSE(IsShown("Panel_AchievementTipView"));
  windows.HideWindow(dialog);
  player.Wait(0.5f);
  ExpectTip("Sharing art");
  windows.ShowWindow(dialog);
  player.Wait(1);
  EXPECT_FALSE(IsShown("Panel_AchievementTipView"));
  windows.HideWindow(dialog);
  player.Wait(0.5f);
  ExpectTip("Sharing art");
}

// Claims one badge of each type, starting from the works tab, and checks the hints and tokens paid.
TEST_F(Badges, PayTheShownRewardWhenClaimed)
{
  const struct {
    AchievementRewardType type;
    int picClassId, need, hints, tokens;
  } rows[] = {
      {SwitchColorRoom, -1, 10, 1, 0},
      {GatherHint, -1, 10, 0, 2},
      {UseHint, -1, 15, 0, 2},
      {CollectPicture, -1, 15, 1, 0},
      {FinishOnePackFeaturePicture, -1, 1, 2, 0},
      {SavePicture, -1, 15, 1, 0},
      {ActiveDay, -1, 3, 0, 1},
      {FinishPicture, -1, 1, 1, 0},
      {FinishDailyPicture, -1, 7, 0, 1},
      {SharePicture, -1, 5, 1, 0},
      {FinishGalleryPicture, 2, 5, 1, 0},
      {Finish365DailyPicture, -1, 365, 5, 0},
      {RepeatFinishPicture, -1, 3, 1, 0},
  };
  player.Touch("GameMainWindow/item_Mine");
  player.Wait(1);
  for (const auto& row : rows) {
    SCOPED_TRACE(int(row.type));
    const AchievementInfo& info = *DataHelper::GetAchievementInfo(row.type, row.picClassId);
    Reach(row.type, row.picClassId, row.need - info.totalFinishCount);
    const int hints = DataHelper::GetPropCount(PropType::Hint);
    const int tokens = DataHelper::GetPropCount(PropType::VideoToken);
    EXPECT_TRUE(ScreenOpeners::HasAchievementReward());
    player.Touch("AchievementEntrance");
    ASSERT_TRUE(player.WaitForWindow("Panel_AchievementView"));
    Panel_AchievementDetailView::ShowView({row.type, row.picClassId, 0});
    ASSERT_TRUE(player.WaitForWindow("Panel_AchievementDetailView"));
    ExpectPromise(row.hints, row.tokens);
    player.Touch("Panel_AchievementDetailView/btn");
    EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), hints + row.hints);
    EXPECT_EQ(DataHelper::GetPropCount(PropType::VideoToken), tokens + row.tokens);
    player.Wait(4);
    player.GoBack();
    player.GoBack();
  }
}

TEST_F(Badges, LeadToTheGalleryCategoryTheyNeed)
{
  player.Touch("GameMainWindow/item_Mine");
  player.Touch("AchievementEntrance");
  ASSERT_TRUE(player.WaitForWindow("Panel_AchievementView"));
  Panel_AchievementDetailView::ShowView({FinishGalleryPicture, 2, 0});
  ASSERT_TRUE(player.WaitForWindow("Panel_AchievementDetailView"));
  player.Touch("Panel_AchievementDetailView/btn");
  player.Wait(1);
  EXPECT_FALSE(IsShown("Panel_AchievementView"));
  EXPECT_EQ(ScreenOpeners::GetGalleryClass(), 2);
}

// A gallery category has a badge only if it has enough pictures to earn the badge: at least 5.
TEST(BadgeList, LeavesOutCategoriesWithTooFewPictures)
{
  constexpr int animated = 24;
  for (const int pictures : {5, 4}) {
    SCOPED_TRACE(pictures);
    Player player({}, [pictures] {
      SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
      int count = 0;
      for (SamplePicture& picture : content.pictures)
        picture.isListed &= picture.className != "Animated" || count++ < pictures;
      HttpClient::SetTransport(
          ".test", std::make_shared<SampleTransport>(std::make_shared<SampleServer>(std::move(content))));
    });
    ScreenOpeners::ChangeGalleryClass(animated, false);
    player.Wait(2);
    const auto badges = DataHelper::GetAchievementInfoList();
    EXPECT_EQ(std::ranges::count(badges, animated, &AchievementInfo::picClassId), int(pictures == 5));
  }
}

// Nobody is asked for 15 animated pictures if there are only 5.
TEST(BadgeList, EndsWithTheLastBadgeThatItsCategoryAllows)
{
  constexpr int animated = 24;
  const LastingFolder folder;
  Player player({.dataFolder = folder.path});
  const auto getNeed = [] {
    const AchievementInfo& info = *DataHelper::GetAchievementInfo(FinishGalleryPicture, animated);
    return AchievementUIDataHelper::GetCurrentTier(info).config.needFinishCount;
  };
  ScreenOpeners::ChangeGalleryClass(animated, false);
  player.Wait(2);
  for (const std::string& picture : std::vector(*NetDataHelper::GetNetPictureList(animated)))
    RewardDays::Finish(picture);
  EXPECT_TRUE(DataHelper::GatherAchievementReward(FinishGalleryPicture, animated, 0));
  EXPECT_EQ(getNeed(), 5);
  player.Restart();
  EXPECT_EQ(getNeed(), 5);
}

TEST(BadgeCard, CanBeSharedAfterClaimingTheBadge)
{
  Player player({.drawing = Drawing::Headless, .pixelScale = 0.25f});
  DataHelper::AddAchievementFinishCount(5, SharePicture, -1);
  ASSERT_TRUE(DataHelper::GatherAchievementReward(SharePicture, -1, 0));
  player.Wait(5);
  Panel_AchievementDetailView::ShowView({SharePicture, -1, 0});
  ASSERT_TRUE(player.WaitForWindow("Panel_AchievementDetailView"));
  player.Wait(1);
  const auto count = [] {
    std::error_code none;
    return std::distance(std::filesystem::directory_iterator(PhoneFolders::Shared(), none), {});
  };
  EXPECT_EQ(count(), 0);
  player.Touch("Panel_AchievementDetailView/btn");
  EXPECT_TRUE(player.WaitFor([&] { return count() == 1; }));
}
