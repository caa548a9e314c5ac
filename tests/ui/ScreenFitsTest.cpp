/*
 * Checks how components and helper functions adapt scales, positions, spacing and lengths to the
 * screen size. Each test starts a game of a chosen size, builds a small object from template text
 * under the root canvas, and compares the result with a value worked out from a 1080 by 1920
 * design. The size is fixed when the game starts, so a different screen needs a new Screen, while
 * a canvas can be resized within a running one.
 */
#include <cmath>

#include "engine/drawing/Resources.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/RowLayout.h"
#include "tests/ui/WindowTest.h"
#include "ui/screen/ScreenFits.h"

using namespace vessa;

namespace {

// A game with the given screen size.
struct Screen {
  explicit Screen(Vec2Int size) : app({.size = size})
  {
    RegisterModules();
    UIManager::Instance();
  }
  // Every call replaces the template "thing" before making it, so objects from earlier calls keep
  // their own content while the next one gets new content.
  SceneObject& Make(const std::string& content)
  {
    Templates::SetText("thing",
                       "<object name='thing' rect='center 200, middle 1000'>" + content + "</object>");
    return *Templates::Make("thing", UIManager::Instance()->GetRootCanvas()->GetObject());
  }
  Application app;
};

}  // namespace

TEST(ScreenFits, ScalesObjectsToOtherScreenSizes)
{
  // The factors are ratios to the design size: 1440 / 1080 = 4/3 and 2340 / 1920 = 1.21875.
  // ScreenAdaptScaler shrinks instead, with 1920 / 2400 = 0.8. A design width or height of 0
  // leaves the scale at 1.
  const struct {
    Vec2Int screen;
    const char* component;
    float scale;
  } cases[] = {
      {{1080, 1920}, "<BgAutoScaler/>", 1},
      {{1440, 1920}, "<BgAutoScaler/>", 4 / 3.0f},
      {{1440, 1920}, "<BgAutoScaler designWidth='0'/>", 1},
      {{1440, 1920}, "<AutoAdjust curType='AutoBigger'/>", 4 / 3.0f},
      {{1440, 1920}, "<AutoAdjust/>", 1},
      {{1440, 1920}, "<DecorateAutoScale/>", 4 / 3.0f},
      {{1080, 2340}, "<DecorateAutoScale_splash/>", 1.21875f},
      {{1920, 1080}, "<ScreenAdaptScaler/>", 1},
      {{1080, 2400}, "<ScreenAdaptScaler designWidth='1080' designHeight='1920'/>", 0.8f},
      {{1080, 2400}, "<ScreenAdaptScaler designHeight='0'/>", 1},
  };
  for (const auto& [size, component, scale] : cases) {
    Screen screen(size);
    EXPECT_NEAR(screen.Make(component).GetScale().x, scale, 1e-5f) << component;
  }
}

TEST(ScreenFits, AdjustsWhenTheCanvasSizeChanges)
{
  Screen screen({1080, 1920});
  const SceneObject& background = screen.Make("<BgAutoScaler/>");
  const SceneObject& row =
      screen.Make("<RowLayout spacing='30'/><AutoAdjust curType='HorizontalLayoutGroup_Space'/>");
  SceneObject& canvas = UIManager::Instance()->GetRootCanvas()->GetObject();
  // Going up, back and up again shows that each result comes from the design values and not from
  // the previous result. The spacing of 30 becomes 30 * width / 1080 = width / 36, so 60, 30 and
  // 45.
  for (const float width : {2160.0f, 1080.0f, 1620.0f}) {
    canvas.SetSize({width, 1920});
    screen.app.Step();
    EXPECT_FLOAT_EQ(background.GetScale().x, width / 1080);
    EXPECT_FLOAT_EQ(row.Get<RowLayout>()->GetSpacing(), width / 36);
  }
}

TEST(ScreenFits, ScalesPositionsAndLengthsOnLargerScreens)
{
  const struct {
    Vec2Int screen;
    // On 1080 by 2400, a height of 100 becomes 100 * 2400 / 1920 = 125, while the width stays as
    // it is.
    float width, height;  // expected results for a length of 100
  } cases[] = {{{1080, 1920}, 100, 100}, {{1080, 2400}, 100, 125}, {{1440, 1920}, 400 / 3.0f, 100}};
  for (const auto& [size, width, height] : cases) {
    Screen screen(size);
    EXPECT_FLOAT_EQ(ScreenAdaptUtil::LengthFromWidth(100.0f), width);
    EXPECT_FLOAT_EQ(ScreenAdaptUtil::LengthFromHeight(100.0f), height);
    // An integer argument gives a rounded result, so 133.33 becomes 133.
    EXPECT_EQ(ScreenAdaptUtil::LengthFromWidth(100), std::lround(width));
    const SceneObject& child = *screen
                                    .Make(
                                        "<object name='child' rect='center 100 10, middle 100 "
                                        "10'><UIAdaptPosFromDesign adaptY='false'/></object>")
                                    .Find("child");
    EXPECT_FLOAT_EQ(child.GetLocalPosition().x, width);
    // With adaptY off, y stays at 100 even on the tall screen, where LengthFromHeight gives 125.
    EXPECT_FLOAT_EQ(child.GetLocalPosition().y, 100);
  }
}

TEST(ScreenFits, ShowsCornerDecorationsOnlyOnTablets)
{
  const std::string four = R"(<ViewportBgCtrl imageObjList="a, b, c, d" sprite="main/card" space="200"/>
      <object name="a"/><object name="b"/><object name="c"/><object name="d"/>)";
  {
    // The inner block ends the phone's game before the tablet's game starts.
    Screen phone({1080, 1920});
    EXPECT_FALSE(phone.Make(four).Find("a")->IsActive());
  }
  Screen tablet({1536, 2048});
  const SceneObject& thing = tablet.Make(four);
  // This factor brings the height of the sprite to 400.
  const float scale = 400 / Resources::GetSprite("main/card")->size.y;
  // The signs mirror one sprite for the four objects: a is unchanged, b is flipped vertically, c
  // both ways and d horizontally.
  const std::pair<const char*, Vec2> mirrored[] = {
      {"a", {1, 1}}, {"b", {1, -1}}, {"c", {-1, -1}}, {"d", {-1, 1}}};
  for (const auto& [name, way] : mirrored) {
    EXPECT_TRUE(thing.Find(name)->IsActive());
    EXPECT_EQ(Vec2(thing.Find(name)->GetScale()), way * scale) << name;
  }
}
