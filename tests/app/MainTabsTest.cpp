#include <gtest/gtest.h>

#include <cstdlib>

#include "app/GameMainWindow.h"
#include "app/InnerLinkHelper.h"
#include "data/DataHelper.h"
#include "engine/base/Random.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "tests/app/WholeGame.h"
#include "ui/lists/ScrollView.h"

using namespace vessa;

namespace {

constexpr const char* tabs[] = {"item_Gallery", "item_Daily", "item_News", "item_Mine"};

struct MainTabs : testing::Test {
  static GameMainPanelType GetTab() { return GameMainWindow::instance->GetCurSelectingPanelType(); }
  // Returns the visible tab's screen. Checks that only one screen is visible, and at its final position.
  SceneObject& GetScreen()
  {
    std::vector<SceneObject*> visible;
    for (const auto& screen : game.app.Find("GameMainWindow/panels")->GetChildren()) {
      if (screen->IsActive())
        visible.push_back(screen.get());
    }
    EXPECT_EQ(visible.size(), 1u);
    EXPECT_EQ(visible.at(0)->GetPosition(), Vec2());
    return *visible.at(0);
  }
  void Check()
  {
    EXPECT_EQ(GetScreen().Get<IGameMainPanel>()->GetGameMainPanelType(), GetTab());
    EXPECT_EQ(ScreenOpeners::GetSelectedTab(), GetTab());
    for (int i = 0; i < 4; ++i) {
      const std::string item = std::string("GameMainWindow/") + tabs[i];
      const bool isSelected = i == int(GetTab());
      if (isSelected) {
        EXPECT_FALSE(game.IsVisible((item + "/redPoint").c_str())) << tabs[i];
      }
    }
  }
  // Returns the visible list that can scroll, or null if there is none.
  ScrollView* FindList()
  {
    for (ScrollView* const list : GetScreen().GetAllBelow<ScrollView>()) {
      if (list->GetObject().IsActiveInTree() && list->m_vertical && list->CanMove())
        return list;
    }
    return nullptr;
  }
  // Changes the tab at random: by touch, link or event, or by opening and closing a picture; sometimes while
  // the tabs still slide.
  void Change()
  {
    const int to = Random::Range(0, 4);
    switch (Random::Range(0, 8)) {
      case 0:
        InnerLinkHelper::Open("page:tagid:11", InnerLinkSourceType::banner);
        break;
      case 1:
        UIBridge::onRequestPageChange.Raise({GameMainPanelType(to)});
        break;
      case 2:
        WholeGame::Touch(game.open[0], Random::Range(0, 2) ? PicViewType::Gallery : PicViewType::MyPaint);
        if (!game.IsShown("Panel_PaintDetail")) {
          ASSERT_TRUE(game.IsPainting(game.open[0]));
          game.Pass(Random::Range(0.0f, 1.0f));
        }
        game.GoBack();
        EXPECT_TRUE(game.WaitFor("GameMainWindow"));
        break;
      default:
        if (to != int(GetTab()))  // touching the chosen tab again would scroll its list to the top
          game.app.Tap(std::string("GameMainWindow/") + tabs[to]);
    }
    if (Random::Range(0, 2))
      game.Pass(Random::Range(0.0f, 0.35f));
  }

  WholeGame game;
};

}  // namespace

TEST_F(MainTabs, MatchTheirScreensAndKeepScrollPositions)
{
  const int changes = std::getenv("FULL_TESTS") ? 300 : 60;
  // last scroll position of each tab and gallery class
  std::map<std::pair<GameMainPanelType, int>, float> places;
  Random::Seed(12);
  for (int i = 0; i < changes && !HasFailure(); ++i) {
    SCOPED_TRACE(i);
    Change();
    if (i % 3)
      continue;
    game.Pass(1.5f);
    Check();
    ScrollView* const list = FindList();
    // Skips the player's own works, whose order changes when a picture is painted.
    if (!list || GetTab() == GameMainPanelType::Mine)
      continue;
    const auto key =
        std::pair(GetTab(), GetTab() == GameMainPanelType::Gallery ? ScreenOpeners::GetGalleryClass() : 0);
    if (const auto left = places.find(key); left != places.end()) {
      EXPECT_NEAR(list->GetContentPosition().y, left->second, 1) << int(key.first) << " " << key.second;
    }
    const Vec2 middle = Application::GetScreenSize() / 2;
    game.app.Drag(middle, middle + Vec2(0, Random::Range(-200.0f, 400.0f)), 0.5f);
    game.Pass(4);
    places[key] = list->GetContentPosition().y;
  }
}
