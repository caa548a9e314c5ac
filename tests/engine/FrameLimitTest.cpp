#include <gtest/gtest.h>

#include <algorithm>

#include "engine/app/FrameLimit.h"

using namespace engine;

// Simulates a driver that queues up to three frames and shows one at each vsync. The frame limit must not add
// any delay, even when a slow frame lets the queue run empty.
TEST(FrameLimitTest, AddsNoDelayIfTheDriverWaitsForVsync)
{
  struct {
    float real, told;  // the display's refresh rate in Hz, and the rounded value that SDL reports
  } const displays[] = {{59.94f, 60}, {60.4f, 60}, {74.97f, 75}, {143.86f, 144}, {144.4f, 144}, {240, 240}};
  for (const auto& [real, told] : displays) {
    FrameLimit limit;
    const double interval = 1 / double(real);
    double now = 0, lastVsync = 0;  // lastVsync: when the newest frame in the queue is shown
    for (int i = 0; i < 5000; ++i) {
      const double start = now;
      now += interval * (i % 100 == 99 ? 4 : 0.3);
      lastVsync = std::max(lastVsync + interval, now);
      now = std::max(now, lastVsync - 3 * interval);
      ASSERT_EQ(limit.GetDelay(float(now - start), 1 / told), 0) << real << " Hz, frame " << i;
    }
  }
}

TEST(FrameLimitTest, KeepsTheRefreshRateWithoutVsync)
{
  for (const float rate : {30.0f, 60.0f, 144.0f}) {
    // Duration of a frame, as a share of the display's interval.
    for (const float work : {0.1f, 0.5f, 0.9f}) {
      FrameLimit limit;
      double passed = 0;
      for (int i = 0; i < 1000; ++i) {
        const float taken = work / rate * (i % 50 == 0 ? 3 : 1);
        passed += taken + limit.GetDelay(taken, 1 / rate);
      }
      EXPECT_NEAR(1000 / passed, rate, 0.05 * rate) << rate << " Hz, busy for " << work;
    }
  }
}
