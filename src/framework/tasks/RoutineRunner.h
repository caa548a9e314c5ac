#pragma once

#include <functional>
#include <memory>

#include "framework/SceneSingleton.h"
#include "framework/tasks/RoutineInfo.h"

namespace vessa {

// Delays and routines for whoever has no scene object of its own. They end with their owner, or at the end of
// the run where the owner is null.
class RoutineRunner : public SceneSingleton<RoutineRunner> {
public:
  // At least one frame later.
  static Routine DelayDoAction(const Tracked* owner, float delay, std::function<void()> action);
  static Routine DelayDoAction(const Tracked* owner, float delay, bool realtime,
                               std::function<void()> action);
  static void DelayDoActionNextFrame(const Tracked* owner, std::function<void()> action);
  static void DelayDoActionOnMultiFrame(const Tracked* owner, int frameCount, std::function<void()> action);
  static Routine DoRoutine(const Tracked* owner, Routine routine);
  // Not started yet; null for a routine that has ended.
  static std::unique_ptr<RoutineInfo> CreateRoutine(Routine routine);

protected:
  void OnInit() override {}
};

}  // namespace vessa
