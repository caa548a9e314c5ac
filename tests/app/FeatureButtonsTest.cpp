#include <gtest/gtest.h>

#include "app/EntranceRow.h"
#include "engine/kit/Counts.h"
#include "engine/widgets/ScrollArea.h"
#include "engine/widgets/Text.h"
#include "framework/ScreenOpeners.h"
#include "gallery/NewGalleryWindow.h"
#include "tests/app/TestFeature.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

namespace {

struct FeatureButtons : testing::Test {
  GalleryScrollView& List() const { return *game.app.Find("myScrollView")->Get<GalleryScrollView>(); }
  // Returns the name and position of a visible picture: the given one, or without a name the first one that
  // stays visible during a fast scroll.
  std::pair<std::string, Vec2> FindPicture(const std::string& name = "") const
  {
    for (const ScrollViewItem* const item : List().GetItems()) {
      const auto* const row = ScrollViewCustomItemData::In(item->GetMyData());
      const Rect bounds = item->GetViewportBounds();
      const bool isWanted = row && (name.empty() ? bounds.y < -150 : row->singleInfos[0].picNameID == name);
      if (isWanted)
        return {row->singleInfos[0].picNameID, {bounds.x, bounds.Max().y}};
    }
    return {};
  }
  int CountPlaces() const
  {
    return int(game.app.Find("NewGalleryWindow/entrances/places")->GetChildren().size());
  }

  WholeGame game{{}, 1000, {}, [](SampleContent& content) { content.switches["personalized_test"] = "A"; }};
  TestFeature feature{"Garden"};
};

}  // namespace

TEST_F(FeatureButtons, AppearAndOpenTheirFeature)
{
  TopBanners::Add(feature.banner);
  feature.badge = 3;
  EXPECT_FALSE(Entrances::Find("GardenEntrance"));
  game.app.Tap("GameMainWindow/item_Gallery");
  feature.Turn(true);
  game.Pass(0.1f);
  EXPECT_FALSE(game.IsVisible("GardenCard")) << "it would push the pictures away";
  for (const char* const tab : {"GameMainWindow/item_Mine", "GameMainWindow/item_Gallery"}) {
    ASSERT_TRUE(game.app.Tap(tab));
    game.Pass(1);
  }
  for (const char* const place : {"GardenEntrance", "GardenCard", "GardenBanner"}) {
    feature.opened = 0;
    EXPECT_TRUE(game.app.Tap(place)) << place;
    game.Pass(0.7f);
    EXPECT_EQ(feature.opened, 1) << place;
  }
  ASSERT_TRUE(game.app.Tap("GameMainWindow/item_Mine"));
  game.Pass(0.1f);
  game.app.Tap("NewPaintedWindow/GardenEntrance");
  EXPECT_EQ(feature.opened, 1) << "not while a tab slides";
  game.Pass(1);
  EXPECT_EQ(Entrances::Find("GardenEntrance"), game.app.Find("NewPaintedWindow/GardenEntrance"));
  EXPECT_TRUE(game.IsVisible("GameMainWindow/item_Gallery/redPoint"));
  feature.Turn(false);
  game.Pass(0.1f);
  EXPECT_FALSE(game.IsVisible("GameMainWindow/item_Gallery/redPoint"));
  for (const char* const place : {"GardenEntrance", "GardenCard", "GardenBanner"})
    EXPECT_FALSE(game.app.Find(place)) << place;
}

TEST_F(FeatureButtons, ShowTheFeaturesBadgeAsDotOrNumber)
{
  const struct {
    int badge;
    bool isPoint;
    const char* number;
  } cases[] = {{0, false, ""}, {-1, true, ""}, {1, false, "1"}, {99, false, "99"}, {100, false, "99+"}};
  for (const auto& each : cases) {
    feature.badge = each.badge;
    feature.Turn(true);
    game.Pass(0.1f);
    EXPECT_EQ(game.IsVisible("GardenEntrance/badge/point"), each.isPoint);
    EXPECT_EQ(game.IsVisible("GardenEntrance/badge/number"), each.number[0] != '\0');
    if (each.number[0]) {
      EXPECT_EQ(game.app.Find("GardenEntrance/badge/label")->Get<Text>()->GetText(), each.number);
    }
  }
}

// An entrance and a banner appear and disappear while the list rests, is dragged or scrolls. The visible
// pictures must keep their positions.
TEST_F(FeatureButtons, AppearWithoutMovingThePictures)
{
  TopBanners::Add(feature.banner);
  const auto turn = [&](bool on) {
    const Vec2 content = List().GetContentPosition();
    const auto before = FindPicture();
    feature.Turn(on);
    game.app.Step();
    const auto after = FindPicture(before.first);
    EXPECT_EQ(after.first, before.first);
    const float moved = std::abs(List().GetVelocity().y) / 30 + 1;
    EXPECT_NEAR(after.second.x, before.second.x, 1);
    EXPECT_NEAR(after.second.y, before.second.y, moved) << "from " << content.y;
    EXPECT_EQ(CountPlaces(), int(on));
  };
  Counts atRest;
  for (int i = 0; i < 100; ++i) {
    List().StopMovement();
    List().SetContentPosition({0, float(i % 4 * 700)}, true);
    game.Pass(i % 44 == 8 ? 4 : 0.1f);
    if (i == 52)  // by now, everything requested at the start has been loaded
      atRest = Counts::Now();
    if (i == 96) {
      Counts later = Counts::Now();
      // The number of animations may differ: a row that was removed during its fade-in keeps its animation
      // object.
      later.sequences = atRest.sequences;
      EXPECT_EQ(atRest.Differences(later), "");
    }
    if (i % 3 == 1)
      List().SetVelocity({0, 3000});
    if (i % 3 == 2) {
      game.app.SendTouch(0, TouchPhase::Began, {500, 1000});
      game.app.Step();
      game.app.SendTouch(0, TouchPhase::Moved, {500, 900});
      game.app.Step();
      ASSERT_TRUE(List().IsDrag());
    }
    turn(true);
    game.Pass(0.1f);
    turn(false);
    game.app.SendTouch(0, TouchPhase::Ended, {500, 900});
  }
}

// A card that appears while the player looks at the list is placed below the visible pictures. It must stay
// there when the picture before it is blocked.
TEST_F(FeatureButtons, TheirCardsStayInPlaceWhenAPictureIsBlocked)
{
  game.app.Tap("GameMainWindow/item_Gallery");
  feature.Turn(true);
  game.Pass(0.1f);
  const auto findCard = [&] {
    return List().FindItemDataIndex(
        [](const ScrollViewItemData& entry) { return entry.GetTemplateName() == "ListCardItem"; });
  };
  const int place = findCard();
  ASSERT_GT(place, 2);
  std::vector<std::string> blocked;
  for (const auto& picture :
       ScrollViewCustomItemData::In(List().GetDataByIndex(place - 1)->GetData())->singleInfos)
    blocked.push_back(picture.picNameID);
  DataHelper::AddDislikePicture(blocked);
  game.Pass(0.1f);
  EXPECT_EQ(findCard(), place - 1);
}

TEST_F(FeatureButtons, ScrollIfTheyDoNotFit)
{
  std::vector<std::unique_ptr<TestFeature>> others;
  for (const char* const name : {"One", "Two", "Three", "Four", "Five", "Six", "Seven", "Eight"}) {
    others.push_back(std::make_unique<TestFeature>(name));
    others.back()->Turn(true);
  }
  game.Pass(0.2f);
  const ScrollArea& view = *game.app.Find("NewGalleryWindow/entrances/view")->Get<ScrollArea>();
  EXPECT_TRUE(view.CanMove());
  for (const char* const name : {"OneEntrance", "EightEntrance"}) {
    const SceneObject* const found = Entrances::Find(name);
    ASSERT_TRUE(found);
    const auto place = found->GetWorldCorners(), room = view.GetObject().GetWorldCorners();
    EXPECT_GE(place[0].x, room[0].x - 1) << name;
    EXPECT_LE(place[2].x, room[2].x + 1) << name;
  }
}

// Six entrances, the largest number expected at the same time, must fit without scrolling.
TEST_F(FeatureButtons, SixFitWithoutScrolling)
{
  std::vector<std::unique_ptr<TestFeature>> others;
  for (const char* const name : {"52d 13h", "12d 13h", "Check-in", "Notices", "Badges", "4d 13h"}) {
    others.push_back(std::make_unique<TestFeature>(name));
    others.back()->Turn(true);
  }
  game.Pass(0.2f);
  EXPECT_EQ(CountPlaces(), 6);
  EXPECT_FALSE(game.app.Find("NewGalleryWindow/entrances/view")->Get<ScrollArea>()->CanMove());
  EXPECT_FALSE(game.IsVisible("NewGalleryWindow/entrances/edge"));
}
