#include <gtest/gtest.h>

#include "engine/base/Polygon.h"

using namespace engine;

TEST(PolygonTest, FindsContainedPointsAndOverlappingBoxes)
{
  const Vec2 horseshoe[] = {{0, 0}, {30, 0}, {30, 30}, {20, 30}, {20, 10}, {10, 10}, {10, 30}, {0, 30}};
  const Vec2 triangle[] = {{0, 0}, {0, 10}, {10, 0}};  // clockwise, unlike the horseshoe
  const struct {
    std::span<const Vec2> shape;
    Rect box;
    bool overlaps, containsMiddle;
  } cases[] = {
      {horseshoe, {2, 2, 4, 4}, true, true},       // box inside the horseshoe
      {horseshoe, {-5, -5, 40, 50}, true, false},  // box around the horseshoe
      {horseshoe, {12, 15, 6, 10}, false, false},  // box between the arms
      {horseshoe, {8, 15, 4, 4}, true, false},     // box half inside an arm
      // Box that fills the space between the arms, so it only touches them.
      {horseshoe, {10, 15, 10, 10}, false, false},
      // Box across both arms, although neither shape contains a corner of the other.
      {horseshoe, {-2, 12, 40, 2}, true, false},
      {horseshoe, {30, 0, 10, 10}, false, false},  // box beside the horseshoe
      {horseshoe, {0, 0, 30, 10}, true, true},     // box that covers the lower part exactly
      {horseshoe, {25, 20, 0, 0}, true, true},     // a single point
      {triangle, {6, 6, 10, 10}, false, false},    // only the bounding boxes overlap
      {triangle, {4, 4, 10, 10}, true, false},
      {triangle, {1, 1, 2, 2}, true, true},
      {{}, {0, 0, 10, 10}, false, false},
  };
  for (const auto& [shape, box, overlaps, containsMiddle] : cases) {
    EXPECT_EQ(Polygon::Overlaps(shape, box), overlaps) << box.x << " " << box.y << " " << box.width;
    EXPECT_EQ(Polygon::Contains(shape, box.Center()), containsMiddle) << box.x << " " << box.y;
  }
}
