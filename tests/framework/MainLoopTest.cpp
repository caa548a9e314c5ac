#include <gtest/gtest.h>

#include <array>
#include <semaphore>
#include <thread>
#include <vector>

#include "engine/app/Application.h"
#include "framework/MainLoop.h"

using namespace vessa;

namespace {

// Four threads post numbered calls. The calls of each thread must run in the order in which they were posted.
// During every hundredth call, the main thread waits until the same thread has posted another one, so posting
// must never block. A fifth thread posts calls without a pause.
TEST(MainLoop, RunsPostedCallsInOrderWithoutBlocking)
{
  constexpr int perThread = 25'000;
  Application app;
  const Tracked owner;
  std::array<int, 4> seen{};
  std::array<std::binary_semaphore, 4> wants{std::binary_semaphore(0), std::binary_semaphore(0),
                                             std::binary_semaphore(0), std::binary_semaphore(0)};
  std::array<std::binary_semaphore, 4> gets{std::binary_semaphore(0), std::binary_semaphore(0),
                                            std::binary_semaphore(0), std::binary_semaphore(0)};
  std::atomic<bool> quit = false;

  std::vector<std::thread> threads;
  for (int t = 0; t < 4; ++t) {
    threads.emplace_back([&, t] {
      for (int i = 0; i < perThread; ++i) {
        const bool waits = i % 100 == 0;
        MainLoop::DispatchMainQueue(&owner, [&, t, i, waits] {
          EXPECT_EQ(seen[t]++, i);
          if (waits) {
            wants[t].release();
            gets[t].acquire();
          }
        });
        if (waits) {
          wants[t].acquire();
          MainLoop::DispatchMainQueue(&owner, [] {});
          gets[t].release();
        }
      }
    });
  }
  // Number of calls of the fifth thread that haven't run yet. Without a limit, they would fill the memory.
  std::atomic<int> waiting = 0;
  threads.emplace_back([&] {
    while (!quit) {
      if (waiting < 1000) {
        ++waiting;
        MainLoop::DispatchMainQueue(&owner, [&] { --waiting; });
      }
    }
  });

  EXPECT_TRUE(app.StepUntil(
      [&] {
        return seen == std::array{perThread, perThread, perThread, perThread};
      },
      1e9f));
  quit = true;
  for (std::thread& thread : threads)
    thread.join();
}

}  // namespace
