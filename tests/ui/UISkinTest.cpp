/*
 * Checks that coloured widgets follow a switch between the light and the dark skin. The fixture
 * registers one template, from which the tests make objects before and after the switch. Change
 * then asks the skin manager for a skin and steps the application, so that a blend can run to its
 * end or be caught halfway. Visible, hidden, copied and half-blended objects are compared.
 */
#include <gtest/gtest.h>

#include "app/Modules.h"
#include "engine/app/Application.h"
#include "engine/drawing/Styles.h"
#include "engine/kit/StepFor.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Text.h"
#include "ui/skins/UISkinAgent.h"

using namespace vessa;

namespace {

struct UISkinTest : testing::Test {
  UISkinTest()
  {
    RegisterModules();
    Templates::SetText("cell", R"(
      <object name="cell">
        <object name="named"><Text text="a" color="@text"/></object>
        <object name="faded"><Text text="a" color="@text"/></object>
        <object name="plain"><Text text="a" color="#123456"/></object>
        <object name="special">
          <Image color="#ffffff"/>
          <UISkinAgent><SkinInfoList><dark skinType="DarkMode" tintColor="#ff0000"/></SkinInfoList></UISkinAgent>
        </object>
      </object>)");
  }
  SceneObject& MakeCell() { return *Templates::Make("cell", Scenes::Root()); }
  static Color ColorOf(SceneObject& cell, const char* name)
  {
    return cell.Find(name)->Get<Graphic>()->GetColor();
  }
  void Change(bool dark, float seconds = 1)
  {
    UISkinManager::Instance()->TryChangeSkin(dark);
    StepFor(app, seconds);
  }

  // Declared first so that the application exists when the style colours below are read, which
  // happens before the constructor's body runs.
  Application app;
  const Color light = Styles::GetColor("text:light"), dark = Styles::GetColor("text:dark");
};

}  // namespace

TEST_F(UISkinTest, NamedColoursChangeWithTheSkin)
{
  SceneObject &shown = MakeCell(), &hidden = MakeCell();
  hidden.SetActive(false);
  // An alpha set by code must survive: the skin replaces red, green and blue and leaves the 0.25.
  shown.Find("faded")->Get<Graphic>()->SetAlpha(0.25f);
  Change(true);
  SceneObject& later = MakeCell();
  for (SceneObject* cell : {&shown, &hidden, &later}) {
    EXPECT_EQ(ColorOf(*cell, "named"), dark);
    EXPECT_EQ(Color32(ColorOf(*cell, "plain")), Color32(0x12, 0x34, 0x56));
  }
  EXPECT_EQ(ColorOf(shown, "faded"), (Color{dark.r, dark.g, dark.b, 0.25f}));
  Change(false);
  EXPECT_EQ(ColorOf(shown, "named"), light);
}

TEST_F(UISkinTest, HiddenObjectsChangeTheirLookWhenShown)
{
  SceneObject &shown = MakeCell(), &hidden = MakeCell();
  hidden.SetActive(false);
  Change(true);
  EXPECT_EQ(ColorOf(shown, "special"), (Color{1, 0, 0, 1}));
  EXPECT_EQ(ColorOf(hidden, "special"), Color());
  hidden.SetActive(true);
  EXPECT_EQ(ColorOf(hidden, "special"), (Color{1, 0, 0, 1}));
  EXPECT_EQ(ColorOf(hidden.CopyTo(Scenes::Root()), "special"), (Color{1, 0, 0, 1}));
  Change(false);
  EXPECT_EQ(ColorOf(shown, "special"), Color());  // the light skin uses the object's own colour again
}

TEST_F(UISkinTest, ChangingBackContinuesFromTheCurrentColour)
{
  SceneObject& cell = MakeCell();
  Change(true, 0.05f);
  // From white to red, green falls from 1 to 0, so a value in between proves that the blend is
  // still running.
  const float reached = ColorOf(cell, "special").g;
  EXPECT_LT(reached, 1);
  EXPECT_GT(reached, 0);
  Change(false, 0.017f);
  // A blend that began anew from full red would bring green down to about 0, below the value
  // reached.
  EXPECT_GE(ColorOf(cell, "special").g, reached);
  Change(false);
  EXPECT_EQ(ColorOf(cell, "special"), Color());
  EXPECT_EQ(ColorOf(cell, "named"), light);
}
