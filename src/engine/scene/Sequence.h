#pragma once

#include <functional>
#include <memory>

#include "engine/base/Ref.h"
#include "engine/scene/Motion.h"

namespace engine {

// Plays motions and callbacks on a common timeline. A sequence starts by itself in the frame in which it was
// made, and ends early if its owner is destroyed (see Component::Tween). All copies refer to the same
// sequence; a default-constructed one has ended. A sequence that has ended frees everything it holds and does
// nothing more.
class Sequence {
public:
  Sequence() = default;
  explicit Sequence(const Tracked* owner);  // the owner may be null

  Sequence& Append(Motion motion);  // adds the motion after everything added so far
  Sequence& Join(Motion motion);    // starts the motion together with the part added last
  Sequence& Insert(float at, Motion motion);
  Sequence& AppendInterval(float seconds);
  Sequence& AppendCall(std::function<void()> call);
  Sequence& InsertCall(float at, std::function<void()> call);

  Sequence& SetEase(Ease ease);  // sets the ease of all motions that have none of their own
  // Sets the number of rounds; -1: endless. With "yoyo", every second round runs backwards.
  Sequence& SetLoops(int count, bool yoyo = false);
  Sequence& SetRealTime(bool realTime = true);  // runs in real time, whatever the game's time scale
  Sequence& SetTimeScale(float scale);
  Sequence& OnStart(std::function<void()> call);
  Sequence& OnUpdate(std::function<void()> call);
  Sequence& OnComplete(std::function<void()> call);

  void Pause();
  void Play();
  // Undoes all motions at once and plays them again. A sequence that has ended can only be restarted by its
  // own callbacks, such as that of OnComplete().
  void Restart();
  // Jumps to the end and runs all remaining callbacks; an endless sequence ends its present round.
  void Complete();
  void Kill();  // stops at the present position, without running any more callbacks

  bool IsActive() const;  // false once the sequence has ended; true while it is paused
  bool IsPlaying() const;
  float GetDuration() const;                         // seconds of one round
  float GetTime() const;                             // position on the timeline, in seconds
  bool operator==(const Sequence&) const = default;  // whether both refer to the same sequence

private:
  friend struct SequenceRunner;
  struct State;
  std::shared_ptr<State> m_state;
};

}  // namespace engine
