#pragma once

#include <vector>

#include "engine/base/Counted.h"
#include "engine/scene/Sequence.h"

namespace engine {

// State that all copies of a Sequence share: its motions and calls, and how far they have been played.
struct Sequence::State : Counted<Sequence> {
  // A motion or a call, with the time at which it begins.
  struct Part {
    float at = 0;
    Motion motion;
    std::function<void()> call;
    float shown = -1;     // last progress that was shown, 0 to 1; -1 until the motion first begins
    bool passed = false;  // whether the timeline has passed the call; reset on the way back
  };

  Ref<const Tracked> owner;
  bool owned = false;
  // Motions and calls, sorted by time; equal times keep the order in which they were added.
  std::vector<std::unique_ptr<Part>> parts;
  std::function<void()> onStart, onUpdate, onComplete;
  float duration = 0;
  float lastAt = 0;
  Ease ease = Ease::OutQuad;
  int loops = 1;
  bool yoyo = false;
  bool realTime = false;
  float timeScale = 1;

  double time = 0;  // position on the timeline in seconds; decreases while a yoyo sequence runs backwards
  int round = 0;
  bool started = false;
  bool paused = false;
  bool ended = false;
  int running = 0;  // number of nested Advance() calls
  // Number of calls of Pause(), Restart(), Complete() and End(). If a callback of the sequence changes this
  // number, the present step stops.
  int commands = 0;

  bool IsOrphan() const { return owned && !owner; }
  bool IsBackward() const { return yoyo && round % 2 == 1; }
  void Insert(float at, float seconds, Motion motion, std::function<void()> call);
  void Advance(double seconds);
  void Rewind();
  void End();

private:
  void Run(double seconds);
  void Finish();
  bool Call(const std::function<void()>& call);
  bool Forward(double to);
  bool Backward(double to);
  void Show(Part& part, double at);
  void ShowForward(double at, std::size_t end);
  void ShowBackward(double at);
  void Release();
};

}  // namespace engine
