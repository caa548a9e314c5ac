/*
 * Tests scrolling lists that show many entries with few cell objects. A template with a 300 by 600
 * view is filled in with the list class under test, and the test adds data, refreshes or
 * initialises the list, and steps the application so that scrolling can run. Cells count their own
 * creation in a global counter, which shows whether objects are reused. A shared check compares
 * the cells on show with the data and can be called after any change once the list has settled.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/app/Application.h"
#include "engine/base/Random.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "ui/lists/GridView.h"
#include "ui/lists/PageView.h"

using namespace vessa;

namespace {

// Counts the cells created, not those on show. It is global, so the fixture's constructor sets it
// back to 0 for each test.
int copies = 0;

class Cell : public ScrollViewItem {
public:
  void OnInit() override { ++copies; }

  REFLECT_FIELDS_FROM(Cell, ScrollViewItem)
};

// The first placeholder takes the class name of the list and the second takes extra fields, such
// as the scroll direction.
const char* const listTemplate = R"(<object name="list" rect="left 30 300, top 50 600">
  <Image/>
  <%s content="content" viewport="." %s templatePool="templates"/>
  <object name="content" rect="left 0 300, top 0 600"/>
  <object name="templates">
    <object name="cell" rect="left 0 100, top 0 80"><Cell/></object>
    <object name="title" rect="left 0 300, top 0 40"><Cell/></object>
  </object>
</object>)";

struct ScrollViewTest : testing::Test {
  ScrollViewTest()
  {
    copies = 0;
    Templates::Register<Cell>();
    Templates::Register<ScrollView>();
    Templates::Register<GridView>();
    Templates::Register<PageView>();
  }

  template <class List>
  List& Make(const char* fields = "")
  {
    char xml[2000];
    std::snprintf(xml, sizeof xml, listTemplate, std::string(List::className).c_str(), fields);
    Templates::SetText("list", xml);
    SceneObject& canvas = Scenes::Current().AddChild("canvas");
    canvas.Add<Canvas>();
    SceneObject* const object = Templates::Make("list", canvas);
    EXPECT_TRUE(object);
    List& list = *object->Get<List>();
    // The list is initialised here, so tests can add data to the result at once.
    list.Init();
    return list;
  }

  // Checks that each visible entry is shown exactly once, in the right place, by a cell with its data.
  void ExpectComplete(ScrollView& list)
  {
    std::set<int> shown;
    list.ForeachItem([&](ScrollViewItem& item) {
      const int index = item.GetDataIndex();
      // Inserting fails if the index is already there, which catches two cells showing the same
      // entry.
      EXPECT_TRUE(shown.insert(index).second);
      EXPECT_EQ(std::any_cast<int>(item.GetMyData()),
                std::any_cast<int>(list.GetDataByIndex(index)->GetData()));
      const Rect bounds = item.GetBounds();
      // With y pointing up, the top left corner of a cell is at bounds.y + bounds.height, and that
      // is the point the data holds.
      EXPECT_EQ((Vec2{bounds.x, bounds.y + bounds.height}), list.GetDataByIndex(index)->GetPresetPos());
    });
    const float top = list.GetContentPosition().y;
    for (const auto& data : list.GetDataList()) {
      // y is the entry's top edge measured from the top of the view, negative further down.
      // Entries without a valid size count as 80 high, like the cell template.
      const float y = top + data->GetPresetPos().y, height = data->IsSizeValid() ? data->GetSize().y : 80;
      // An entry must be shown if it reaches more than 1 unit into the 600 high view. One with its
      // top at 80 and a height of 80 only touches the edge, so it is not required.
      if (y - height < -1 && y > -599) {
        EXPECT_TRUE(shown.contains(data->index)) << data->index << " at " << y;
      }
    }
  }

  Application app;
};

void Fill(ScrollView& list, int count)
{
  for (int i = 0; i < count; ++i)
    list.AddData(std::make_shared<ScrollViewItemData>("cell", i));
}

// Changes the list at random: scrolls quickly, jumps, adds or deletes an entry, or drags.
void Disturb(Application& app, ScrollView& list)
{
  // Entries are added and deleted near the first visible one, where a mistake would affect the
  // cells on show.
  const int first = list.GetFirstItemIndex();
  switch (Random::Range(0, 6)) {
    case 0:
      return list.SetVelocity({0, Random::Range(-9000.0f, 9000.0f)});
    case 1:
      return list.SetContentPosition(list.GetContentPosition() + Vec2{0, Random::Range(-590.0f, 590.0f)},
                                     true);
    case 2:
      return list.SetContentPosition({0, Random::Range(0.0f, 250'000.0f)}, true);
    case 3:
      return list.InsertData(first + Random::Range(0, 3),
                             std::make_shared<ScrollViewItemData>("cell", -first, Vec2{100, 80}));
    case 4:
      return list.DeleteData(first + Random::Range(0, 9));
    default:
      return app.Drag({180, 1500}, {180, Random::Range(1400.0f, 1800.0f)}, 0.1f);
  }
}

}  // namespace

TEST_F(ScrollViewTest, ShowsEveryVisibleEntryAfterRandomChanges)
{
  for (const int columns : {1, 3}) {
    GridView& grid = Make<GridView>();
    grid.straightCount = columns;
    copies = 0;
    // The fixed seed makes a failing run repeatable and gives both column counts the same starting
    // point.
    Random::Seed(5);
    for (int i = 0; i < 10'000; ++i) {
      const Vec2 size{100, i % 7 == 0 ? 150.0f : 80.0f};
      // Titles are as wide as the whole list. With three columns, entries 1 and 2 leave their row
      // one cell short before the title at 3, so unfinished rows are covered as well.
      if (i % 40 == 0 || i % 40 == 3)
        grid.AddData(std::make_shared<ScrollViewItemData>("title", i, Vec2{300, 40}, true));
      else
        grid.AddData(std::make_shared<ScrollViewItemData>("cell", i, size));
    }
    grid.Refresh(true);
    for (int round = 0; round < 300 && !HasFailure(); ++round) {
      for (int times = Random::Range(1, 4); times > 0; --times) {
        Disturb(app, grid);
        // The number of frames may be 0, so one change can follow another before the list has
        // reacted to the first.
        for (int frames = Random::Range(0, 10); frames > 0; --frames)
          app.Step();
      }
      // The check below needs a list at rest, so automatic scrolling must finish first and a few
      // more frames follow.
      EXPECT_TRUE(app.StepUntil([&] { return !grid.IsAutoScrolling(); }));
      for (int frame = 0; frame < 3; ++frame)
        app.Step();
      ExpectComplete(grid);
    }
    // Integer division gives 7 full rows, and 2 more allow for partly visible ones. That makes 9
    // cells for one column and 27 for three, so at most 50 or 86 objects may serve 10,000 entries.
    const int fitting = columns * (600 / 80 + 2);
    EXPECT_LE(copies, 2 * fitting + 2 * 16) << "cells and titles";
    // Destroying the canvas removes this list before the next column count creates its own.
    grid.GetObject().GetParent()->DestroyNow();
  }
}

TEST_F(ScrollViewTest, ScrollsToAnEntry)
{
  ScrollView& list = Make<ScrollView>();
  Fill(list, 100);
  list.Refresh(true);
  bool done = false;
  list.ScrollToItem(50, 0.3f, [&] { done = true; });
  // The first scroll is still running, so this request must be dropped along with its callback.
  list.ScrollToItem(10, 0.3f, [&] { ADD_FAILURE() << "refused while another runs"; });
  EXPECT_TRUE(app.StepUntil([&] { return done; }, 1));
  app.Step();
  // The entry is centred: its top is at 4000, minus half the view (300), plus half a cell (40),
  // which gives 3740.
  EXPECT_EQ(list.GetContentPosition().y, 50 * 80 - 300 + 40);
  ExpectComplete(list);
  list.MoveToItem(99, ScrollView::ScrollViewMoveType::Top);
  app.Step();
  // Entry 99 starts at 7920, but the content is 8000 high and the view 600, so the list stops at
  // 7400.
  EXPECT_EQ(list.GetContentPosition().y, 100 * 80 - 600);
  ExpectComplete(list);
}

TEST_F(ScrollViewTest, PageViewNeedsOnlyTwoObjectsForAllPages)
{
  PageView& pages = Make<PageView>(R"(horizontal="true" vertical="false")");
  for (int i = 0; i < 10; ++i)
    pages.AddData(std::make_shared<ScrollViewItemData>("title", i));
  pages.InitItem(2);
  // The content is three pages of 300 wide, however many entries there are. An offset of -300
  // shows the middle one, and the view is back there after scrolling to another page.
  EXPECT_EQ(pages.GetContent().GetRect().width, 900);
  EXPECT_EQ(pages.GetContentPosition().x, -300);
  bool done = false;
  pages.ScrollToItem(7, [&] { done = true; });
  EXPECT_TRUE(app.StepUntil([&] { return done; }, 1));
  app.Step();
  EXPECT_EQ(pages.GetMainItem()->GetDataIndex(), 7);
  EXPECT_TRUE(pages.GetMainItem()->IsMain());
  // The second object served only during the scroll, so there is no backup once page 7 has
  // arrived.
  EXPECT_FALSE(pages.GetBackupItem());
  EXPECT_EQ(pages.GetContentPosition().x, -300);
  EXPECT_EQ(copies, 2);
}
