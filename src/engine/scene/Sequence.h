#pragma once

#include <functional>
#include <memory>

#include "engine/base/Ref.h"
#include "engine/scene/Motion.h"

namespace engine {

// Motions and calls on one line of time. It starts by itself in the frame in which it was made, belongs to
// whoever made it (Component::Tween), and dies with it. All copies mean the same one; a default-made one is
// ended. An ended one lets go of everything that it holds, and does nothing more.
class Sequence {
public:
  Sequence() = default;
  explicit Sequence(const Tracked* owner);

  Sequence& Append(Motion motion);  // after everything so far
  Sequence& Join(Motion motion);    // together with the last one
  Sequence& Insert(float at, Motion motion);
  Sequence& AppendInterval(float seconds);
  Sequence& AppendCall(std::function<void()> call);
  Sequence& InsertCall(float at, std::function<void()> call);

  Sequence& SetEase(Ease ease);                      // for each of its motions that names none
  Sequence& SetLoops(int count, bool yoyo = false);  // -1: for ever
  Sequence& SetRealTime(bool realTime = true);       // goes on at time scale 0
  Sequence& SetTimeScale(float scale);
  Sequence& OnStart(std::function<void()> call);
  Sequence& OnUpdate(std::function<void()> call);
  Sequence& OnComplete(std::function<void()> call);

  void Pause();
  void Play();
  void Restart();   // also from within OnComplete; what it has moved goes back at once
  void Complete();  // to its end at once, with every call that is still due; endless ones end their round
  void Kill();      // ends it where it is, without any call

  bool IsActive() const;  // neither completed nor killed
  bool IsPlaying() const;
  float GetDuration() const;                         // of one round
  float GetTime() const;                             // within the round
  bool operator==(const Sequence&) const = default;  // whether both mean the same one

private:
  friend struct SequenceRunner;
  struct State;
  std::shared_ptr<State> m_state;
};

}  // namespace engine
