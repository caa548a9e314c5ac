#include "app/GameMainWindow.h"
#include "app/PopUITaskMananger.h"
#include "data/GamePrefs.h"
#include "framework/events/Screens.h"
#include "rewards/ShowRewardsAfterPaintingMgr.h"
#include "rewards/ShowRewardsAfterPaintingWindow.h"
#include "tests/app/TestFeature.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

constexpr const char* windowName = "ShowRewardsAfterPaintingWindow";
using Type = ShowRewardItem::RewardItemType;

struct RewardsAfterPainting : testing::Test {
  RewardsAfterPainting()
  {
    for (TestFeature* const feature : {&dig, &egg, &season})
      feature->Turn(true);
    player.Wait(0.5f);
  }
  static void Earn(Type type, int count)
  {
    ShowRewardsAfterPaintingMgr::Instance()->AddShowRewardAfterFinishingPainting(type, count);
  }
  static bool IsShown() { return UIManager::Instance()->IsWindowShown(windowName); }
  std::vector<ShowRewardItem*> GetItems()
  {
    return player.App().Find(windowName)->GetAllBelow<ShowRewardItem>();
  }
  // Shows the earned rewards on the main window until all have flown away. Returns for each reward its
  // shortest distance to each entrance.
  std::vector<std::map<std::string, float>> Watch()
  {
    ShowRewardsAfterPaintingMgr::Instance()->Check2Show();
    EXPECT_TRUE(player.WaitFor([this] { return IsShown() && !GetItems().empty(); }));
    std::vector<std::map<std::string, float>> distances(GetItems().size());
    while (IsShown() && !testing::Test::HasFailure()) {
      const auto items = GetItems();
      for (std::size_t i = 0; i < items.size(); ++i) {
        for (const TestFeature* const feature : {&dig, &egg, &season}) {
          const SceneObject* const entrance = Entrances::Find(feature->name + "Entrance");
          const float distance =
              (Player::MiddleOf(*entrance) - Player::MiddleOf(*items[i]->GetObject().Find("fly"))).Length();
          float& nearest = distances[i].emplace(feature->name, distance).first->second;
          nearest = std::min(nearest, distance);
        }
      }
      player.App().Step();
    }
    return distances;
  }

  Player player;
  TestFeature dig{"BreakBlock"}, egg{"SubmitEgg"}, season{"Season"};
};

}  // namespace

TEST_F(RewardsAfterPainting, FlyToTheEntrancesOfTheirEvents)
{
  using enum GameMainPanelType;
  GamePrefs::SetBool("HaveShowCalendarGuide", true);
  for (const GameMainPanelType tab : {Gallery, Daily, News, Mine}) {
    SCOPED_TRACE(int(tab));
    UIManager::Instance()->GetWindow<GameMainWindow>()->ChangeSelectPanel(tab);
    player.Wait(1);
    for (const Type type : {Type::SeasonNPK, Type::SeasonFlip, Type::SeasonDig, Type::SeasonRoll,
                            Type::EggToken, Type::Hammer, Type::Hammer})
      Earn(type, 2);
    const auto distances = Watch();
    ASSERT_EQ(distances.size(), 6u);
    for (int i = 0; i < 6; ++i)
      EXPECT_LT(distances[i].at(i == 0 ? "BreakBlock" : i == 1 ? "SubmitEgg" : "Season"), 4) << i;
    EXPECT_EQ(GetItems().size(), 0u);
  }
}

TEST_F(RewardsAfterPainting, DoNotFlyToCoveredEntrances)
{
  UIManager::Instance()->ShowWindow("SignWindow");
  player.Wait(1);
  Earn(Type::Hammer, 1);
  EXPECT_GT(Watch().at(0).at("BreakBlock"), 100);
}

TEST_F(RewardsAfterPainting, DoNotBlockTouchesWhileFlying)
{
  const auto& tabs = *UIManager::Instance()->GetWindow<GameMainWindow>();
  for (const auto& [item, tab] : {std::pair("item_Mine", GameMainPanelType::Mine),
                                  std::pair("item_Gallery", GameMainPanelType::Gallery)}) {
    Earn(Type::Hammer, 1);
    ShowRewardsAfterPaintingMgr::Instance()->Check2Show();
    ASSERT_TRUE(player.WaitFor([] { return IsShown(); }));
    player.Wait(0.5f);
    player.Swipe(-200);
    EXPECT_TRUE(IsShown()) << "the way to its entrance is free";
    player.Touch(std::string("GameMainWindow/") + item);
    EXPECT_EQ(tabs.GetCurSelectingPanelType(), tab);
    EXPECT_FALSE(IsShown());
  }
}

TEST_F(RewardsAfterPainting, AddUpUntilTheyCanBeShown)
{
  PopUITaskMananger& queues = *PopUITaskMananger::Instance();
  queues.SetPause(true);
  Earn(Type::Hammer, 1);
  ShowRewardsAfterPaintingMgr::Instance()->Check2Show();
  for (const int count : {2, 0, 3, -4})
    Earn(Type::Hammer, count);
  ShowRewardsAfterPaintingMgr::Instance()->Check2Show();
  queues.SetPause(false);
  ASSERT_TRUE(player.WaitFor([] { return IsShown(); }));
  EXPECT_EQ(GetItems().at(0)->GetObject().Find("t2dNum")->Get<Text>()->GetText(), "6");

  // The window is closed just as the reward reaches the entrance. The entrance must return to its normal size
  // and react to touches.
  player.Wait(1.9f);
  player.GoBack();
  EXPECT_FALSE(IsShown());
  EXPECT_EQ(GetItems().size(), 0u);
  EXPECT_EQ(Entrances::Find("BreakBlockEntrance")->GetScale(), Vec3(1, 1, 1));
  player.Touch("BreakBlockEntrance");
  EXPECT_EQ(dig.opened, 1);
}

// The player leaves a collection just before the rewards would fly there.
TEST_F(RewardsAfterPainting, FlyOnTheNextScreenIfThePlayerHasLeftTheirs)
{
  PopUITaskMananger& queues = *PopUITaskMananger::Instance();
  const auto change = [&](PopWindowScene from, PopWindowScene to) {
    queues.SetActive(from, false);
    queues.SetActive(to, true, GameMainWindow::instance.Get());
  };
  change(PopWindowScene::Main, PopWindowScene::Feature);
  Earn(Type::Hammer, 1);
  ShowRewardsAfterPaintingMgr::Instance()->Check2Show();
  change(PopWindowScene::Feature, PopWindowScene::Main);
  Earn(Type::Hammer, 2);
  ShowRewardsAfterPaintingMgr::Instance()->Check2Show();
  ASSERT_TRUE(player.WaitFor([] { return IsShown(); }));
  EXPECT_EQ(GetItems().at(0)->GetObject().Find("t2dNum")->Get<Text>()->GetText(), "3");
  ASSERT_TRUE(player.WaitFor([] { return !IsShown(); }));

  change(PopWindowScene::Main, PopWindowScene::Feature);
  player.Wait(1);
  EXPECT_FALSE(IsShown()) << "they have already flown";
}
