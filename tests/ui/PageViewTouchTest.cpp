/*
 * Drives a PageView with simulated fingers and wheel steps, where each page holds a vertical list
 * of buttons. An input may turn a page, scroll the list or click a button, and the tests check
 * that it does the right one of these and that nothing stays stuck between two pages. Play turns a
 * path into touch events, one per frame, and ExpectAllWorks then tries all three reactions again.
 * The last test mixes random inputs and calls and looks at the state after they have settled.
 */
#include "engine/base/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Button.h"
#include "tests/ui/WindowTest.h"
#include "ui/lists/PageView.h"

using namespace vessa;

namespace {

// Counted globally because the cells are created from templates by the lists. SetUp and the tests
// reset it by hand.
int clicks = 0;
int jumps = 0;  // number of times that a page got new data and moved its list without an animation

class TouchCell : public ScrollViewItem {
public:
  void OnInit() override { Subscribe(GetObject().Get<Button>()->onClick, &TouchCell::OnClick); }

private:
  void OnClick() { ++clicks; }

  REFLECT_FIELDS_FROM(TouchCell, ScrollViewItem)
};

// A page that contains a list of buttons.
class TouchPage : public PageViewItem {
public:
  // 60 cells of 200 units are far more than the 1700 units that the list shows, so there is room
  // to scroll.
  void OnInit() override
  {
    m_list->Init();
    for (int i = 0; i < 60; ++i)
      m_list->AddData(std::make_shared<ScrollViewItemData>("cell", i));
    m_list->Refresh(true);
  }
  void OnRefreshData(int, const std::any&) override
  {
    // Pages are reused for other data, and a list may still be gliding from its previous use. It
    // is stopped first so that this motion doesn't carry it away from cell 20. From there it can
    // scroll both ways.
    m_list->StopMovement();
    m_list->MoveToItem(20);
    ++jumps;
  }
  ScrollView& GetList() { return *m_list; }

private:
  Ref<ScrollView> m_list;

  REFLECT_FIELDS_FROM(TouchPage, PageViewItem, m_list)
};

// A page fills 1080 x 1920 units. Its list leaves 40 units free on the left and right and 100 at
// the top, and the wheel tests point at these margins to reach the page and not the list.
const char* const pager = R"(<object name="canvas" rect="fill"><Canvas/>
  <object name="pager" rect="fill">
    <Image/>
    <PageView content="content" viewport="." horizontal="true" vertical="false" templatePool="pages"/>
    <object name="content" rect="left 0 1080, top 0 1920"/>
    <object name="pages"><object name="page" rect="left 0 1080, top 0 1920"><TouchPage/>
      <object name="list" rect="left 40 1000, top 100 1700">
        <Image/>
        <ScrollView content="cells" viewport="." templatePool="templates"/>
        <object name="cells" rect="left 0 1000, top 0 1700"/>
        <object name="templates"><object name="cell" rect="left 0 1000, top 0 200"><Image/><Button/><TouchCell/></object></object>
      </object>
    </object></object>
  </object>
</object>)";

struct PageViewTouchTest : WindowTest {
  void SetUp() override
  {
    clicks = 0;
    // The template text names both components, so they are registered before it is used.
    Templates::Register<TouchCell>();
    Templates::Register<TouchPage>();
    Templates::SetText("pager", pager);
    ASSERT_TRUE(Templates::Make("pager", Scenes::Root()));
    pages = app.Find("pager")->Get<PageView>();
    MakePages(5, 2);
  }
  void MakePages(int count, int start)
  {
    // Also used in the middle of tests to start afresh. The data has to be added before InitItem,
    // which picks the page to show by its index.
    pages->Clear();
    pages->Init();
    for (int i = 0; i < count; ++i)
      pages->AddData(std::make_shared<ScrollViewItemData>("page", i));
    pages->InitItem(start);
    Wait(0.1f);
  }

  int GetPage() const { return pages->GetMainItem()->GetDataIndex(); }
  float GetScrolled() const
  {
    // Each page has its own list, so values from before and after a page turn can't be compared.
    return static_cast<TouchPage&>(*pages->GetMainItem()).GetList().GetContentPosition().y;
  }
  // Moves a finger through all points. Each section takes secondsEach.
  void Play(const std::vector<Vec2>& way, float secondsEach = 0.1f, bool lifts = true, int id = 0)
  {
    // `way` needs at least one point. With `lifts` false the finger stays down, and the caller has
    // to end the touch with the same id.
    app.SendTouch(id, TouchPhase::Began, way[0]);
    app.Step();
    for (std::size_t i = 1; i < way.size(); ++i) {
      // At least one frame, so that even the quickest swipe reports a movement. Frames count from
      // 1, which makes each section end exactly on its point.
      const int frames = std::max(1, int(std::lround(secondsEach / Application::frameLength)));
      for (int frame = 1; frame <= frames; ++frame) {
        app.SendTouch(id, TouchPhase::Moved, Lerp(way[i - 1], way[i], float(frame) / float(frames)));
        app.Step();
      }
    }
    if (lifts)
      app.SendTouch(id, TouchPhase::Ended, way.back());
    app.Step();
  }
  // Checks that pages and lists still react after the previous input: a sideways swipe turns one page, an
  // upward swipe scrolls the list, and a touch clicks a button.
  void ExpectAllWorks()
  {
    // Gives a turn that is still running time to end. Afterwards there must be no second page in
    // use beside the main one.
    Wait(1);
    EXPECT_FALSE(pages->IsTweening());
    EXPECT_FALSE(pages->GetBackupItem());
    const int page = GetPage();
    // The last page has no successor, so there the swipe goes to the right and turns back by one.
    const bool isLast = page == pages->GetDataCount() - 1;
    Play({{540, 900}, isLast ? Vec2{840, 900} : Vec2{240, 900}});
    Wait(1);
    EXPECT_EQ(GetPage(), page + (isLast ? -1 : 1));
    const float scrolled = GetScrolled();
    Play({{540, 900}, {540, 1300}});
    Wait(0.1f);
    // Half of the finger's 400 units is enough, which leaves room for the part of the way that
    // passes before the list starts to follow.
    EXPECT_GT(GetScrolled(), scrolled + 200);
    // The list goes on gliding after the swipe and has to rest before the touch that is meant as a
    // click.
    Wait(3);
    Play({{540, 900}, {540, 900}});
    // Holds only if `clicks` was 0 when the method was called, so callers have to see to that. It
    // is reset below for the next call.
    EXPECT_EQ(clicks, 1) << "a touch without a movement clicks";
    clicks = 0;
  }

  Ref<PageView> pages;
};

}  // namespace

TEST_F(PageViewTouchTest, SwipesTurnPagesOrScrollTheList)
{
  // The start of a movement decides who gets it, and a later change of direction doesn't hand it
  // over: "up, then sideways" stays with the list. A slow swipe has to pass half of the page's
  // width of 1080, so 400 units aren't enough but 700 are. "reversed" ends 10 units from where it
  // began and so turns nothing.
  const struct {
    const char* name;
    std::vector<Vec2> way;
    float seconds;
    int page;  // expected page at the end; each case starts on page 2
    bool scrolls;
  } cases[] = {
      {"sideways", {{800, 900}, {400, 900}}, 0.15f, 3, false},
      {"sideways back", {{400, 900}, {800, 900}}, 0.15f, 1, false},
      {"up", {{540, 600}, {540, 1100}}, 0.15f, 2, true},
      {"mostly up", {{540, 600}, {340, 1100}}, 0.15f, 2, true},
      {"mostly sideways", {{800, 600}, {300, 800}}, 0.15f, 3, false},
      {"up, then sideways", {{800, 600}, {800, 900}, {200, 900}}, 0.15f, 2, true},
      {"sideways, then up", {{800, 600}, {500, 600}, {500, 1200}}, 0.15f, 3, false},
      {"reversed", {{800, 600}, {500, 600}, {810, 600}}, 0.15f, 2, false},
      {"slowly, not far enough", {{800, 600}, {400, 600}}, 0.8f, 2, false},
      {"slowly, beyond the middle", {{900, 600}, {200, 600}}, 0.8f, 3, false},
      {"too short", {{800, 600}, {720, 600}}, 0.2f, 2, false},
  };
  for (const auto& [name, way, seconds, page, scrolls] : cases) {
    SCOPED_TRACE(name);
    MakePages(5, 2);
    const float before = GetScrolled();
    Play(way, seconds);
    Wait(1);
    EXPECT_EQ(GetPage(), page);
    // On another page, GetScrolled would read a different list than `before` did.
    if (page == 2) {
      EXPECT_EQ(std::abs(GetScrolled() - before) > 100, scrolls);
    }
    EXPECT_EQ(clicks, 0);
    ExpectAllWorks();
  }
}

TEST_F(PageViewTouchTest, ShortSwipesTurnPagesOnlyAtMediumSpeed)
{
  // All three swipes cover 125 units. In 0.2 s, which is 625 units per second, that turns the
  // page. In 0.6 s it is too slow for such a short way, and in 0.017 s, about 7350 units per
  // second, it is too fast.
  const struct {
    float seconds;
    int page;
  } cases[] = {{0.017f, 2}, {0.2f, 3}, {0.6f, 2}};
  for (const auto& [seconds, page] : cases) {
    MakePages(10, 2);
    Play({{700, 900}, {575, 900}}, seconds);
    Wait(1);
    EXPECT_EQ(GetPage(), page) << seconds;
  }
}

TEST_F(PageViewTouchTest, SwipesStopAtTheLastPage)
{
  for (const int count : {1, 2, 3}) {
    SCOPED_TRACE(count);
    MakePages(count, 0);
    for (int swipe = 0; swipe < 4; ++swipe) {
      Play({{800, 900}, {400, 900}});
      Wait(1);
      // With three pages the four swipes lead to pages 1, 2, 2 and 2. With a single page each of
      // them stays on page 0.
      EXPECT_EQ(GetPage(), std::min(swipe + 1, count - 1));
    }
    Play({{400, 900}, {900, 900}});
    Wait(1);
    // One page back from the last: 1 of three pages, and still 0 if there is just one.
    EXPECT_EQ(GetPage(), std::max(count - 2, 0));
  }
}

TEST_F(PageViewTouchTest, WheelTurnsPagesOnlyBesideTheList)
{
  const int page = pages->GetMainItem()->GetDataIndex();
  const auto turn = [&](Vec2 place) {
    app.SendWheel(place, {0, -1});
    for (int i = 0; i < 60; ++i)
      app.Step();
  };
  // At its end the list can't scroll down any further. The wheel above it still mustn't turn the
  // page.
  static_cast<TouchPage&>(*pages->GetMainItem()).GetList().MoveToItem(59);
  app.Step();
  turn({540, 900});
  EXPECT_EQ(pages->GetMainItem()->GetDataIndex(), page);
  turn({15, 900});  // turns the wheel beside the page's list
  EXPECT_EQ(pages->GetMainItem()->GetDataIndex(), page + 1);
}

// Sends one wheel step per frame, as touchpads do.
TEST_F(PageViewTouchTest, TouchpadsScrollTheListOrTurnOnePage)
{
  const struct {
    const char* name;
    std::vector<Vec2> steps;
    int page;  // expected page at the end; each case starts on page 2
    bool scrolls;
  } cases[] = {
      {"down, with a sideways step", {{0, -1}, {0, -1}, {-1, 0}, {0, -1}, {1, 0}, {0, -1}}, 2, true},
      {"down, slanted", std::vector<Vec2>(12, {-0.3f, -0.5f}), 2, true},
      {"to the left", {{-1, 0}}, 1, false},
      {"to the right", {{1, 0}}, 3, false},
      {"a long sweep to the right, slanted", std::vector<Vec2>(12, {2, -0.2f}), 3, false},
  };
  // At cell 59 the downward steps can neither scroll the list nor turn the page, so the
  // expectation below has `scrolls` hold for cell 20 only.
  for (const int cell : {20, 59}) {  // within the list and at its end
    for (const auto& [name, steps, page, scrolls] : cases) {
      SCOPED_TRACE(testing::Message() << name << ", from cell " << cell);
      MakePages(5, 2);
      static_cast<TouchPage&>(*pages->GetMainItem()).GetList().MoveToItem(cell);
      Wait(1);
      const float before = GetScrolled();
      for (const Vec2 step : steps) {
        // The long sweep sends twelve sideways steps in a row but must turn one page, not one per
        // step.
        app.SendWheel({540, 900}, step);
        app.Step();
      }
      Wait(1);
      EXPECT_EQ(GetPage(), page);
      if (page == 2) {
        EXPECT_EQ(GetScrolled() - before > 100, scrolls && cell == 20);
      }
    }
  }
}

TEST_F(PageViewTouchTest, PagesSettleAfterInterruptedDrags)
{
  // Hides the template text of the same name within this test.
  SceneObject& pager = pages->GetObject();
  const std::pair<const char*, std::function<void()>> cases[] = {
      {"a second finger",
       [&] {
         // Finger 0 stays down at (500, 900) while finger 1 makes a whole swipe of its own, and is
         // lifted last.
         Play({{800, 900}, {500, 900}}, 0.1f, false);
         Play({{300, 600}, {300, 1000}}, 0.1f, true, 1);
         app.SendTouch(0, TouchPhase::Ended, {500, 900});
       }},
      {"cancelled",
       [&] {
         Play({{800, 900}, {300, 900}}, 0.1f, false);
         app.SendTouch(0, TouchPhase::Cancelled, {300, 900});
       }},
      {"cancelled on the first page",
       [&] {
         // There is no page before this one to fall back to, unlike in the case above.
         MakePages(5, 0);
         Play({{800, 900}, {300, 900}}, 0.1f, false);
         app.SendTouch(0, TouchPhase::Cancelled, {300, 900});
       }},
      {"touched during the turn",
       [&] {
         // The second swipe starts without a wait, so it touches the pages while they are still
         // moving.
         Play({{800, 900}, {500, 900}});
         Play({{800, 900}, {300, 900}}, 0.05f);
       }},
      {"lifted during a turn that began under the finger",
       [&] {
         Play({{800, 900}, {600, 900}}, 0.1f, false);
         // The turn is started by code while the finger still holds the page, and the lift arrives
         // in the middle of it.
         pages->ScrollToItem(4);
         Wait(0.1f);
         app.SendTouch(0, TouchPhase::Ended, {600, 900});
       }},
      {"hidden while it is dragged",
       [&] {
         Play({{800, 900}, {300, 900}}, 0.1f, false);
         // The touch ends while the pager is inactive, so the drag has to be given up without
         // relying on that event.
         pager.SetActive(false);
         Wait(0.2f);
         app.SendTouch(0, TouchPhase::Ended, {300, 900});
         Wait(0.2f);
         pager.SetActive(true);
       }},
      {"hidden during the turn",
       [&] {
         Play({{800, 900}, {500, 900}});
         pager.SetActive(false);
         Wait(1);
         pager.SetActive(true);
       }},
  };
  for (const auto& [name, play] : cases) {
    SCOPED_TRACE(name);
    MakePages(5, 2);
    play();
    Wait(1);
    const Rect page = pages->GetMainItem()->GetViewportBounds();
    // This corner of the page is at the origin of the viewport only if the page fills it exactly.
    EXPECT_EQ((Vec2{page.x, page.y + page.height}), Vec2()) << "it rests between two pages";
    // The interrupted touches may have clicked a button, and ExpectAllWorks counts from zero.
    clicks = 0;
    ExpectAllWorks();
  }
}

// Adds up the distances that a list reports in OnScrolling. Jumps aren't reported.
struct Hearer : Tracked {
  explicit Hearer(ScrollView& heard) : list(&heard)
  {
    list->OnScrolling.Subscribe(this, &Hearer::OnScrolling);
  }
  void OnScrolling(bool, Vec2 from, Vec2 to) { moved += to.y - from.y; }

  const Ref<ScrollView> list;
  float moved = 0;
};

TEST_F(PageViewTouchTest, PagesAndListsSettleAfterRandomMovements)
{
  // Pointers, because each Hearer subscribes with its own address, which must not change when the
  // vector grows.
  std::vector<std::unique_ptr<Hearer>> hearers;
  const auto getList = [&]() -> ScrollView& {
    return static_cast<TouchPage&>(*pages->GetMainItem()).GetList();
  };
  int seenJumps = jumps;
  // Runs one frame and compares the distance that the list reported with the one it really moved.
  // A Hearer is created when a list is first met. The comparison is left out if a page got new
  // data in this frame, as its jump isn't reported, or if another page became the main one.
  const auto step = [&] {
    ScrollView& list = getList();
    auto hearer = std::ranges::find(hearers, &list, [](auto& one) { return one->list.Get(); });
    if (hearer == hearers.end())
      hearer = hearers.insert(hearers.end(), std::make_unique<Hearer>(list));
    const float before = list.GetContentPosition().y;
    (*hearer)->moved = 0;
    app.Step();
    // The exchange comes first in the condition so that it runs in each frame. Otherwise a jump
    // could be held against a later one.
    if (std::exchange(seenJumps, jumps) == jumps && &list == &getList()) {
      EXPECT_NEAR((*hearer)->moved, list.GetContentPosition().y - before, 0.5f);
    }
  };
  const auto anywhere = [] { return Vec2{Random::Range(100.0f, 980.0f), Random::Range(300.0f, 1700.0f)}; };
  bool isDown = false;
  Vec2 finger;
  // Remembers where the finger is and whether it is down, and gives each event a frame of its own.
  const auto touch = [&](TouchPhase phase, Vec2 to) {
    finger = to;
    isDown = phase != TouchPhase::Ended;
    app.SendTouch(0, phase, to);
    step();
  };
  // Doesn't lift the finger, so the next drag continues from the same place and other actions can
  // happen under a resting finger. `from` is read after the touch may have begun, because touch()
  // changes `finger`.
  const auto drag = [&](Vec2 by) {
    if (!isDown)
      touch(TouchPhase::Began, anywhere());
    const Vec2 from = finger;
    const int frames = Random::Range(2, 20);
    for (int i = 1; i <= frames; ++i)
      touch(TouchPhase::Moved, from + by * (float(i) / float(frames)));
  };
  // The upper bound of Random::Range is exclusive for whole numbers, so Range(0, 5) yields one of
  // the five pages, and the index into this array stays valid.
  const std::function<void()> movers[] = {
      [&] {
        drag({0, Random::Range(-900.0f, 900.0f)});
      },
      [&] {
        drag({Random::Range(-900.0f, 900.0f), 0});
      },
      [&] {
        drag({Random::Range(-300.0f, 300.0f), Random::Range(-300.0f, 300.0f)});
      },
      [&] {
        if (isDown)
          touch(TouchPhase::Ended, finger);
        else
          touch(TouchPhase::Began, anywhere());
      },
      [&] {
        app.SendWheel(anywhere(), {0, Random::Range(-3.0f, 3.0f)});
      },
      // Turns the wheel beside the list.
      [&] {
        app.SendWheel({540, 1900}, {0, Random::Range(-1.5f, 1.5f)});
      },
      [&] {
        getList().SetVelocity({0, Random::Range(-9000.0f, 9000.0f)});
      },
      [&] { getList().ScrollToItem(Random::Range(0, 60), Random::Range(0.05f, 0.5f)); },
      [&] { pages->ScrollToItem(Random::Range(0, 5)); },
      [&] { pages->Turn(Random::Range(-2, 3)); },
      [&] { pages->StopScroll(Random::Range(0, 2) == 0); },
      [&] { pages->MoveToItem(Random::Range(0, 5)); },
  };
  // The pages aren't made anew for each seed. To repeat a failure, the seeds before it have to run
  // too. The loop ends at the first failure, so the trace names the seed where it began.
  for (int seed = 1; seed <= (std::getenv("FULL_TESTS") ? 1500 : 150) && !HasFailure(); ++seed) {
    SCOPED_TRACE(seed);
    Random::Seed(std::uint64_t(seed));
    for (int i = 0; i < 12; ++i) {
      movers[std::size_t(Random::Range(0, int(std::size(movers))))]();
      for (int frames = Random::Range(0, 15); frames > 0; --frames)
        step();
    }
    // A finger that stays down could hold a page between two places, so it is lifted before the
    // frames in which everything settles.
    if (isDown)
      touch(TouchPhase::Ended, finger);
    for (int frame = 0; frame < 240; ++frame)
      step();
    const Rect page = pages->GetMainItem()->GetViewportBounds();
    EXPECT_NEAR(page.x, 0, 0.01f);
    EXPECT_NEAR(page.Max().y, 0, 0.01f);
    EXPECT_FALSE(pages->GetBackupItem());
    ScrollView& list = getList();
    // Clamping changes nothing if the list rests within its range.
    EXPECT_EQ(list.GetContentPosition(), list.GetClampContentPosition(list.GetContentPosition()));
    // Neither the list nor the pager may still have something that moves it.
    for (const ScrollArea* const area :
         {static_cast<ScrollArea*>(&list), static_cast<ScrollArea*>(pages.Get())})
      EXPECT_EQ(area->GetMover(), ScrollArea::Mover::None);
  }
}
