/*
 * Checks triangulation, Bezier curves, rotation, remapping and the helpers that place scene
 * objects. The expected numbers are simple enough to work out by hand. Tests that move or place
 * objects need an Application and its current scene, and the flight along a curve is stepped until
 * its sequence ends.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/scene/Scenes.h"
#include "framework/tools/BaseExtension.h"
#include "framework/tools/BezierLine.h"
#include "framework/tools/MethodExtensions.h"
#include "framework/tools/StaticTool.h"
#include "framework/tools/TriangulateTools.h"

using namespace vessa;

// Adds up signed areas, so triangles count as positive only if they run counter-clockwise.
// Comparing with a positive area therefore checks the direction as well as the coverage.
static float AreaOf(const std::vector<Vec2>& points, const std::vector<int>& triangles)
{
  float area = 0;
  for (std::size_t i = 0; i < triangles.size(); i += 3) {
    const Vec2 a = points[triangles[i]], b = points[triangles[i + 1]], c = points[triangles[i + 2]];
    area += ((b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x)) / 2;
  }
  return area;
}

TEST(TriangulateTools, CoversAPolygonWithTriangles)
{
  // A simple outline of n points gives n - 2 triangles. The notch takes 4 * 3 / 2 = 6 from the 4
  // by 4 square, which leaves 10.
  const struct {
    std::vector<Vec2> points;
    int triangles;
    float area;
  } cases[] = {
      {{{0, 0}, {0, 2}, {2, 2}, {2, 0}}, 2, 4},           // a square, clockwise
      {{{0, 0}, {4, 0}, {4, 4}, {2, 1}, {0, 4}}, 3, 10},  // a shape with a notch
      {{{0, 0}, {1, 0}, {2, 0}}, 0, 0},                   // points on a line
      {{{0, 0}, {1, 0}}, 0, 0},
  };
  for (const auto& [points, count, area] : cases) {
    const auto triangles = TriangulateTools::Triangulate2D(points);
    EXPECT_EQ(int(triangles.size()), count * 3);
    EXPECT_FLOAT_EQ(AreaOf(points, triangles), area);
  }
  // An outline that crosses itself may give any triangles, but the function must return.
  const std::vector<Vec2> crossed = {{0, 0}, {4, 4}, {4, 0}, {0, 4}, {2, 6}};
  // Five points allow at most three triangles, which is nine indices.
  EXPECT_LE(TriangulateTools::Triangulate2D(crossed).size(), 9u);
}

TEST(BezierLine, CalculatesPointsOnTheCurve)
{
  const Vec2 a{0, 0}, b{1, 2}, c{2, 0}, d{4, 4};
  EXPECT_EQ(BezierLine::CalcBezierPoint(a, b, c, 0.5f), Vec2(1, 1));
  EXPECT_EQ(BezierLine::CalcBezierPoint(a, b, c, d, 1), d);
  EXPECT_EQ(BezierLine::CalcBezierPoint_Derivative(a, b, c, 0), Vec2(2, 4));
  // At the end of a cubic curve the derivative is 3 * (d - c) = 3 * (2, 4).
  EXPECT_EQ(BezierLine::CalcBezierPoint_Derivative(a, b, c, d, 1), Vec2(6, 12));

  EXPECT_EQ(BezierLine::SamplePath({0, 0}, {4, 0}, 1, 9, 9), std::vector<Vec3>{Vec3(4, 0)});
  // The samples leave out the start and include the end. The control point is the middle of the
  // path plus the offset (0, 2), so the curve is 1 high halfway.
  EXPECT_EQ(BezierLine::SamplePath({0, 0}, {4, 0}, 2, 0, 2), (std::vector<Vec3>{Vec3(2, 1), Vec3(4, 0)}));
}

TEST(BezierLine, MovesObjectsAlongTheCurve)
{
  Application app;
  SceneObject& object = Scenes::Current().AddChild("object");
  const Sequence flight = BezierLine::DoBezierMoveBySpeedUI(object, 15, 2, {0, 0}, {4, 0}, 0, 2);
  EXPECT_EQ(object.GetWorldPosition(), Vec3());
  // The duration is the straight distance divided by the speed, 4 / 2, not the longer way along
  // the curve.
  EXPECT_EQ(flight.GetDuration(), 2);
  float highest = 0;
  app.StepUntil([&] {
    highest = std::max(highest, object.GetWorldPosition().y);
    return !flight.IsActive();
  });
  EXPECT_NEAR(highest, 1, 0.02);
  EXPECT_EQ(object.GetWorldPosition(), Vec3(4, 0));

  // with a speed of 0, the object reaches its destination at once
  BezierLine::DoBezierMoveBySpeed(object, 15, 0, {4, 0}, {0, 0}, 0, 2);
  app.Step();
  app.Step();
  EXPECT_EQ(object.GetWorldPosition(), Vec3());
}

TEST(ZephTools, RotatesPointsAndRemapsNumbers)
{
  // Positive angles turn clockwise, so (1, 0) ends up at (0, -1).
  const Vec2 turned = ZephTools::Rotation({1, 0}, {}, 90);
  EXPECT_NEAR(turned.x, 0, 1e-6);
  EXPECT_NEAR(turned.y, -1, 1e-6);
  EXPECT_FLOAT_EQ(ZephTools::GetAngleByVector({1, 0}, {-3, 0}), 180);
  EXPECT_FLOAT_EQ(ZephTools::GetAngleByVector({0, 2}, {1, 0}), 90);
  // The value 2 lies beyond the input range 0..1, which maps to 10..0. Clamped it stops at 0,
  // unclamped it goes on to 10 + 2 * (0 - 10) = -10.
  EXPECT_EQ(ZephTools::Remap_Clamp(0, 1, 10, 0, 2), 0);
  EXPECT_EQ(StaticTool::Remap(0, 1, 10, 0, 2), -10);
  // An input range without width gives the end of the output range instead of dividing by 0.
  EXPECT_EQ(StaticTool::Remap(1, 1, 0, 5, 1), 5);

  // Builds unit squares from x on: those at 0 and 1 share an edge, which counts, while 1.5 and
  // -1.5 leave a gap.
  const auto box = [](float x) { return std::array<Vec3, 4>{Vec3(x, 0), {x, 1}, {x + 1, 1}, {x + 1, 0}}; };
  EXPECT_TRUE(ZephTools::IsVArrayContainedSmallTrans(box(0), box(1)));
  EXPECT_FALSE(ZephTools::IsVArrayContainedSmallTrans(box(0), box(1.5f)));
  EXPECT_FALSE(ZephTools::IsVArrayContainedSmallTrans(box(0), box(-1.5f)));
}

TEST(PositionHelpers, SetParentsAndSingleCoordinates)
{
  Application app;
  SceneObject& parent = Scenes::Current().AddChild("parent");
  parent.SetPlace({.size = {100, 100}, .rotation = {0, 0, 30}, .scale = {2, 2, 2}});
  SceneObject& object = Scenes::Current().AddChild("object");
  object.SetPlace({.anchorMin = {0, 0}, .anchorMax = {0, 0}, .position = {3, 4, 5}, .scale = {9, 9, 9}});

  EXPECT_EQ(&BaseExtension::SetParentIdentity(object, parent), &object);
  EXPECT_EQ(object.GetLocalPosition(), Vec3());
  EXPECT_EQ(object.GetScale(), Vec3(1, 1, 1));
  const Vec3 right = object.GetToWorld().x;
  // The axis has the parent's scale of 2 but not its turn of 30 degrees, so the helper clears the
  // world rotation, not the local one.
  EXPECT_NEAR(right.x, 2, 1e-5);
  EXPECT_NEAR(right.y, 0, 1e-5);

  MethodExtensions::SetLocalPositionY(&object, 7);
  EXPECT_EQ(object.GetLocalPosition(), Vec3(0, 7, 0));
  MethodExtensions::SetAnchoredPositionX(&object, 8);
  // The anchor is the parent's lower left corner, 50 below its centre, so the local y of 7 reads
  // as 57.
  EXPECT_EQ(object.GetPosition(), Vec2(8, 57));

  // The margins are top, bottom, left and right: 100 - 3 - 4 = 93 wide and 100 - 1 - 2 = 97 high.
  // Unequal margins move the centre by half their difference.
  StaticTool::SetParent_Full(&object, 1, 2, 3, 4);
  EXPECT_EQ(object.GetRect().Size(), Vec2(93, 97));
  EXPECT_EQ(object.GetPosition(), Vec2(-0.5f, 0.5f));

  // Channels are cut off here, not rounded as in EncodeColor32: 0.5 * 255 = 127.5 gives 127.
  EXPECT_EQ(MethodExtensions::ToColor32({0.999f, 1, 0.5f, 0}), Color32(254, 255, 127, 0));
}
