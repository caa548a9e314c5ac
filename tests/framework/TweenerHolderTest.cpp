/*
 * Checks that animations can be stopped singly by number or all together. Each tag type has its
 * own holder with its own numbering.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "framework/tools/TweenerHolder.h"

using namespace vessa;

namespace {

struct Bucket;
struct Wand;

}  // namespace

TEST(TweenerHolder, KillsOneOrAllAnimations)
{
  Application app;
  const Tracked owner;
  float moved = 0;
  const auto begin = [&](float seconds) {
    return Sequence(&owner).Append(NumberTo(0, 1, seconds, [&](float value) { moved = value; }));
  };
  auto* const bucket = TweenerHolder<Bucket>::Instance();
  EXPECT_EQ(bucket->Add(begin(1)), 0);
  EXPECT_EQ(TweenerHolder<Wand>::Instance()->Add(begin(0)), 0);
  EXPECT_EQ(bucket->Add(begin(1)), 1);
  bucket->KillAnimation(0);
  // An unknown number is ignored, and the second animation goes on.
  bucket->KillAnimation(7);
  app.Step(0.1f);
  app.Step(0.1f);
  EXPECT_GT(moved, 0);
  moved = 0;
  bucket->KillAnimations();
  app.Step(0.1f);
  EXPECT_EQ(moved, 0);
  // Numbers aren't used again after the animations were killed.
  EXPECT_EQ(bucket->Add(begin(1)), 2);
}
