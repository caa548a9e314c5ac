/*
 * These tests measure in frames when delayed calls, waits and routines continue. FramesUntil()
 * starts something with a callback and steps the application until the callback has run. The tests
 * of RoutineInfo use a routine that counts its steps and a listener that counts onFinished, so
 * they can tell how far a routine got and whether it reported its end.
 */
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "framework/tasks/AsyncTaskHelper.h"
#include "framework/tasks/RoutineRunner.h"

using namespace vessa;

namespace {

struct RoutineRunnerTest : testing::Test {
  // Returns the number of frames until the callback ran; 0 if it ran at once, 100 if it never ran.
  int FramesUntil(const std::function<void(std::function<void()>)>& start)
  {
    bool called = false;
    start([&] { called = true; });
    int frames = 0;
    for (; !called && frames < 100; ++frames)
      app.Step();
    return frames;
  }

  Application app;
  Tracked owner;
};

TEST_F(RoutineRunnerTest, DelaysTakeTheRequestedTime)
{
  const auto delay = [&](float seconds) {
    return FramesUntil([&](auto call) { RoutineRunner::DelayDoAction(&owner, seconds, call); });
  };
  const auto multiFrame = [&](int frames) {
    return FramesUntil([&](auto call) { RoutineRunner::DelayDoActionOnMultiFrame(&owner, frames, call); });
  };
  EXPECT_EQ(delay(0), 1);
  EXPECT_EQ(delay(-3), 1);
  // At sixty frames per second, 0.49 seconds are 29.4 frames, so the call comes in the 30th.
  // Delays of zero or less still wait for the next frame, while a count of zero frames calls at
  // once.
  EXPECT_EQ(delay(0.49f), 30);
  EXPECT_EQ(multiFrame(0), 0);
  EXPECT_EQ(multiFrame(-1), 0);
  EXPECT_EQ(multiFrame(2), 2);
  EXPECT_EQ(FramesUntil([&](auto call) { RoutineRunner::DelayDoActionNextFrame(nullptr, call); }), 1);

  // With the time stopped, a normal delay never ends, and FramesUntil() gives up at 100. The extra
  // argument true makes the delay ignore the time scale, so 0.1 seconds take 6 frames.
  Clock::SetTimeScale(0);
  EXPECT_EQ(delay(0.1f), 100);
  EXPECT_EQ(FramesUntil([&](auto call) { RoutineRunner::DelayDoAction(&owner, 0.1f, true, call); }), 6);
}

TEST_F(RoutineRunnerTest, DelayedCallsAreCancelledWhenTheirOwnerIsDestroyed)
{
  auto gone = std::make_unique<Tracked>();
  EXPECT_EQ(FramesUntil([&](auto call) {
              RoutineRunner::DelayDoAction(gone.get(), 0.1f, call);
              // Destroys the owner before the first frame, so the pending call is dropped and the
              // count runs up to 100.
              gone = nullptr;
            }),
            100);
}

TEST_F(RoutineRunnerTest, WaitsForConditionsFramesAndTweens)
{
  EXPECT_EQ(FramesUntil([&](auto call) {
              AsyncTaskHelper::WaitUntil(
                  &owner, [] { return true; }, call);
            }),
            1);
  // Read before the wait starts, so that the condition becomes true exactly three frames later.
  const auto began = Clock::FrameNumber();
  EXPECT_EQ(FramesUntil([&](auto call) {
              AsyncTaskHelper::WaitUntil(
                  &owner, [=] { return Clock::FrameNumber() >= began + 3; }, call);
            }),
            3);
  EXPECT_EQ(FramesUntil([&](auto call) { AsyncTaskHelper::WaitForEndOfFrame(&owner, call); }), 1);
  Sequence tween(&owner);
  tween.AppendInterval(100);
  EXPECT_EQ(FramesUntil([&](auto call) {
              AsyncTaskHelper::WaitForTween(&owner, tween, call);
              // The tween would last 100 seconds. Killing it in the fourth frame must end the wait
              // in that same frame.
              RoutineRunner::DelayDoActionOnMultiFrame(&owner, 4, [&] { tween.Kill(); });
            }),
            4);
}

struct Finishes : Tracked {
  void OnFinished() { ++count; }
  int count = 0;
};

// Counts a step before each of its three waits. The routine therefore ends only after the third
// wait, one resumption after steps has reached 3.
Routine CountUp(int& steps, float seconds)
{
  for (int i = 0; i < 3; ++i) {
    ++steps;
    co_yield Seconds{seconds};
  }
}

Routine Nested(int& steps)
{
  co_yield CountUp(steps, 10);
  steps += 100;
}

struct RoutineInfoTest : RoutineRunnerTest {
  void Make(Routine routine)
  {
    // Replaces the routine of an earlier call, while steps and finishes keep their counts. The
    // listener is added before Start() so that no end is missed.
    info = RoutineRunner::CreateRoutine(std::move(routine));
    info->onFinished.Subscribe(&finishes, &Finishes::OnFinished);
  }
  void StepFrames(int count)
  {
    for (int i = 0; i < count; ++i)
      app.Step();
  }

  int steps = 0;
  Finishes finishes;
  std::unique_ptr<RoutineInfo> info;
};

TEST_F(RoutineInfoTest, RunsOnceAndReportsItsEnd)
{
  Make(CountUp(steps, 0));
  info->Start();
  info->Start();
  // Start() runs the routine up to its first wait at once, and the second Start() has no effect.
  EXPECT_EQ(steps, 1);
  StepFrames(2);
  EXPECT_EQ(steps, 3);
  EXPECT_TRUE(info->IsRunning());
  StepFrames(5);
  EXPECT_FALSE(info->IsRunning());
  EXPECT_EQ(finishes.count, 1);
  EXPECT_EQ(RoutineRunner::CreateRoutine({}), nullptr);
}

TEST_F(RoutineInfoTest, DoesNotContinueWhilePaused)
{
  Make(CountUp(steps, 0));
  info->Start();
  info->Pause();
  StepFrames(5);
  EXPECT_EQ(steps, 1);
  info->Unpause();
  StepFrames(1);
  EXPECT_EQ(steps, 2);
}

TEST_F(RoutineInfoTest, StopTakesEffectAfterTheCurrentWait)
{
  // The wait of 0.5 seconds takes about 30 frames. Nothing is reported after 28, and after 32 the
  // routine has ended, with a report only if Stop() was given true. Each pass counts one step,
  // which makes two in total.
  for (const bool callsFinish : {false, true}) {
    Make(CountUp(steps, 0.5f));
    info->Start();
    info->Stop(callsFinish);
    StepFrames(28);
    EXPECT_EQ(finishes.count, 0);
    StepFrames(4);
    EXPECT_EQ(finishes.count, callsFinish);
  }
  EXPECT_EQ(steps, 2);
}

TEST_F(RoutineInfoTest, ExecuteToEndSkipsAllWaits)
{
  Make(Nested(steps));
  info->Start();
  StepFrames(2);  // now the inner routine is waiting
  info->Pause();
  info->ExecuteToEnd(true);
  // The inner routine completes its 3 steps without waiting and the outer one adds 100. Neither
  // the waits of 10 seconds nor the pause hold this up.
  EXPECT_EQ(steps, 103);
  EXPECT_EQ(finishes.count, 1);
  StepFrames(5);
  EXPECT_EQ(steps, 103);
  EXPECT_EQ(finishes.count, 1);
}

// The reference points to the member of the test that owns this very routine. Its body must be
// able to run on to the next wait even after that owner has been reset.
Routine EndsItself(std::unique_ptr<RoutineInfo>& info, int& steps, bool destroys)
{
  co_yield Frames{1};
  if (destroys)
    info = nullptr;
  else
    info->ExecuteToEnd(true);
  ++steps;
  co_yield Seconds{10};
  ++steps;
}

TEST_F(RoutineInfoTest, CanBeFinishedOrDestroyedByItsOwnRoutine)
{
  Make(EndsItself(info, steps, false));
  info->Start();
  StepFrames(2);
  // ExecuteToEnd() also skips the wait of 10 seconds that follows, so both increments run.
  EXPECT_EQ(steps, 2);
  EXPECT_EQ(finishes.count, 1);

  Make(EndsItself(info, steps, true));
  info->Start();
  StepFrames(2);
  EXPECT_EQ(info, nullptr);
  // The destroyed routine still reaches its next wait, which adds one step to the two from before.
  // It goes no further and reports no end.
  EXPECT_EQ(steps, 3);
  EXPECT_EQ(finishes.count, 1);
}

}  // namespace
