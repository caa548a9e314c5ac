/*
 * Sends simulated touches, keys and wheel turns through the application and checks what listeners,
 * buttons and scroll areas make of them. Input is queued first and takes effect in the following
 * Step, so the number of steps after an event is part of each test. Listener objects write the
 * events they receive into one shared string, whose order the tests compare. ScrollTest adds lists
 * of buttons to the same fixture, for flings, edges, nested lists and the wheel.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/input/Input.h"
#include "engine/input/InputQueue.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Group.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/ScrollArea.h"

using namespace engine;

namespace {

// Shared by all listeners, so that the order of events between different objects can be seen. The
// fixture clears it for each test.
std::string notes;

// Notes all pointer events that its object receives.
class Listener : public Component,
                 public TakesPointerDown,
                 public TakesPointerUp,
                 public TakesPointerClick,
                 public TakesPointerHover,
                 public TakesDrag {
public:
  void OnPointerDown(PointerEvent&) override { Note("down"); }
  void OnPointerUp(PointerEvent& event) override { Note(event.cancelled ? "lost" : "up"); }
  void OnPointerClick(PointerEvent&) override { Note("click"); }
  void OnPointerEnter(PointerEvent&) override { Note("enter"); }
  void OnPointerExit(PointerEvent&) override { Note("exit"); }
  void OnBeginDrag(PointerEvent&) override { Note("begin"); }
  void OnDrag(PointerEvent&) override { Note("drag"); }
  void OnEndDrag(PointerEvent&) override { Note("end"); }

private:
  // Each note ends with a space, and so do the expected strings.
  void Note(const std::string& what) { notes += GetObject().name + ":" + what + " "; }

  REFLECT_FIELDS(Listener)
};

class TouchTest : public testing::Test {
protected:
  TouchTest() { notes.clear(); }

  // The pivot {0, 1} is the upper left corner, so x and y of the rectangle place that corner. The
  // y axis points up: a row further down has a smaller y.
  static SceneObject& Add(SceneObject& parent, const std::string& name, const Rect& rect)
  {
    SceneObject& object = parent.AddChild(name);
    object.SetPlace({.pivot = {0, 1}, .size = rect.Size(), .position = {rect.x, rect.y, 0}});
    object.Add<Image>();
    return object;
  }
  // A share of {0, 0} is the lower left corner and {1, 1} the upper right one; values beyond that
  // give points outside the object. The result holds only for the current place of the object, so
  // it has to be asked for again after a move.
  Vec2 PointIn(const SceneObject& object, Vec2 share = {0.5f, 0.5f}) const
  {
    const Rect rect = object.GetRect();
    return canvas.WorldToScreen(object.GetToWorld() * Vec3(rect.Min() + rect.Size() * share));
  }
  // Runs "frames" steps after queueing the event. With 0 the event waits, so that more input can
  // join it in the same frame.
  void Touch(TouchPhase phase, Vec2 position, int id = 0, int frames = 1)
  {
    app.SendTouch(id, phase, position);
    while (frames-- > 0)
      app.Step();
  }
  std::string TakeNotes() { return std::exchange(notes, ""); }

  // Must be declared before the canvas, which is added to the current scene.
  Application app;
  Canvas& canvas = Scenes::Current().AddChild("canvas").Add<Canvas>();
};

TEST_F(TouchTest, EventsGoToTheNearestListeningParent)
{
  SceneObject& back = Add(canvas.GetObject(), "back", {0, 0, 400, 400});
  back.Add<Listener>();
  SceneObject& plain = Add(back, "plain", {0, 0, 100, 100});
  SceneObject& top = Add(back, "top", {200, 0, 100, 100});
  top.Add<Listener>();

  // "plain" has no listener, so its parent "back" gets the events.
  app.Tap(PointIn(plain));
  EXPECT_EQ(TakeNotes(), "back:enter back:down back:up back:click back:exit ");

  Touch(TouchPhase::Began, PointIn(top));
  // 10 pixels are too few to begin a drag. The notes show it: "begin" comes only after "top:exit",
  // with the long move to "plain".
  Touch(TouchPhase::Moved, PointIn(top) + Vec2(10, 0));
  Touch(TouchPhase::Moved, PointIn(plain));
  // The object that was pressed keeps receiving the drag and the release, even with the finger
  // over another one. Neither of them gets a click.
  Touch(TouchPhase::Ended, PointIn(plain));
  EXPECT_EQ(TakeNotes(),
            "top:enter top:down top:exit back:enter top:begin top:drag top:up top:end back:exit ");

  Touch(TouchPhase::Began, PointIn(top));
  Touch(TouchPhase::Cancelled, PointIn(top));
  EXPECT_EQ(TakeNotes(), "top:enter top:down top:lost top:exit ");

  // A quick movement that begins and ends within one frame.
  app.SendTouch(3, TouchPhase::Began, PointIn(top));
  app.SendTouch(3, TouchPhase::Moved, PointIn(top) + Vec2(0, 30));
  app.SendTouch(3, TouchPhase::Ended, PointIn(top) + Vec2(0, 40));
  // All three events are waiting now, but a touch shows its beginning and its end in separate
  // frames. The second frame reports both moves together, 40 in all, and in the third the touch is
  // gone.
  app.Step();
  ASSERT_NE(Input::FindTouch(3), nullptr);
  EXPECT_EQ(Input::FindTouch(3)->phase, TouchPhase::Began);
  app.Step();
  EXPECT_EQ(Input::FindTouch(3)->phase, TouchPhase::Ended);
  EXPECT_EQ(Input::FindTouch(3)->delta, Vec2(0, 40));
  app.Step();
  EXPECT_EQ(Input::FindTouch(3), nullptr);
  EXPECT_EQ(TakeNotes(), "top:enter top:down top:begin top:drag top:up top:end top:exit ");
}

TEST_F(TouchTest, APauseOrALostReleaseCancelsTheTouch)
{
  SceneObject& object = Add(canvas.GetObject(), "it", {0, 0, 100, 100});
  object.Add<Listener>();
  Touch(TouchPhase::Began, PointIn(object));
  app.SetPaused(true);
  // The pause has already cancelled the touch, so this release adds neither "up" nor "click".
  Touch(TouchPhase::Ended, PointIn(object));
  app.SetPaused(false);
  app.Step();
  EXPECT_EQ(TakeNotes(), "it:enter it:down it:lost it:exit ");
  // The cancelled touch stays in the list for one more frame, so that code asking for touches can
  // still see how it ended.
  EXPECT_EQ(Input::GetTouches().size(), 1);
  app.Step();
  EXPECT_TRUE(Input::GetTouches().empty());

  // The end of a touch got lost, and the same finger comes down again.
  Touch(TouchPhase::Began, PointIn(object));
  TakeNotes();
  // A second beginning with the same id first cancels the old press, then starts a new one. Two
  // frames leave time for both.
  Touch(TouchPhase::Began, PointIn(object), 0, 2);
  EXPECT_EQ(TakeNotes(), "it:lost it:exit it:enter it:down ");
}

class BackKey : public Tracked {
public:
  // The event is static, so the counter must exist before the key is sent.
  BackKey() { Application::onBackKey.Subscribe(this, &BackKey::OnBack); }
  int count = 0;

private:
  void OnBack() { ++count; }
};

TEST_F(TouchTest, KeyPressesAreReportedForOneFrameOnly)
{
  BackKey back;
  // Escape is reported as a key and also raises the back event, once for the press and not once
  // per frame.
  app.SendKey("Escape");
  app.Step();
  EXPECT_TRUE(Input::IsKeyDown("Escape"));
  app.Step();
  EXPECT_FALSE(Input::IsKeyDown("Escape"));
  EXPECT_EQ(back.count, 1);

  using inputqueue::Event;
  // No release follows, so the key still counts as held when its second press arrives. That press
  // must not be reported as new.
  inputqueue::Add({.kind = Event::Kind::KeyDown, .key = "A"});
  app.Step();
  inputqueue::Add({.kind = Event::Kind::KeyDown, .key = "A"});  // keyboards repeat a held key
  app.Step();
  EXPECT_FALSE(Input::IsKeyDown("A"));
  EXPECT_TRUE(Input::IsKeyHeld("A"));
}

class Clicks : public Tracked {
public:
  explicit Clicks(Button& button) { button.onClick.Subscribe(this, &Clicks::OnClick); }
  int count = 0;

private:
  void OnClick() { ++count; }
};

TEST_F(TouchTest, ButtonsClickOnlyIfEnabledAndReleasedOnThem)
{
  SceneObject& parent = Add(canvas.GetObject(), "parent", {0, 0, 400, 400});
  Group& group = parent.Add<Group>();
  SceneObject& object = Add(parent, "button", {0, 0, 100, 100});
  Button& button = object.Add<Button>();
  Clicks clicks(button);

  app.Tap(PointIn(object));
  EXPECT_EQ(clicks.count, 1);
  button.SetInteractable(false);
  app.Tap(PointIn(object));
  button.SetInteractable(true);
  // A disabled group blocks the buttons below it, although the button itself is enabled again.
  // This holds for Click() called by code, too.
  group.m_interactable = false;
  app.Tap(PointIn(object));
  button.Click();
  EXPECT_EQ(clicks.count, 1);
  group.m_interactable = true;
  // A press darkens the image. Moving to the middle of the parent, 200 units from its corner,
  // leaves the button of 100 units, so the release doesn't click. The tint then fades back within
  // 0.3 seconds.
  Touch(TouchPhase::Began, PointIn(object));
  EXPECT_TRUE(button.IsPressed());
  EXPECT_LT(object.Get<Image>()->GetTint().r, 1);
  Touch(TouchPhase::Moved, PointIn(parent));
  Touch(TouchPhase::Ended, PointIn(parent));
  EXPECT_FALSE(button.IsPressed());
  EXPECT_EQ(clicks.count, 1);
  EXPECT_TRUE(app.StepUntil([&] { return object.Get<Image>()->GetTint() == Color(); }, 0.3f));

  Touch(TouchPhase::Began, PointIn(object));
  object.DestroyNow();
  // The button was destroyed while pressed. The point is computed from the parent, because the
  // button is gone: 0.1 and 0.9 of 400 units lie 40 units from the upper left corner, where the
  // button was.
  Touch(TouchPhase::Ended, PointIn(parent, {0.1f, 0.9f}));
  EXPECT_EQ(clicks.count, 1);
}

TEST_F(TouchTest, ButtonCoveredDuringThePressIsNotClicked)
{
  SceneObject& back = Add(canvas.GetObject(), "back", {0, 0, 400, 400});
  SceneObject& object = Add(back, "button", {0, 0, 100, 100});
  Clicks clicks(object.Add<Button>());
  // 97 of 100 units from the left. Scaling keeps the upper left corner in place, so at 0.9 the
  // button ends at 90 and the finger is beside it.
  const Vec2 edge = PointIn(object, {0.97f, 0.5f});
  // The uncovered case has to come first, because the window stays on the canvas.
  for (const bool isCovered : {false, true}) {
    Touch(TouchPhase::Began, edge);
    object.SetScale(0.9f);  // the pressed button shrinks away from under the finger
    if (isCovered)
      Add(canvas.GetObject(), "window", {0, 0, 400, 400});
    Touch(TouchPhase::Ended, edge);
    object.SetScale(1);
    // The first round clicks despite the shrinking. The second adds nothing, since the window now
    // lies under the finger.
    EXPECT_EQ(clicks.count, 1);
  }
}

TEST_F(TouchTest, ButtonMovedAwayDuringThePressIsNotClicked)
{
  SceneObject& back = Add(canvas.GetObject(), "back", {0, 0, 400, 400});
  SceneObject& object = Add(back, "button", {0, 0, 100, 100});
  Clicks clicks(object.Add<Button>());
  const Vec2 place = PointIn(object);
  Touch(TouchPhase::Began, place);
  // Shrinking under the finger is forgiven, but this moves the whole button away from the place of
  // the release.
  object.SetPosition({200, 200});
  Touch(TouchPhase::Ended, place);
  EXPECT_EQ(clicks.count, 0);
}

class ScrollTest : public TouchTest {
protected:
  // Adds a list of 50 buttons, seven of which are visible.
  ScrollArea& AddList(SceneObject& parent, bool horizontal = false)
  {
    SceneObject& view = Add(parent, "view", {0, 0, 700, 700});
    SceneObject& content = Add(view, "content", horizontal ? Rect{0, 0, 5000, 700} : Rect{0, 0, 700, 5000});
    Place place = content.GetPlace();
    // Anchored to the upper left corner of the view, the content has position 0 at its start. A
    // vertical list can scroll up to 5000 - 700 = 4300, and a horizontal one moves to negative x.
    place.anchorMin = place.anchorMax = {0, 1};
    content.SetPlace(place);
    for (int i = 0; i < 50; ++i)
      Add(content, "row", horizontal ? Rect{i * 100.0f, 0, 90, 700} : Rect{0, i * -100.0f, 700, 90})
          .Add<Button>();
    return view.Add<ScrollArea>([&](ScrollArea& area) {
      area.SetContent(content);
      area.m_horizontal = horizontal;
      area.m_vertical = !horizontal;
    });
  }
};

TEST_F(ScrollTest, FlingsTheSameDistanceAtAnyFrameRate)
{
  ScrollArea& area = AddList(canvas.GetObject());
  const Vec2 start = PointIn(area.GetObject());
  // The last rhythm has uneven frames, which a calculation per frame instead of per second would
  // not survive.
  const std::vector<std::vector<float>> rhythms{
      {1 / 60.0f}, {1 / 30.0f}, {1 / 120.0f}, {0.01f, 0.03f, 0.005f, 0.055f}};
  for (const auto& rhythm : rhythms) {
    area.SetContentPosition({});
    std::size_t frame = 0;
    // Takes the next frame time of the rhythm, starting over at its end, and returns it so that
    // callers can add up the time.
    const auto step = [&] {
      const float seconds = rhythm[frame++ % rhythm.size()];
      app.Step(seconds);
      return seconds;
    };
    app.SendTouch(0, TouchPhase::Began, start);
    step();
    float time = 0;
    while (time < 0.2f) {  // the finger moves up at 1,500 units per second
      // Looks at the length of the coming frame without using it up. The finger is then where it
      // should be at the end of that frame, which keeps its speed at 1,500 for each rhythm.
      time += rhythm[frame % rhythm.size()];
      app.SendTouch(0, TouchPhase::Moved, start + Vec2(0, time * 1500));
      step();
    }
    app.SendTouch(0, TouchPhase::Ended, start + Vec2(0, time * 1500));
    const float before = area.GetContentPosition().y;
    // The frame that handles the release already belongs to the fling, so its time counts.
    float elapsed = step();
    EXPECT_GT(before, 150);
    while (elapsed < 0.5f)
      elapsed += step();
    // The share of the speed that is left after "elapsed" seconds. The distance is the integral of
    // 1500 * d^t, that is 1500 * (d^t - 1) / ln(d), where both the bracket and the logarithm are
    // negative for d below 1.
    const float left = std::pow(area.m_deceleration, elapsed);
    EXPECT_NEAR(area.GetContentPosition().y - before, 1500 * (left - 1) / std::log(area.m_deceleration), 2);
    // The speed alone would shrink forever without reaching zero. The area stops it after about
    // 2.5 seconds, 744 units from where the finger let go.
    while (area.GetVelocity() != Vec2())
      elapsed += step();
    EXPECT_NEAR(elapsed, 2.5f, 0.06f);
    EXPECT_NEAR(area.GetContentPosition().y - before, 744, 2);
  }
}

TEST_F(ScrollTest, SpringsBackFromBeyondItsEdges)
{
  ScrollArea& area = AddList(canvas.GetObject());
  const Vec2 start = PointIn(area.GetObject());
  Touch(TouchPhase::Began, start);
  Touch(TouchPhase::Moved, start + Vec2(300, -30));
  // The finger is held still for 20 frames, 330 pixels below its start, while the content gives
  // way by only about 133.
  Touch(TouchPhase::Moved, start + Vec2(300, -330), 0, 20);
  // Beyond its edge, the content moves less than the finger.
  EXPECT_NEAR(area.GetContentPosition().y, -133, 1);
  EXPECT_EQ(area.GetContentPosition().x, 0);  // this list doesn't scroll sideways
  // Two frames are enough to start the way back but not to finish it, which the next part relies
  // on.
  Touch(TouchPhase::Ended, start + Vec2(300, -330), 0, 2);

  // Content that is touched on its way back from beyond an edge must not jump.
  const float caught = area.GetContentPosition().y;
  // Stays queued together with the move, and the two steps below handle both.
  Touch(TouchPhase::Began, start, 0, 0);
  app.SendTouch(0, TouchPhase::Moved, start + Vec2(0, 25));
  app.Step();
  app.Step();
  // Makes sure that the content was still well beyond the edge when it was caught. Otherwise the
  // comparison below would prove nothing.
  EXPECT_LT(caught, -40);
  EXPECT_NEAR(area.GetContentPosition().y, caught, 40);
  Touch(TouchPhase::Ended, start + Vec2(0, 25), 0, 60);
  EXPECT_EQ(area.GetNormalizedPosition(), Vec2(0, 1));

  // A positive speed moves the content up, towards its end. This one overshoots by far, and the
  // content must still come to rest exactly at 5000 - 700 = 4300, where the normalized y is 0.
  area.SetVelocity({0, 200000});
  for (int i = 0; i < 60; ++i)
    app.Step();
  EXPECT_EQ(area.GetNormalizedPosition(), Vec2(0, 0));
  EXPECT_EQ(area.GetContentPosition().y, 4300);

  // Without elasticity the edge stops the content within the same frame, and the speed is dropped
  // with it.
  area.m_elastic = false;
  area.SetVelocity({0, -400000});
  app.Step();
  EXPECT_EQ(area.GetContentPosition().y, 0);
  EXPECT_EQ(area.GetVelocity(), Vec2());
}

TEST_F(ScrollTest, ATouchThatStopsScrollingClicksNothing)
{
  ScrollArea& area = AddList(canvas.GetObject());
  Button& row = *area.GetContent().GetChildren()[3]->Get<Button>();
  Clicks clicks(row);
  app.Tap(PointIn(row.GetObject()));
  EXPECT_EQ(clicks.count, 1);

  area.SetVelocity({0, 500});
  app.Step();
  // The point is computed again because the row moves with the content. The first tap only stops
  // the list; the next one, on the resting list, clicks.
  app.Tap(PointIn(row.GetObject()));
  EXPECT_EQ(area.GetVelocity(), Vec2());
  EXPECT_EQ(clicks.count, 1);
  app.Tap(PointIn(row.GetObject()));
  EXPECT_EQ(clicks.count, 2);

  // The row follows the finger and is still under it at the release, but a drag never counts as a
  // click here.
  app.Drag(PointIn(row.GetObject()), PointIn(row.GetObject()) + Vec2(0, 30));
  EXPECT_EQ(clicks.count, 2);
}

TEST_F(ScrollTest, TheVerticalWheelTurnsPagesOnlyOutsideVerticalLists)
{
  ScrollArea& pages = AddList(canvas.GetObject(), true);
  ScrollArea& list = AddList(pages.GetContent());
  // The list's content is shorter than its view of 700, so it can't scroll. It still keeps the
  // vertical wheel from turning the pages, as the first case shows.
  list.GetContent().SetHeight(300);
  list.GetObject().SetWorldPosition(pages.GetObject().GetWorldPosition());
  const Vec2 overList = PointIn(list.GetObject());
  // One notch is worth 120 units. A sideways notch passes through the vertical list to the pages,
  // and without the list a vertical notch turns them as well.
  const struct {
    bool hasList;
    Vec2 notches;
    float moved;
  } cases[] = {{true, {0, -1}, 0}, {true, {1, 0}, -120}, {false, {0, -1}, -120}};
  for (const auto& [hasList, notches, moved] : cases) {
    pages.SetContentPosition({});
    list.GetObject().SetActive(hasList);
    app.SendWheel(overList, notches);
    // The wheel scrolls smoothly, so the position is compared after 60 frames, when it has
    // settled.
    for (int i = 0; i < 60; ++i)
      app.Step();
    EXPECT_NEAR(pages.GetContentPosition().x, moved, 0.01f) << hasList;
  }
}

// Given to Input as the function that decides for a point whether the wheel zooms there.
bool PinchesEverywhere(Vec2)
{
  return true;
}

TEST_F(ScrollTest, TheWheelScrollsTheListUnderThePointerOrZooms)
{
  ScrollArea& page = AddList(canvas.GetObject());
  ScrollArea& strip = AddList(page.GetContent(), true);
  strip.GetObject().SetSize({700, 90});
  // Places the strip at the lower edge of the page. Its buttons reach below the page.
  strip.GetObject().SetWorldPosition(page.GetObject().GetWorldPosition() - Vec3(0, 610));
  const Vec2 overStrip = PointIn(strip.GetObject()), overPage = PointIn(page.GetObject());
  app.SendWheel(overPage, {0, -2});
  for (int i = 0; i < 60; ++i)
    app.Step();
  EXPECT_NEAR(page.GetContentPosition().y, 240, 0.01f);
  page.SetContentPosition({});
  // The strip scrolls only sideways, so it turns the vertical notch into a sideways movement and
  // the page below stays where it is.
  app.SendWheel(overStrip, {0, -1});
  for (int i = 0; i < 60; ++i)
    app.Step();
  EXPECT_NEAR(strip.GetContentPosition().x, -120, 0.01f);
  EXPECT_EQ(page.GetContentPosition(), Vec2());
  // At its end the strip can't use the notch, which then goes on to the page: 120 units, and
  // another 120 from the notch beside the screen.
  strip.SetNormalizedPosition({1, 0});
  app.SendWheel(overStrip, {0, -1});
  for (int i = 0; i < 60; ++i)
    app.Step();
  EXPECT_NEAR(page.GetContentPosition().y, 120, 0.01f) << "the strip is at its end";
  app.SendWheel({-100, overPage.y}, {0, -1});
  for (int i = 0; i < 60; ++i)
    app.Step();
  EXPECT_NEAR(page.GetContentPosition().y, 240, 0.01f) << "beside the game, in a wide window";
  EXPECT_TRUE(Input::GetTouches().empty());

  Input::SetWheelPinches(PinchesEverywhere);
  // Half a width to the left of the page and one height above it, so no list is under the pointer.
  const Vec2 free = PointIn(page.GetObject(), {-0.5f, 2});
  // The fingers spread around the pointer, or around the middle of the screen if the pointer is
  // outside of it.
  const struct {
    Vec2 pointer, middle;  // "middle" is the point between the two simulated fingers
  } pinches[] = {{free, free}, {{-100, free.y}, Application::GetScreenSize() / 2}};
  for (const auto& [pointer, middle] : pinches) {
    app.SendWheel(pointer, {0, 7});
    float widening = 0;
    for (int i = 0; i < 120; ++i) {
      app.Step();
      const auto& touches = Input::GetTouches();
      // There must never be a single finger, which would drag or click instead of zooming.
      ASSERT_TRUE(touches.empty() || touches.size() == 2);
      if (!touches.empty()) {
        EXPECT_EQ((touches[0].position + touches[1].position) / 2, middle);
        // Adds up how much the distance between the fingers grows. Seven notches give 560 pixels,
        // 80 for each.
        widening += touches[1].delta.x - touches[0].delta.x;
      }
    }
    EXPECT_NEAR(widening, 560, 1);
    EXPECT_TRUE(Input::GetTouches().empty());
  }
}

}  // namespace
