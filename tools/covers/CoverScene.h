#pragma once

#include <functional>
#include <vector>

#include "pictures/art/Scenery.h"

namespace pictures {

using Colours = std::vector<Colour>;

// The wide land or water of a cover.
struct CoverScene {
  bool stands;  // the subjects, or they float
  std::function<void(Canvas&, Random&)> drawBehind, drawInFront;
  bool hasTree = false;  // in the middle: the subjects are smaller, and stand beside it
};
CoverScene GetCoverScene(const std::string& name);
CoverScene MakeMonth(int number);  // 1 is January

// A sky for any width: rays (0), rings (1) or soft bands (2), and the sun or the moon in it.
void WideSky(Canvas& canvas, const Light& light, engine::Vec2 sun, int kind, Random& random);

}  // namespace pictures
