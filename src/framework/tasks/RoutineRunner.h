#pragma once

#include <functional>
#include <memory>

#include "framework/SceneSingleton.h"
#include "framework/tasks/RoutineInfo.h"

namespace vessa {

// Runs delayed calls and routines for classes that have no scene object. They stop when their owner is
// destroyed; without an owner, at the end of the run.
class RoutineRunner : public SceneSingleton<RoutineRunner> {
public:
  // Calls the action after "delay" seconds, at the earliest in the next frame.
  static Routine DelayDoAction(const Tracked* owner, float delay, std::function<void()> action);
  static Routine DelayDoAction(const Tracked* owner, float delay, bool realtime,
                               std::function<void()> action);
  static void DelayDoActionNextFrame(const Tracked* owner, std::function<void()> action);
  static void DelayDoActionOnMultiFrame(const Tracked* owner, int frameCount, std::function<void()> action);
  static Routine DoRoutine(const Tracked* owner, Routine routine);
  // Returns a routine that isn't started yet, or null if the given one has already ended.
  static std::unique_ptr<RoutineInfo> CreateRoutine(Routine routine);

protected:
  void OnInit() override {}
};

}  // namespace vessa
