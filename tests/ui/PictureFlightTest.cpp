/*
 * Flies a picture from a window to an item in a list and checks where it lands, when touches are
 * blocked, and how the flight ends. The fixture shows the window and gives it a picture. Each test
 * then starts a flight through one helper, lets frames pass with Wait, and reads the state. The
 * item handle, the end counter and the touch counter are shared between the fixture and the
 * callbacks it hands out, so a test can redirect a running flight by assigning another item.
 */
#include "app/PopUITaskMananger.h"
#include "engine/widgets/Button.h"
#include "tests/ui/WindowTest.h"
#include "ui/windows/PictureFlight.h"

using namespace vessa;

namespace {

class Flight : public PictureFlight {
  REFLECT_FIELDS_FROM(Flight, PictureFlight)
};

struct PictureFlightTest : WindowTest, Tracked {
  PictureFlightTest()
  {
    Templates::SetText("ui/Flight",
                       "<object name='Flight' rect='fill'><Canvas/><Flight/>"
                       "<object name='picRoot'><object name='rawImage' rect='fill'><TextureImage/></object>"
                       "</object></object>");
    list = &Manager().GetRoot()->AddChild("list");
    list->SetPlace({.anchorMin = {0, 0}, .anchorMax = {1, 1}, .size = {0, 0}});
    item = &AddItem({-200, 300});
    // The window must be shown before the next two lines, because Window() dereferences whatever
    // GetWindow returns.
    Manager().ShowWindow<Flight>();
    Window().SetPicPosAndSize({100, 200}, {900, 1000});
    Window().SetPicture(std::make_shared<Texture>(64, 64));
  }
  static PictureFlight& Window() { return *Manager().GetWindow<Flight>(); }
  SceneObject& AddItem(Vec2 position) const
  {
    SceneObject& added = list->AddChild("item");
    added.SetPlace({.size = {300, 300}, .position = Vec3(position)});
    return added;
  }
  void Fly()
  {
    // The first lambda reads item on every call instead of capturing its current value. Assigning
    // item during a flight therefore changes the target, and a null item means there is no target.
    EXPECT_TRUE(PictureFlight::Fly<Flight>([this] { return item.Get(); }, false, this, [this] { ++ends; }));
  }
  bool IsBlocked() const { return Manager().IsWindowShown("Panel_TopMaskWindow"); }

  Ref<SceneObject> list, item;
  void OnClick() { ++touches; }

  int ends = 0, touches = 0;
};

}  // namespace

TEST_F(PictureFlightTest, LandsOnTheListItemEvenIfItMoves)
{
  Fly();
  Wait(0.25f);
  EXPECT_FALSE(item->IsActive());
  EXPECT_TRUE(IsBlocked());
  item->SetPosition({150, -400});
  SceneObject& picture = *Window().GetObject().Find("picRoot");
  // Together with the 0.25 s above, this stops one frame short of 0.5 s, the length of the whole
  // flight.
  Wait(0.25f - Application::frameLength);
  // One frame before the end of the flight, the picture has nearly reached the item.
  EXPECT_LT((picture.GetWorldPosition() - item->GetWorldPosition()).Length(), 3);
  // The picture ends at the item's own width of 300, set in AddItem.
  EXPECT_NEAR(picture.GetRect().width, 300, 1);
  EXPECT_TRUE(PopUITaskMananger::Instance()->GetIsPause());
  Wait(0.2f);
  EXPECT_TRUE(item->IsActive());
  EXPECT_FALSE(PopUITaskMananger::Instance()->GetIsPause());
  EXPECT_FALSE(IsBlocked());
  EXPECT_FALSE(Manager().IsWindowShown<Flight>());
  EXPECT_EQ(ends, 1);
}

// Touches are blocked only during the first half of the flight. After that, a touch works and ends the flight
// at once.
TEST_F(PictureFlightTest, TouchesInTheSecondHalfEndTheFlight)
{
  list->Add<Canvas>();
  SceneObject& button = list->AddChild("button");
  button.SetPlace({.size = {300, 300}});
  button.Add<Image>();
  button.Add<Button>().onClick.Subscribe(this, &PictureFlightTest::OnClick);
  Fly();
  Wait(0.2f);
  app.Tap({540, 960});
  EXPECT_EQ(touches, 0);
  EXPECT_TRUE(Window().IsFlying());
  // With the 0.2 s before, this reaches 0.25 s, half of the flight.
  Wait(0.05f);
  app.Tap({540, 960});
  EXPECT_EQ(touches, 1);
  EXPECT_TRUE(item->IsActive());
  EXPECT_FALSE(Manager().IsWindowShown<Flight>());
  EXPECT_EQ(ends, 1);
}

TEST_F(PictureFlightTest, ShowsTheOldItemAgainWhenTheTargetChanges)
{
  Fly();
  Wait(0.1f);
  const Ref<SceneObject> old = item;
  // The old handle is kept because this assignment is the only thing that tells the flight about
  // its new target.
  item = &AddItem({0, 500});
  Wait(0.1f);
  EXPECT_TRUE(old->IsActive());
  EXPECT_FALSE(item->IsActive());
  // The target disappears in mid-flight, yet the end callback must still run exactly once.
  item->DestroyNow();
  Wait(0.5f);
  EXPECT_EQ(ends, 1);
}

TEST_F(PictureFlightTest, InterruptedFlightShowsTheItemAndUnblocksTouches)
{
  const std::function<void()> ways[] = {[] { Manager().HideAllWindow(); },
                                        [] { Manager().HideWindow<Flight>(); },
                                        [] { Manager().DestroyWindow<Flight>(); }};
  for (const auto& end : ways) {
    // Each pass needs the window again, since the way tried before has hidden or destroyed it.
    Manager().ShowWindow<Flight>();
    Fly();
    Wait(0.1f);
    EXPECT_FALSE(item->IsActive());
    end();
    Wait(0.1f);
    EXPECT_TRUE(item->IsActive());
    EXPECT_FALSE(IsBlocked());
  }
  // Three flights were interrupted but the callback ran only twice in total. The sum does not tell
  // which way skips it.
  EXPECT_EQ(ends, 2);
}

TEST_F(PictureFlightTest, ShrinksAwayWithoutATargetItem)
{
  item = nullptr;
  Fly();
  Wait(0.45f);
  EXPECT_LT(Window().GetObject().Find("picRoot")->GetRect().width, 100);
  Wait(0.2f);
  EXPECT_EQ(ends, 1);

  Manager().ShowWindow<Flight>();
  // With no target and true as the second argument, the flight ends within the call: the counter
  // rises and the window is hidden without any Wait.
  EXPECT_TRUE(PictureFlight::Fly<Flight>([] { return nullptr; }, true, this, [this] { ++ends; }));
  EXPECT_EQ(ends, 2);
  EXPECT_FALSE(Manager().IsWindowShown<Flight>());
  // The call before has hidden the window, so the same request now returns false.
  EXPECT_FALSE(PictureFlight::Fly<Flight>([] { return nullptr; }, true, this, {}));
}
