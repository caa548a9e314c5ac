#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/ScrollArea.h"
#include "tests/ui/WindowTest.h"
#include "ui/buttons/ButtonExtras.h"
#include "ui/buttons/ClickLikeRoot.h"
#include "ui/buttons/PlayerTouchListener.h"
#include "ui/buttons/TouchComponents.h"
#include "ui/buttons/UIEventListener.h"

using namespace vessa;

namespace {

// Counts the events of a button, and can disable it during a click.
struct Ears : Tracked {
  void OnClick()
  {
    ++clicks;
    if (disables)
      disables->SetInteractable(false);
  }
  void OnLongPress() { ++longPresses; }
  void OnPress(SceneObject*, bool down, PointerEvent*) { presses += down ? 1 : 10; }

  int clicks = 0, longPresses = 0, presses = 0;
  Ref<Button> disables;
};

struct ButtonsTest : WindowTest {
  SceneObject& Make(const char* xml)
  {
    Templates::SetText("page", std::string("<object name='page' rect='fill'><Canvas/>") + xml + "</object>");
    return *Templates::Make("page", Scenes::Root());
  }
  void Press(Vec2 position, float seconds)
  {
    app.SendTouch(0, TouchPhase::Began, position);
    Wait(seconds);
    app.SendTouch(0, TouchPhase::Ended, position);
    app.Step();
  }

  Ears ears;
  const Vec2 middle{540, 960};
};

}  // namespace

TEST_F(ButtonsTest, ScaleButtonIgnoresQuickSecondClicks)
{
  ScaleButton& button = *Make("<object name='b'><Image/><ScaleButton clickIntervalEnable='true'/></object>")
                             .Find("b")
                             ->Get<ScaleButton>();
  button.onClick.Subscribe(&ears, &Ears::OnClick);
  Press(middle, 0.02f);
  Press(middle, 0.02f);
  EXPECT_EQ(ears.clicks, 1);
  Wait(0.2f);
  Press(middle, 0.02f);
  EXPECT_EQ(ears.clicks, 2);
  Wait(0.3f);
  EXPECT_EQ(button.GetObject().GetScale(), Vec3(1, 1, 1));

  // the listener disables the button during the click, and it must stay disabled afterwards
  ears.disables = &button;
  Press(middle, 0.02f);
  Wait(1);
  EXPECT_FALSE(button.IsInteractable());
  Press(middle, 0.02f);
  EXPECT_EQ(ears.clicks, 3);
}

TEST_F(ButtonsTest, ALongPressClicksNothing)
{
  ScaleButton& button = *Make("<object name='b'><Image/><ScaleButton longPressEnable='true'/></object>")
                             .Find("b")
                             ->Get<ScaleButton>();
  button.onClick.Subscribe(&ears, &Ears::OnClick);
  button.onTriggerLongPressHandler.Subscribe(&ears, &Ears::OnLongPress);
  Press(middle, 1);
  EXPECT_EQ(ears.longPresses, 1);
  EXPECT_EQ(ears.clicks, 0);
  Press(middle, 0.2f);
  EXPECT_EQ(ears.clicks, 1);

  app.SendTouch(0, TouchPhase::Began, middle);
  app.Step();
  app.SendTouch(0, TouchPhase::Moved, middle + Vec2{300, 0});  // moves the finger off the button
  Wait(1);
  app.SendTouch(0, TouchPhase::Ended, middle + Vec2{300, 0});
  app.Step();
  EXPECT_EQ(ears.longPresses, 1);
  EXPECT_EQ(ears.clicks, 1);
}

TEST_F(ButtonsTest, UIEventListenerLetsListsScroll)
{
  SceneObject& page = Make(R"(<object name="list" rect="fill"><ScrollArea content="content"/>
    <object name="content" rect="left 0 1080, top 0 5000" pivot="0 1"><Image/>
      <object name="icon" rect="center 600, top 600 600"><Image/></object></object></object>)");
  SceneObject* const icon = page.Find("icon");
  UIEventListener::Get(icon)->onPress.Subscribe(&ears, &Ears::OnPress);
  EXPECT_EQ(UIEventListener::Get(icon), UIEventListener::Get(icon));
  EXPECT_FALSE(UIEventListener::Get(nullptr));
  app.Drag(middle, middle + Vec2{0, 400});
  app.Step();
  EXPECT_GT(page.Find("content")->GetPosition().y, 300);
  EXPECT_EQ(ears.presses, 11) << "down and up";
}

TEST_F(ButtonsTest, SwitchesAndLikesIgnoreQuickSecondTaps)
{
  SceneObject& page = Make(R"(
    <object name="radio" rect="center 100, middle 100"><Image/><Button/>
      <RadioButton img_bg="." btn="." radio="knob" pos_open="30 0" pos_close="-30 0"/><object name="knob"/></object>
    <object name="like" template="ui/LikeButton" rect="center 200, bottom 100 120"/>)");
  std::vector<bool> heard;
  const auto hear = [&](bool status) { heard.push_back(status); };
  RadioButton& radio = *page.Find("radio")->Get<RadioButton>();
  radio.clickHandler.Set(&ears, hear);
  Press(middle, 0.02f);
  Press(middle, 0.02f);  // ignored, since the knob is still moving
  Wait(0.3f);
  EXPECT_EQ(heard, std::vector<bool>{true});
  EXPECT_EQ(page.Find("knob")->GetPosition(), (Vec2{30, 0}));
  radio.SetStatus(false);
  EXPECT_EQ(heard.size(), 1u);

  heard.clear();
  page.Find("like")->Get<ClickLikeRoot>()->btnHandler.Set(&ears, hear);
  EXPECT_TRUE(app.Tap("like"));
  Wait(0.3f);
  EXPECT_TRUE(app.Tap("like"));
  EXPECT_EQ(heard, std::vector<bool>{false}) << "half a second between two clicks";
}

TEST_F(ButtonsTest, PressedObjectsShrinkAndRecoverWhenHidden)
{
  const std::tuple<const char*, float, float> cases[] = {
      {"<ToutchAnimationPlayer/>", 0.31f, 0.9f},
      {"<ButtonClickScale/>", 0, 0.95f},
      {"<ButtonClickScale smooth='0.5'/>", 0.12f, 0.95f},
      {"<ButtonClickScale isShouldResponse='false'/>", 0, 1}};
  for (const auto& [component, seconds, scale] : cases) {
    SceneObject& thing =
        *Make((std::string("<object name='b' scale='2'><Image/>") + component + "</object>").c_str())
             .Find("b");
    app.SendTouch(0, TouchPhase::Began, middle);
    app.Step();
    Wait(seconds);
    EXPECT_FLOAT_EQ(thing.GetScale().x, 2 * scale) << component;
    thing.SetActive(false);
    EXPECT_EQ(thing.GetScale().x, 2) << component;
    app.SendTouch(0, TouchPhase::Ended, middle);
    app.Step();
  }
}

TEST_F(ButtonsTest, IconsTakeThePressedColourOfTheirButton)
{
  SceneObject& page =
      Make(R"(<object name="b"><Image/><Button/><UIButtonClickStateSync ExcludeGraphics="apart"/>
      <object name="icon"><Image takesTouches="false"/></object><object name="apart"><Image takesTouches="false"/></object></object>)");
  const auto tint = [&](const char* name) { return page.Find(name)->Get<Image>()->GetTint(); };
  app.SendTouch(0, TouchPhase::Began, middle);
  app.Step();
  EXPECT_NE(tint("icon"), Color());
  EXPECT_EQ(tint("icon"), tint("b"));
  EXPECT_EQ(tint("apart"), Color());
  page.Find("b")->SetActive(false);
  EXPECT_EQ(tint("icon"), Color());
  app.SendTouch(0, TouchPhase::Ended, middle);
  app.Step();
}

TEST_F(ButtonsTest, TapsSwitchBetweenTwoPictures)
{
  SceneObject& page = Make(R"(<object name="b"><Image/><UIButtonTargetEnableCtrl CheckClick="true"/>
      <object name="enableTarget"><Image takesTouches="false"/></object>
      <object name="disableTarget"><Image takesTouches="false"/></object></object>)");
  auto& control = *page.Find("b")->Get<UIButtonTargetEnableCtrl>();
  struct Ear : Tracked {
    void OnState(bool state) { heard.push_back(state); }
    std::vector<bool> heard;
  } ear;
  control.onStateChanged.Subscribe(&ear, &Ear::OnState);
  control.SetTargetEnable(true);
  EXPECT_TRUE(page.Find("enableTarget")->IsActive());
  EXPECT_TRUE(ear.heard.empty());
  app.Tap(middle);
  EXPECT_TRUE(page.Find("disableTarget")->IsActive());
  EXPECT_FALSE(page.Find("enableTarget")->IsActive());
  control.SetCheckClick(false);
  app.Tap(middle);
  EXPECT_EQ(ear.heard, std::vector<bool>{false});
}

TEST_F(ButtonsTest, IntervalEmptyImageAllowsOneClickPerSecond)
{
  SceneObject& page = Make("<object name='b'><IntervalEmptyImage/><Button/></object>");
  page.Find("b")->Get<Button>()->onClick.Subscribe(&ears, &Ears::OnClick);
  app.Tap(middle);
  app.Tap(middle);
  Wait(0.9f);
  app.Tap(middle);
  EXPECT_EQ(ears.clicks, 1);
  Wait(0.1f);
  app.Tap(middle);
  EXPECT_EQ(ears.clicks, 2);
}

TEST_F(ButtonsTest, PlayerTouchListenerDistinguishesClicksAndDrags)
{
  auto& listener = *PlayerTouchListener::Instance();
  std::string heard;
  listener.m_onClick.Set(&ears, [&](Vec2) { heard += 'c'; });
  listener.m_onDragBegin.Set(&ears, [&](Vec2, Vec2) { heard += 'b'; });
  listener.m_onDragEnd.Set(&ears, [&](Vec2, Vec2 way) { heard += way.x == 200 ? 'e' : '?'; });
  for (const float way : {0.0f, 10.0f, 200.0f}) {
    app.Drag(middle, middle + Vec2{way, 0});
    app.Step();
    app.Step();
  }
  EXPECT_EQ(heard, "ccbe");
}
