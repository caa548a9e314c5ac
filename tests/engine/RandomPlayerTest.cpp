/*
 * Lets a random player use the playground scene several times with the same seed, and expects
 * equal notes and an equal last picture. Another test repeats the play with slowed workers.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/Random.h"
#include "engine/kit/RandomPlayer.h"
#include "engine/kit/SlowWorkers.h"
#include "tests/engine/Playground.h"

using namespace engine;

namespace {

struct Played {
  std::string notes;
  std::vector<std::uint8_t> lastPicture;
};

Played PlayAtRandom()
{
  Played played;
  {
    Application app({.drawing = Drawing::Headless, .size = {540, 960}});
    Random::Seed(5);
    playground::Prepare();
    app.Start("playground");
    RandomPlayer(app, {.midnight = 1}).Play(std::getenv("FULL_TESTS") ? 10'000 : 2'000);
    played.lastPicture = app.Screenshot().bytes;
  }
  // Taken after the application is gone, so the notes of destroyed components are compared too.
  played.notes = playground::TakeNotes();
  return played;
}

}  // namespace

TEST(RandomPlayer, SameSeedGivesTheSameRun)
{
  const Played first = PlayAtRandom();
  // Equal notes would prove little if some kind of event never happened, so each must occur at
  // least once.
  for (const char* what :
       {"clicked", "worker says", "saved", "server says", "waited", "faded", "back", "paused"})
    EXPECT_NE(first.notes.find(what), std::string::npos) << "nothing " << what;
  for (int again = 0; again < 2; ++again) {
    const Played next = PlayAtRandom();
    EXPECT_EQ(next.notes, first.notes);
    EXPECT_EQ(next.lastPicture, first.lastPicture);
  }
}

TEST(RandomPlayer, RunsThreadsDuringFramesForTheThreadSanitizer)
{
  const SlowWorkers slow;
  PlayAtRandom();
}
