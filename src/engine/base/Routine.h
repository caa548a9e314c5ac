#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/base/Ref.h"

namespace engine {

// What a routine can wait for.
struct Frames {
  int count = 1;
};
struct Seconds {  // of game time; at least one frame
  double seconds = 0;
};
struct RealSeconds {
  double seconds = 0;
};
struct EndOfFrame {};
template <class Condition>
struct Until {
  Condition condition;
  // g++ 12 destroys such temporaries twice. A routine's variables outlive its waits, so references do.
  static_assert(std::is_trivially_destructible_v<Condition>, "capture by reference");
};
template <class Condition>
Until(Condition) -> Until<Condition>;

// Work in steps, spread over frames:
//
//   Routine Blink(Ref<Image> image)
//   {
//     while (image) {
//       image->SetEnabled(!image->IsEnabled());
//       co_yield Seconds{0.5};
//     }
//   }
//
// Routines are functions that take their arguments by value, never lambdas with captures. One can wait for
// another: co_yield Blink(image). g++ 12 frees twice what a lambda or a braced record holds inside a
// co_yield, so such a routine is made first: const Routine inner = Later([image] { ... }); co_yield inner;
// All copies of a Routine mean the same one.
class Routine {
public:
  struct promise_type;
  struct State;

  Routine() = default;

  // Steps it in each frame, as long as its owner lives. The first step is taken here.
  const Routine& Start(const Tracked* owner = nullptr) const;
  bool IsDone() const;
  void Stop();
  // Runs it to its end at once, without any waiting.
  void Finish();
  // For whoever steps a routine by hand instead of starting it: whether its wait is over, and one step to its
  // next wait.
  bool IsDue() const;
  void Step() const;

private:
  explicit Routine(std::shared_ptr<State> state) : m_state(std::move(state)) {}

  std::shared_ptr<State> m_state;
};

struct Routine::promise_type {
  // What must hold before the routine goes on. Nothing set: it goes on at once.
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
