/*
 * Tests a slider with whole values from 0 to 10 that sits inside a scrolling list, where both
 * could claim the same drag. Touch points are computed from the slider's track, and a listener
 * records the reported values and presses. The tests compare these records with the slider's value
 * and the position of the list.
 */
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/ScrollArea.h"
#include "engine/widgets/Slider.h"
#include "tests/ui/WindowTest.h"

using namespace vessa;

namespace {

struct SliderTest : WindowTest {
  struct Listener : Tracked {
    std::vector<float> values;
    int presses = 0;
    void OnChanged(float value) { values.push_back(value); }
    void OnPressed() { ++presses; }
  };

  SliderTest()
  {
    // The content is 4000 high so that the list has room to scroll under the slider.
    Templates::SetText("ui/List", R"(
      <object name="list" rect="fill"><Canvas/><Image color="@background"/><ScrollArea/>
        <object name="content" rect="fill, top 0 4000">
          <object name="slider" template="ui/Slider" rect="center 800, top 600 120">
            <Slider max="10" whole="true"/></object></object></object>)");
    EXPECT_TRUE(Templates::Make("ui/List", Scenes::Current()));
    slider = app.Find("slider")->Get<Slider>();
    slider->onChanged.Subscribe(&heard, &Listener::OnChanged);
    slider->onPressed.Subscribe(&heard, &Listener::OnPressed);
    app.Step();
  }
  // Returns the point on the slider's track at this fraction of its length.
  Vec2 PointAt(float share) const
  {
    const SceneObject& way = *slider->GetObject().Find("way");
    const Rect rect = way.GetRect();
    // The track's rectangle is local, so the point goes through world space to the screen.
    // Fractions below 0 or above 1 give points beyond the ends, which the drags use.
    return way.GetAbove<Canvas>()->WorldToScreen(way.GetToWorld() *
                                                 Vec3(rect.x + rect.width * share, rect.Center().y));
  }

  Ref<Slider> slider;
  Listener heard;
};

}  // namespace

TEST_F(SliderTest, FollowsSidewaysDragsAndLetsTheListScroll)
{
  app.Tap(PointAt(0.52f));
  app.Tap(PointAt(0.54f));  // rounds to the same whole number, so no change is reported
  EXPECT_EQ(heard.values, std::vector<float>{5});
  // A press is counted even when the value stays the same.
  EXPECT_EQ(heard.presses, 2);

  heard.values.clear();
  app.Drag(PointAt(0.5f), PointAt(1.2f));
  ASSERT_FALSE(heard.values.empty());
  EXPECT_EQ(slider->GetValue(), 10);
  // The drag goes on past the end of the track, but the limit of 10 is reported only once.
  EXPECT_EQ(std::ranges::count(heard.values, 10), 1);
  app.Drag(PointAt(1), PointAt(-0.2f));
  EXPECT_EQ(slider->GetValue(), 0);

  const float before = app.Find("content")->GetPosition().y;
  // This drag moves a tenth of the track sideways but 300 upwards, so the list takes it and the
  // slider stays at 0.
  app.Drag(PointAt(0.8f), PointAt(0.9f) + Vec2(0, 300));
  EXPECT_EQ(slider->GetValue(), 0);
  EXPECT_GT(app.Find("content")->GetPosition().y, before + 200);
  EXPECT_FALSE(slider->GetObject().Find("halo")->IsActive());
}

TEST_F(SliderTest, IsGreyAndIgnoresTouchesWhileDisabled)
{
  slider->SetValue(7.4f);
  slider->SetValue(99);
  // Values set by code are rounded, limited and reported too: 7.4 becomes 7 and 99 becomes 10.
  EXPECT_EQ(heard.values, (std::vector<float>{7, 10}));
  const Color color = app.Find("rim")->Get<Graphic>()->GetColor();
  slider->SetEnabled(false);
  EXPECT_NE(app.Find("rim")->Get<Graphic>()->GetColor(), color);
  // On an enabled slider this tap would give 3.
  app.Tap(PointAt(0.3f));
  EXPECT_EQ(slider->GetValue(), 10);
  EXPECT_EQ(heard.presses, 0);
  slider->SetEnabled(true);
  EXPECT_EQ(app.Find("rim")->Get<Graphic>()->GetColor(), color);
}
