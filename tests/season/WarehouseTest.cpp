#include "data/BonusPictures.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Format.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/Counts.h"
#include "engine/kit/PictureSheet.h"
#include "engine/widgets/TextureImage.h"
#include "season/Panel_GotFlowerView.h"
#include "season/Panel_WarehouseFlowerDetail.h"
#include "season/SeasonWarehouse.h"
#include "season/WarehouseItems.h"
#include "tests/season/GardenPlayer.h"
#include "ui/guides/ButtonGuide.h"

using namespace vessa;

namespace {

constexpr char guide[] = "Guide_ClickFlowerReward_SeasonCommon";

MainFlowerListItem* FindItem(GardenPlayer& player, int flower)
{
  for (auto* const item : player.App().Find("flowerDetailComp")->GetAllBelow<MainFlowerListItem>()) {
    if (item->IsUsing() && std::any_cast<int>(item->GetMyData()) == flower)
      return item;
  }
  return nullptr;
}

bool Shows(const MainFlowerListItem& item, const char* part)
{
  return item.GetObject().Find(part)->IsActiveInTree();
}

}  // namespace

TEST(GardenWarehouse, MarksBloomedAndLockedFlowers)
{
  GardenPlayer player;
  ButtonGuide::MarkSeen(guide);
  const std::vector<int> flowers = SeasonMgr::Instance()->GetCurSeasonConfig()->Flowers;
  SeasonProxy& garden = *SeasonProxy::Get();
  garden.OnFirstPlayNewSeason();
  garden.GetFlower(flowers[0]);
  garden.GetWarehouseSaveData()->AddFinishedFlower(flowers[1], 6, DataHelper::GetTimeStamp());
  garden.GetFlower(flowers[1]);
  player.OpenWarehouse();

  struct {
    int flower;
    bool hasBloomed, isLocked;
  } const cases[] = {{flowers[0], false, false}, {flowers[1], true, false}, {flowers[2], false, true}};
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.flower);
    const MainFlowerListItem* const item = FindItem(player, expected.flower);
    ASSERT_TRUE(item);
    EXPECT_EQ(Shows(*item, "normal_Objs"), expected.hasBloomed);
    EXPECT_EQ(Shows(*item, "gray_Objs"), !expected.hasBloomed);
    EXPECT_EQ(Shows(*item, "claim_btn"), expected.hasBloomed);
    EXPECT_EQ(Shows(*item, "lockObj"), expected.isLocked);
    EXPECT_EQ(Shows(*item, "title_obj"), !expected.isLocked);
  }
  SeasonSaveData other = garden.GetSaveData();
  other.warehouseSaveData.GetFlowerInfo(flowers[1], false)->isGotReward = true;
  garden.MergeData(ToJson(other));
  EXPECT_FALSE(Shows(*FindItem(player, flowers[1]), "claim_btn")) << "another device has taken its picture";
}

// On the first visit to the warehouse, a guide leads to the unclaimed flower. Its picture is available as
// soon as the flower is touched.
TEST(GardenWarehouse, GuideLeadsToAnUnclaimedPicture)
{
  GardenPlayer player;
  player.LetBloom(30);
  auto& flowers = SeasonProxy::Get()->GetWarehouseSaveData()->flowerInfos;
  for (auto& flower : flowers)
    flower.isGotReward = flower.id != flowers.front().id;
  const int flower = flowers.front().id;
  const std::string picture = SeasonMgr::GetSeasonFlowerConfig(flower)->PictureReward;
  ASSERT_EQ(DataHelper::GetWarehouseFlowerRewardCount(), 1);
  player.OpenWarehouse();
  ASSERT_TRUE(player.WaitForWindow("ButtonGuide"));
  player.Wait(0.5f);
  player.Touch(MainFlowerListItem::GetClaimLabel(flower));
  EXPECT_EQ(DataHelper::GetWarehouseFlowerRewardCount(), 0);
  EXPECT_TRUE(DataHelper::IsPicInBonusList(picture));
  ASSERT_TRUE(player.WaitForWindow("GetRewardWindow"));
  player.Wait(1.5f);
  player.Touch("GetRewardWindow/btnConfirm");
  ASSERT_TRUE(player.WaitForWindow("GetPictureRewardWindow"));
  player.Wait(1);
  player.Touch("GetPictureRewardWindow/closeBtn");
  EXPECT_FALSE(Shows(*FindItem(player, flower), "claim_btn"));
  EXPECT_TRUE(ButtonGuide::IsSeen(guide));
}

TEST(GardenWarehouse, VaseShowsTheDateOrGoalOfEachStage)
{
  GardenPlayer player;
  ButtonGuide::MarkSeen(guide);
  player.LetBloom(3);
  player.OpenWarehouse();
  player.Touch("list_tag/cup");
  const auto places = player.App().Find("cupDetailComp")->GetAllBelow<MainCupListItem>();
  EXPECT_GE(std::ranges::count_if(places, [](const auto* place) { return place->IsUsing(); }), 4);
  const auto first = std::ranges::find_if(places, [](const auto* place) {
    return place->IsUsing() && std::any_cast<int>(place->GetMyData()) == 1;
  });
  ASSERT_NE(first, places.end());
  player.App().Tap(Player::MiddleOf((*first)->GetObject()));
  ASSERT_TRUE(player.WaitForWindow("Panel_WarehouseCupDetail"));
  const auto getText = [&](const char* name) {
    return player.App().Find(Format("Panel_WarehouseCupDetail/{0}", name))->Get<Text>()->GetText();
  };
  EXPECT_EQ(getText("gotTimeTxt"), "Yours since 2026-05-20");
  EXPECT_EQ(getText("tip"), "Grow 3 flowers: Winter garden");
  player.Touch("Panel_WarehouseCupDetail/stage4");
  EXPECT_FALSE(player.App().Find("Panel_WarehouseCupDetail/gotTimeTxt")->IsActive());
  EXPECT_EQ(getText("tip"), "Grow 4 flowers: Winter garden");
  player.GoBack();
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Panel_WarehouseCupDetail"));
}

TEST(GardenWarehouse, FlowerDetailsShowTheBloomDateOrSeedDate)
{
  GardenPlayer player;
  const std::vector<int> flowers = SeasonMgr::Instance()->GetCurSeasonConfig()->Flowers;
  SeasonProxy& garden = *SeasonProxy::Get();
  // Starts the season today. Its second seed is available a day later, the third one two days after that.
  garden.OnFirstPlayNewSeason();
  garden.GetFlower(flowers[0]);
  garden.GetFlower(flowers[3]);
  garden.SowFlower(flowers[3]);
  garden.GetWarehouseSaveData()->AddFinishedFlower(flowers[4], 6, DataHelper::GetTimeStamp());
  const std::pair<int, std::string> cases[] = {{flowers[0], "Its seed is waiting in the garden."},
                                               {flowers[1], "You get its seed within 1 day."},
                                               {flowers[2], "You get its seed within 3 days."},
                                               {flowers[3], ""},
                                               {flowers[4], "Yours since 2026-05-20"}};
  for (const auto& [flower, text] : cases) {
    SCOPED_TRACE(flower);
    Panel_WarehouseFlowerDetail::ShowView(SeasonMgr::GetSeasonFlowerConfig(flower));
    ASSERT_TRUE(player.WaitForWindow("Panel_WarehouseFlowerDetail"));
    const SceneObject& window = *player.App().Find("Panel_WarehouseFlowerDetail");
    EXPECT_EQ(window.Find("tip")->Get<Text>()->GetText(), text);
    EXPECT_EQ(window.Find("skeletalRoot")->GetChildren().size(), flower == flowers[4] ? 1u : 0u);
    player.GoBack();
  }
}

// The window must call its callback exactly once, whether its animation ends by itself or by a touch.
TEST(GardenWarehouse, NewFlowerAnimationCallsItsCallbackOnce)
{
  GardenPlayer player;
  SceneObject& button = *player.App().Find("GameMainWindow/settingsBtn");
  for (const bool isTouched : {false, true}) {
    int ends = 0;
    Panel_GotFlowerView::ShowView(SeasonMgr::GetSeasonFlowerConfig(61), &button, [&ends] { ++ends; });
    player.Wait(isTouched ? 0.5f : 4);
    if (isTouched)
      player.TapMiddle();
    player.Wait(0.5f);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Panel_GotFlowerView"));
    EXPECT_EQ(button.GetScale().x, 1);
  }
}

TEST(GardenWarehouse, ReleasesTexturesWhenAPictureOpens)
{
  GardenPlayer player;
  ButtonGuide::MarkSeen(guide);
  player.LetBloom(27);
  player.Wait(2);
  const std::int64_t before = Counts::Now().textureBytes;
  player.OpenWarehouse();
  EXPECT_GT(Counts::Now().textureBytes, before);
  eventOf<GameEventType::Paint_UI_StartGame_>.Raise();
  player.Wait(1);
  EXPECT_FALSE(UIManager::Instance()->GetWindow("Panel_WarehouseMainView"));
  EXPECT_LE(Counts::Now().textureBytes, before);
}

TEST(GardenWarehouse, ReleasesTexturesWhenTheGardenIsClosed)
{
  GardenPlayer player;
  ButtonGuide::MarkSeen(guide);
  player.Wait(2);
  const std::int64_t before = Counts::Now().textureBytes;
  SeasonMgr::Instance()->EnterSeason();
  ASSERT_TRUE(player.WaitForWindow("SeasonMainWindow"));
  player.OpenWarehouse();
  player.GoBack();
  player.Wait(1);
  ASSERT_TRUE(player.WaitForWindow("SeasonMainWindow"));
  const std::int64_t open = Counts::Now().textureBytes;
  player.GoBack();
  player.Wait(2);
  EXPECT_LT(Counts::Now().textureBytes - before, (open - before) / 4) << "only art that all screens share";
}

// Checks that the warehouse's texts fit on several screens and in several languages. Opens the windows ten
// times to detect leaks. Draws the windows into the folder for temporary files (warehouse-WIDTHxHEIGHT.png).
TEST(GardenWarehouse, TextsFitAndNothingLeaks)
{
  const std::pair<Vec2Int, const char*> screens[] = {
      {{1080, 1920}, "en"}, {{1080, 2400}, "de"}, {{1536, 2048}, "ja"}};
  for (const auto& [size, language] : screens) {
    SCOPED_TRACE(language);
    GardenPlayer player({.drawing = Drawing::Headless, .size = size, .pixelScale = 0.5f},
                        [language = language] {
                          Settings::Set("language", language);
                          UIConfigHelper::SetDarkSwitch(language == std::string("de"));
                        });
    ButtonGuide::MarkSeen(guide);
    player.LetBloom(27);
    PictureSheet sheet(4, 400);
    const auto check = [&](const std::string& window) {
      player.Wait(1);
      ASSERT_TRUE(player.App().Find(window)) << window;
      for (const std::string& fault : CheckTexts(*player.App().Find(window)))
        ADD_FAILURE() << fault;
      sheet.Add(player.App().Screenshot(), window);
    };
    Counts second;
    for (int i = 1; i <= (language == std::string("en") ? 10 : 1); ++i) {
      player.OpenWarehouse();
      if (i == 1)
        check("Panel_WarehouseMainView");
      const Vec2 place(player.App().GetScreenSize().x / 4, player.App().GetScreenSize().y / 2);
      player.App().Tap(place);
      ASSERT_TRUE(player.WaitForWindow("Panel_WarehouseFlowerDetail"));
      if (i == 1)
        check("Panel_WarehouseFlowerDetail");
      player.GoBack();
      player.Touch("list_tag/cup");
      if (i == 1)
        check("Panel_WarehouseMainView");
      player.App().Tap(place);
      ASSERT_TRUE(player.WaitForWindow("Panel_WarehouseCupDetail"));
      if (i == 1)
        check("Panel_WarehouseCupDetail");
      player.GoBack();
      player.GoBack();
      player.Wait(2);
      if (i == 2)
        second = Counts::Now();
    }
    if (language == std::string("en")) {
      EXPECT_EQ(second.Differences(Counts::Now()), "");
    }
    EXPECT_TRUE(sheet.Save(testing::TempDir() + Format("warehouse-{0}x{1}.png", size.x, size.y)));
  }
}
