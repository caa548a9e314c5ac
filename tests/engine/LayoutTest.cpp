#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Text.h"

using namespace engine;

namespace {

struct LayoutTest : testing::Test {
  LayoutTest() { canvas.Add<Canvas>(); }

  SceneObject& Make(std::string xml)
  {
    Templates::SetText("layout", std::move(xml));
    SceneObject* const made = Templates::Make("layout", canvas);
    EXPECT_TRUE(made) << Log::LastError();
    return *made;
  }

  // Returns the rectangle of an object, measured from the upper left corner of its parent.
  static Rect PlaceOf(const SceneObject& object)
  {
    const Rect above = object.GetParent()->GetRect(), own = object.GetRect();
    const Vec2 corner = Vec2(object.GetLocalPosition()) + own.Min();
    return {corner.x - above.x, above.Max().y - corner.y - own.height, own.width, own.height};
  }

  Application app;
  SceneObject& canvas = Scenes::Root().AddChild("canvas");
};

}  // namespace

TEST_F(LayoutTest, RowsAndColumnsPlaceTheirChildren)
{
  SceneObject& row = Make(R"(<object rect="left 500, top 100">
    <RowLayout spacing="10" padding="20 5" align="MiddleCenter"/>
    <object name="a" rect="left 100, top 50"/>
    <object name="hidden" rect="left 100, top 50" active="false"/>
    <object name="b" rect="left 200, fill 15"/>
    <object name="free" rect="left 7, top 7"><LayoutItem ignored="true"/></object>
  </object>)");
  EXPECT_EQ(PlaceOf(*row.Find("a")), (Rect{95, 25, 100, 50}));
  EXPECT_EQ(PlaceOf(*row.Find("b")), (Rect{205, 15, 200, 70})) << "across, it stretches by itself";
  EXPECT_EQ(PlaceOf(*row.Find("free")), (Rect{0, 0, 7, 7}));

  SceneObject& column = Make(R"(<object rect="left 300, top 400">
    <ColumnLayout spacing="10" stretches="true" sizesChildren="true"/>
    <object name="a"><LayoutItem preferredSize="-1 50"/></object>
    <object name="b"><LayoutItem preferredSize="-1 20" share="0 1"/></object>
  </object>)");
  EXPECT_EQ(PlaceOf(*column.Find("a")), (Rect{0, 0, 300, 50}));
  EXPECT_EQ(PlaceOf(*column.Find("b")), (Rect{0, 60, 300, 340}));
}

TEST_F(LayoutTest, GridsWrapIntoRowsAndAdjustTheirHeight)
{
  SceneObject& grid = Make(R"(<object rect="left 340, top 10">
    <GridLayout cellSize="100 60" spacing="20 10" padding="0" fitsHeight="true"/>
    <object name="a"/><object name="b"/><object name="c"/><object name="d"/>
  </object>)");
  EXPECT_EQ(PlaceOf(*grid.Find("c")), (Rect{240, 0, 100, 60}));
  EXPECT_EQ(PlaceOf(*grid.Find("d")), (Rect{0, 70, 100, 60}));
  EXPECT_EQ(grid.GetRect().height, 130);
  grid.SetWidth(339);
  EXPECT_EQ(grid.GetRect().height, 130);
  EXPECT_EQ(PlaceOf(*grid.Find("c")), (Rect{0, 70, 100, 60}));
}

TEST_F(LayoutTest, PlacesAndSizesAreUpToDateAfterChanges)
{
  SceneObject& list = Make(R"(<object rect="left 300, top 10">
    <ColumnLayout fitsHeight="true" stretches="true" sizesChildren="true"/>
    <object name="card">
      <ColumnLayout padding="10" stretches="true" sizesChildren="true"/>
      <object name="title"><Text size="40" lineSpacing="1.25" text="One"/></object>
    </object>
    <object name="last"><LayoutItem preferredSize="10 30"/></object>
  </object>)");
  SceneObject& last = *list.Find("last");
  EXPECT_EQ(PlaceOf(last).y, 70);
  EXPECT_EQ(list.GetRect().height, 100);

  list.Find("title")->Get<Text>()->SetText("One\nTwo");
  EXPECT_EQ(list.GetRect().height, 150);
  EXPECT_EQ(PlaceOf(last).y, 120);

  list.Find("card")->SetActive(false);
  EXPECT_EQ(last.GetPosition().y, -15);
  last.SetSiblingIndex(0);
  list.Find("card")->SetActive(true);
  EXPECT_EQ(PlaceOf(last).y, 0);
  last.DestroyNow();
  EXPECT_EQ(list.GetRect().height, 120);
}

TEST_F(LayoutTest, TextHeightFollowsTheAvailableWidth)
{
  SceneObject& card = Make(R"(<object rect="left 300, top 10">
    <ColumnLayout fitsHeight="true" stretches="true" sizesChildren="true"/>
    <object name="text"><Text size="40" lineSpacing="1.25" text="Several words that need more than one line"/></object>
  </object>)");
  const float narrow = card.GetRect().height;
  EXPECT_GT(narrow, 100);
  card.SetWidth(2000);
  EXPECT_EQ(card.GetRect().height, 50);
  card.SetWidth(300);
  EXPECT_EQ(card.GetRect().height, narrow);
}
