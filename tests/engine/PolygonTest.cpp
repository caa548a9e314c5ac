#include <gtest/gtest.h>

#include "engine/base/Polygon.h"

using namespace engine;

TEST(PolygonTest, KnowsPointsAndBoxesAlsoInDents)
{
  const Vec2 horseshoe[] = {{0, 0}, {30, 0}, {30, 30}, {20, 30}, {20, 10}, {10, 10}, {10, 30}, {0, 30}};
  const Vec2 triangle[] = {{0, 0}, {0, 10}, {10, 0}};  // in the other direction
  const struct {
    std::span<const Vec2> shape;
    Rect box;
    bool overlaps, containsMiddle;
  } cases[] = {
      {horseshoe, {2, 2, 4, 4}, true, true},        // within
      {horseshoe, {-5, -5, 40, 50}, true, false},   // around
      {horseshoe, {12, 15, 6, 10}, false, false},   // in the dent
      {horseshoe, {8, 15, 4, 4}, true, false},      // across an edge
      {horseshoe, {10, 15, 10, 10}, false, false},  // fills the dent, and only touches
      {horseshoe, {-2, 12, 40, 2}, true, false},    // across both arms; no corner lies in the other
      {horseshoe, {30, 0, 10, 10}, false, false},   // beside it
      {horseshoe, {0, 0, 30, 10}, true, true},      // on its edges
      {horseshoe, {25, 20, 0, 0}, true, true},      // a point
      {triangle, {6, 6, 10, 10}, false, false},     // their bounds overlap
      {triangle, {4, 4, 10, 10}, true, false},     {triangle, {1, 1, 2, 2}, true, true},
      {{}, {0, 0, 10, 10}, false, false},
  };
  for (const auto& [shape, box, overlaps, containsMiddle] : cases) {
    EXPECT_EQ(Polygon::Overlaps(shape, box), overlaps) << box.x << " " << box.y << " " << box.width;
    EXPECT_EQ(Polygon::Contains(shape, box.Center()), containsMiddle) << box.x << " " << box.y;
  }
}
