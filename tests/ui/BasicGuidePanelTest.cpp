#include "engine/widgets/Button.h"
#include "framework/GameEvents.h"
#include "tests/ui/WindowTest.h"
#include "ui/guides/BasicGuidePanel.h"

using namespace vessa;

namespace {

class PointedWindow : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty&) override {}
  void OnClickButton(SceneObject&) override { ++clicks; }

  int clicks = 0;

  REFLECT_FIELDS_FROM(PointedWindow, BaseWindow)
};

// A guide with two steps: the first needs a touch on the button, the second a touch anywhere.
class TwoStepGuide : public BasicGuidePanel {
public:
  void OnInit() override
  {
    guideBeginAct = [this](int step) { Note("begin", step); };
    guideSuccessAct = [this](int step) { Note("hit", step); };
    guideFailedAct = [this](int step) { Note("miss", step); };
  }
  std::string TakeNotes() { return std::exchange(notes, ""); }

protected:
  void SetStages() override
  {
    AddStep(
        nullptr, "button", GuideType::EnForce, [this] { notes += "act, "; }, true);
    AddStep(nullptr, "", GuideType::AlwaysPass, nullptr, true);
  }

private:
  void Note(const std::string& what, int step) { notes += what + " " + std::to_string(step) + ", "; }

  std::string notes;

  REFLECT_FIELDS_FROM(TwoStepGuide, BasicGuidePanel)
};

struct BasicGuidePanelTest : WindowTest {
  static constexpr Vec2 onButton{540, 960}, beside{200, 300};

  void Show(const std::string& maskFields = "")
  {
    RegisterWithButton<PointedWindow>();
    Templates::SetText("ui/TwoStepGuide",
                       "<object name='TwoStepGuide' rect='fill'><Canvas/><TwoStepGuide/>"
                       "<object name='guideMask' rect='fill'><GuideMask " +
                           maskFields + "/></object></object>");
    UIManager::RegisterWindow<TwoStepGuide>();
    below = Manager().ShowWindow<PointedWindow>();
    Wait(0.1f);
    guide = Manager().ShowWindow<TwoStepGuide>();
    Wait(0.1f);
    EXPECT_EQ(guide->TakeNotes(), "begin 0, ");
  }
  bool IsShown() { return Manager().IsWindowShown<TwoStepGuide>(); }

  Ref<PointedWindow> below;
  Ref<TwoStepGuide> guide;
};

}  // namespace

TEST_F(BasicGuidePanelTest, EachStepWaitsForItsTouch)
{
  Show();
  app.Tap(beside);
  EXPECT_EQ(guide->TakeNotes(), "miss 0, ");
  app.SendKey("Escape");
  Wait(0.1f);
  // the back key doesn't continue a step that needs a touch on its target
  EXPECT_EQ(guide->TakeNotes(), "");
  app.Tap(onButton);
  EXPECT_EQ(guide->TakeNotes(), "act, hit 0, begin 1, ");
  // the guide calls the action of its step, and doesn't click the button below
  EXPECT_EQ(below->clicks, 0);
  app.Tap(beside);
  EXPECT_EQ(guide->TakeNotes(), "hit 1, ");
  EXPECT_FALSE(IsShown());

  Manager().ShowWindow<TwoStepGuide>();
  eventOf<AppEventType::GUIDE_NEXT_STEP>.Raise();
  EXPECT_EQ(guide->TakeNotes(), "begin 0, begin 1, ");
  app.SendKey("Escape");
  Wait(0.1f);
  EXPECT_FALSE(IsShown());
}

TEST_F(BasicGuidePanelTest, CanLetTouchesThroughToItsTarget)
{
  Show("rayStop='false'");
  app.Tap(onButton);
  EXPECT_EQ(guide->TakeNotes(), "act, hit 0, begin 1, ");
  EXPECT_EQ(below->clicks, 1);
}

TEST_F(BasicGuidePanelTest, IgnoresTouchesThatBeganInThePreviousStep)
{
  Show();
  app.SendTouch(0, TouchPhase::Began, beside);
  app.Step();
  eventOf<AppEventType::GUIDE_NEXT_STEP>.Raise();
  guide->TakeNotes();
  app.SendTouch(0, TouchPhase::Ended, beside);
  app.Step();
  EXPECT_EQ(guide->TakeNotes().find("miss"), std::string::npos);
}

TEST_F(BasicGuidePanelTest, HighlightFollowsItsTarget)
{
  Show();
  SceneObject& button = *app.Find("PointedWindow/button");
  button.SetPosition({0, 200});
  app.Step();
  EXPECT_EQ(guide->GetBounds().Center(), Vec2(0, 200));
  app.Tap(onButton);
  EXPECT_EQ(guide->TakeNotes(), "miss 0, ");
  button.SetActive(false);
  app.Step();
  EXPECT_TRUE(guide->GetBounds().IsEmpty());
  app.Tap(beside);  // if the target is missing, any touch continues the guide
  EXPECT_EQ(guide->TakeNotes(), "act, hit 0, begin 1, ");
}
