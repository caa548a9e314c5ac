#include <cstdlib>
#include <fstream>
#include <sstream>

#include "engine/kit/SlowWorkers.h"
#include "tests/play/Visitor.h"

using namespace vessa;

// The file lists everything that the game shows on its own in three months, to a player who accepts all
// offers and to one who declines them. Running the test with WRITE_UNASKED=1 writes the file again; check the
// changes afterwards.
static constexpr char path[] = "tests/play/unasked.txt";

TEST(PopUps, AppearAsListedInUnaskedTxt)
{
  // turns off random delays of worker threads, since the test checks exact seconds
  const SlowWorkers none(0, 0);
  const bool writes = getenv("WRITE_UNASKED");
  const int days = writes || getenv("FULL_TESTS") ? 90 : 8;
  std::stringstream expected;
  expected << std::ifstream(path).rdbuf();
  std::string all;
  for (const bool takesAll : {false, true}) {
    Visitor visitor{takesAll};
    for (int day = 1; day <= days; ++day)
      visitor.PlayDay(day, day == 1 ? 3 : 2);
    EXPECT_GE(visitor.quiet, visitor.busy);
    const std::string title = takesAll ? "Who takes all\n\n" : "Who declines all\n\n";
    const std::string end = "day " + std::to_string(days + 1) + ",";
    const std::size_t begin = expected.str().find(title) + title.size();
    if (!writes) {
      const std::string player = expected.str().substr(begin, expected.str().find("\nWho ", begin) - begin);
      EXPECT_EQ(visitor.diary.text, player.substr(0, player.find(end)));
    }
    all += (takesAll ? "\n" : "") + title + visitor.diary.text;
  }
  if (writes)
    std::ofstream(path) << all;
}

// The player comes back after a year. Class Visitor checks that the game never shows too many pop-ups at
// once.
TEST(PopUps, DontPileUpDuringAYearAway)
{
  Visitor visitor;
  for (const int day : {1, 2, 3, 8, 8 + 365, 9 + 365})
    visitor.PlayDay(day);
}
