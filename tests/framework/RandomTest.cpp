/*
 * These tests check weighted picking, shuffling, and the limits of random chances and ranges.
 * Fixed seeds keep the results that depend on chance the same in each run.
 */
#include <gtest/gtest.h>

#include <array>
#include <stdexcept>

#include "framework/tools/RandomTool.h"
#include "framework/tools/RandomTools.h"

using namespace vessa;

namespace {

TEST(WeightedRandom, PicksItemsAccordingToTheirWeight)
{
  RandomTool::WeightedRandom<char> picker;
  EXPECT_EQ(picker.GetRandomItem(), char());
  picker.AddItem('a', 1);
  picker.AddItem('b', 0);
  picker.AddItem('c', 3);
  // The weights 1, 0 and 3 add up to limits of 1, 1 and 4. A value on a limit still belongs to the
  // earlier item, and one beyond the total gives the last item.
  EXPECT_EQ(picker.GetItemAt(1), 'a');
  EXPECT_EQ(picker.GetItemAt(1.5f), 'c');
  EXPECT_EQ(picker.GetItemAt(4.1f), 'c');

  Random::Seed(3);
  std::array<int, 3> counts{};
  for (int i = 0; i < 4000; ++i)
    ++counts[picker.GetRandomItem() - 'a'];
  // Item 'a' has 1 of 4 parts of the weight, so about 1000 of 4000 picks.
  EXPECT_NEAR(counts[0], 1000, 100);
  EXPECT_EQ(counts[1], 0);
}

TEST(WeightedRandom, RemovesOnlyTheFirstOfEqualItems)
{
  RandomTool::WeightedRandom<char> picker;
  picker.AddItem('a', 5);
  picker.AddItem('b', 1);
  picker.AddItem('a', 0);
  picker.RemoveItem('a');
  picker.RemoveItem('x');
  EXPECT_EQ(picker.Count(), 2);
  // The remaining 'a' has weight 0, so only 'b' can be picked.
  for (int i = 0; i < 100; ++i)
    EXPECT_EQ(picker.GetRandomItem(), 'b');
}

TEST(RandomTools, ShufflesWithoutLosingAnything)
{
  Random::Seed(3);
  const std::vector<int> list{1, 2, 3, 4, 5, 6, 7, 8};
  auto shuffled = RandomTools::GetRandomList_Shuffle(list);
  EXPECT_NE(shuffled, list);
  std::ranges::sort(shuffled);
  EXPECT_EQ(shuffled, list);
  // Index 8 is one past the end, and such a swap must change nothing.
  RandomTools::Swap(shuffled, 0, 8);
  EXPECT_EQ(shuffled, list);
}

TEST(RandomTools, RejectsInvalidChancesAndRanges)
{
  for (int i = 0; i < 100; ++i) {
    EXPECT_FALSE(RandomTools::GetResultWithProbability(0));
    EXPECT_TRUE(RandomTools::GetResultWithProbability(100));
  }
  EXPECT_THROW(RandomTools::GetResultWithProbability(100.5f), std::invalid_argument);
  EXPECT_THROW(RandomTools::GetRandom(2, 1), std::invalid_argument);
  EXPECT_EQ(RandomTools::GetRandom(2, 2), 2);
}

}  // namespace
