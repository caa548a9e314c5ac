#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/base/Ref.h"

namespace engine {

// A wait of this many frames, for co_yield in a routine. The types below are the other waits: for a time, for
// the end of the frame, or until a condition is true.
struct Frames {
  int count = 1;
};
struct Seconds {  // a wait in game time, which takes at least one frame
  double seconds = 0;
};
struct RealSeconds {  // a wait in real time, which takes at least one frame
  double seconds = 0;
};
struct EndOfFrame {};
template <class Condition>
struct Until {
  Condition condition;
  // g++ 12 destroys temporaries of a co_yield twice, so the condition must not need a destructor. Capturing
  // the routine's variables by reference is safe, as they exist until the wait is over.
  static_assert(std::is_trivially_destructible_v<Condition>, "capture by reference");
};
template <class Condition>
Until(Condition) -> Until<Condition>;

// A coroutine that does its work over several frames:
//
//   Routine Blink(Ref<Image> image)
//   {
//     while (image) {
//       image->SetEnabled(!image->IsEnabled());
//       co_yield Seconds{0.5};
//     }
//   }
//
// Write routines as functions that take their arguments by value, never as lambdas with captures. Copies of
// a Routine refer to the same coroutine. A routine can wait for another one: co_yield Blink(image). As g++ 12
// destroys captures and members of temporaries in a co_yield twice, create a routine with such arguments
// first:
//
//   const Routine inner = Later([image] { ... });
//   co_yield inner;
class Routine {
public:
  struct promise_type;
  struct State;

  Routine() = default;

  // Runs the first step now and the others in later frames. If there is an owner, the routine stops when the
  // owner is destroyed.
  const Routine& Start(const Tracked* owner = nullptr) const;
  bool IsDone() const;
  void Stop();
  // Runs the routine to its end at once, skipping all waits.
  void Finish();
  // For callers that step a routine themselves instead of calling Start(). IsDue() returns whether the
  // current wait is over. If it is, Step() runs the routine to its next wait.
  bool IsDue() const;
  void Step() const;

private:
  explicit Routine(std::shared_ptr<State> state) : m_state(std::move(state)) {}

  std::shared_ptr<State> m_state;
};

// The interface that the compiler requires of a coroutine. Each co_yield stores in "wait" what the routine
// waits for.
struct Routine::promise_type {
  // Conditions for the routine to continue; all of them must hold. By default it continues at once.
  struct Wait {
    std::int64_t frame = 0;
    double gameTime = 0;
    double realTime = 0;
    bool endOfFrame = false;
    const void* condition = nullptr;
    bool (*isTrue)(const void* condition) = nullptr;
    std::shared_ptr<State> inner;
  };
  Wait wait;
  std::exception_ptr error;

  struct Resume : std::suspend_always {
    promise_type& promise;
    void await_resume() const
    {
      if (const auto error = std::exchange(promise.error, nullptr))
        std::rethrow_exception(error);
    }
  };

  Routine get_return_object();
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { error = std::current_exception(); }

  Resume yield_value(Frames wait);
  Resume yield_value(Seconds wait);
  Resume yield_value(RealSeconds wait);
  Resume yield_value(EndOfFrame);
  Resume yield_value(Routine&& routine);
  Resume yield_value(const Routine& routine);
  template <class Condition>
  Resume yield_value(const Until<Condition>& until)
  {
    wait.condition = &until.condition;
    wait.isTrue = [](const void* condition) -> bool { return (*static_cast<const Condition*>(condition))(); };
    return {{}, *this};
  }
};

}  // namespace engine
