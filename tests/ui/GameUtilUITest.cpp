/*
 * Checks the screen, scrolling, layout and time helpers of GameUtil with numbers that can be
 * worked out by hand. Each test creates its own Application first, since the scenes, settings and
 * screen size that it uses afterwards belong to a running application. Boxes from AddBox stand in
 * for widgets where only the geometry matters.
 */
#include <gtest/gtest.h>

#include "app/Modules.h"
#include "engine/files/Settings.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/ScrollArea.h"
#include "engine/widgets/Text.h"
#include "phone/LocalPhone.h"
#include "sdk/SDKManager.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace GameUtil;

namespace {

SceneObject& AddBox(SceneObject& parent, Vec2 size, Vec2 position = {}, Vec2 pivot = {0.5f, 0.5f})
{
  SceneObject& box = parent.AddChild("box");
  box.SetPlace({.pivot = pivot, .size = size, .position = position});
  return box;
}

TEST(GameUtilUI, DetectsTabletsByScreenShapeOrDeviceData)
{
  // The shapes are 1536 / 2048 = 0.75 and 1080 / 1920 = 0.5625. The application is created inside
  // the loop so that it is gone before the next one starts.
  for (const auto& [width, height, isTablet] : {std::tuple(1536, 2048, true), {1080, 1920, false}}) {
    Application app({.size = {width, height}});
    EXPECT_EQ(IsIPad(), isTablet);
  }
  Application app;
  SDKManager::Instance();
  // The last check shows that the default screen isn't shaped like a tablet, so this value alone
  // makes IsIPad true.
  LocalPhone::Current()->SetValue("IsTablet", true);
  EXPECT_TRUE(IsIPad());
  EXPECT_FALSE(IsIPadByAspect());
}

TEST(GameUtilUI, ConvertsBetweenScreenAndCanvasPositions)
{
  Application app({.size = {1536, 2048}});
  RegisterModules();
  UIManager::Instance();
  for (const Vec2 point : {Vec2{0, 0}, Vec2{100, 2000}, Vec2{1535, 7}}) {
    const Vec2 back = TransformUIWorldPos_To_ScreenPos(TransformScreenPos_To_UIWorldPos(point));
    EXPECT_NEAR(back.x, point.x, 0.01f);
    EXPECT_NEAR(back.y, point.y, 0.01f);
  }
  // (768, 1024) is the middle of the screen, and canvas positions are measured from the middle, so
  // the result is the origin.
  const Vec2 middle(UIWorldPos_To_UICanvasLocalPos(TransformScreenPos_To_UIWorldPos({768, 1024})));
  EXPECT_NEAR(middle.Length(), 0, 0.01f);
}

// A row of ten tabs that are 100 units wide. Three and a half of them are visible, and the list needs to
// scroll only to the others.
TEST(GameUtilUI, ScrollsListsOnlyToHiddenEntries)
{
  Application app;
  SceneObject& canvas = Scenes::Current().AddChild("canvas");
  canvas.Add<Canvas>();
  SceneObject& list = AddBox(canvas, {350, 100});
  // The pivot is on the left edge and the position is half of the list's width to the left. Both
  // left edges coincide, and the list shows 0 to 350 of the content.
  SceneObject& content = AddBox(list, {1000, 100}, {-175, 0}, {0, 0.5f});
  std::vector<SceneObject*> tabs;
  for (int i = 0; i < 10; ++i)
    tabs.push_back(&AddBox(content, {100, 100}, {-450.0f + 100 * i, 0}));
  ScrollArea& area = list.Add<ScrollArea>([&](ScrollArea& added) {
    added.SetContent(content);
    added.m_horizontal = true;
    added.m_vertical = false;
  });
  float position = 0;
  EXPECT_FALSE(CalcHorizontalNormalizedPositionToShowTarget(&area, tabs[1], position));
  EXPECT_TRUE(CalcHorizontalNormalizedPositionToShowTarget(&area, tabs[5], position));
  // Tab 5 covers 500 to 600. Its right edge is visible after scrolling by 600 - 350 = 250, out of
  // 1000 - 350 = 650 possible units.
  EXPECT_NEAR(position, 250 / 650.0f, 0.001f);
  area.SetNormalizedPosition({position, 0});
  EXPECT_FALSE(CalcHorizontalNormalizedPositionToShowTarget(&area, tabs[5], position));
  // The list shows 250 to 600 now, so tab 0 is hidden on the left and needs position 0.
  EXPECT_TRUE(CalcHorizontalNormalizedPositionToShowTarget(&area, tabs[0], position));
  EXPECT_NEAR(position, 0, 0.001f);
  EXPECT_FALSE(CalcHorizontalNormalizedPositionToShowTarget(&area, nullptr, position));
}

TEST(GameUtilUI, LaysOutRowsAndColumns)
{
  Application app;
  SceneObject& parent = AddBox(Scenes::Current(), {500, 500});
  SceneObject& first = AddBox(parent, {100, 50});
  AddBox(parent, {7, 7}).SetActive(false);
  SceneObject& last = AddBox(parent, {50, 30});
  // A row uses the spacing of 10: 100 + 10 + 50 = 160, without the hidden box. It starts at -80,
  // which puts the centres at -80 + 50 = -30 and 80 - 25 = 55.
  EXPECT_EQ(LayoutAllChildPos(&parent, true, false, 10, 5), 160);
  EXPECT_EQ(first.GetPosition(), (Vec2{-30, 0}));
  EXPECT_EQ(last.GetPosition(), (Vec2{55, 0}));
  // A column uses the spacing of 5. Three boxes make two gaps, so the height is 50 + 30 + 10 = 90
  // and the top is at 45. The hidden box takes no place between the others: the centres are 45 -
  // 25 = 20 and 45 - 50 - 5 - 15 = -25.
  EXPECT_EQ(LayoutAllChildPos(&parent, false, false, 10, 5), 90) << "the hidden one counts in the spacing";
  EXPECT_EQ(first.GetPosition().y, 20);
  EXPECT_EQ(last.GetPosition().y, -25);
}

TEST(GameUtilUI, WritesTheRemainingTimeInThePlayersLanguage)
{
  Application app;
  Settings::Set("language", "de");
  // Days are rounded down, with a singular for one day. Less than a day is given in hours and
  // minutes.
  EXPECT_EQ(GetActivityTimeShowStr(TimeSpan::FromDays(3.5)), "Noch 3 Tage");
  EXPECT_EQ(GetActivityTimeShowStr(TimeSpan::FromDays(1.5)), "Noch 1 Tag");
  EXPECT_EQ(GetActivityTimeShowStr(TimeSpan::FromMinutes(90)), "1 Std 30 Min");
}

}  // namespace
