#pragma once

#include <vector>

#include "engine/base/Counted.h"
#include "engine/scene/Sequence.h"

namespace engine {

// What all copies of a Sequence share: its motions and calls, and how far they have been played.
struct Sequence::State : Counted<Sequence> {
  // A motion or a call.
  struct Part {
    float at = 0;
    Motion motion;
    std::function<void()> call;
    float shown = -1;     // the share of the motion that was applied last; below 0: it hasn't begun
    bool passed = false;  // the call was made in this round
  };

  Ref<const Tracked> owner;
  bool owned = false;
  std::vector<std::unique_ptr<Part>> parts;  // by their times; equal ones in the order in which they came
  std::function<void()> onStart, onUpdate, onComplete;
  float duration = 0;
  float lastAt = 0;
  Ease ease = Ease::OutQuad;
  int loops = 1;
  bool yoyo = false;
  bool realTime = false;
  float timeScale = 1;

  double time = 0;  // within the round
  int round = 0;
  bool started = false;
  bool paused = false;
  bool ended = false;
  int running = 0;   // how many of its own steps lie below one another
  int commands = 0;  // lets a step notice that a call has changed its course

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
