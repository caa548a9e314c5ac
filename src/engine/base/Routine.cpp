#include "engine/base/Routine.h"

#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Counted.h"
#include "engine/base/Frame.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"

namespace engine {

// The coroutine and its state, which all copies of a Routine share.
struct Routine::State : Counted<Routine> {
  std::coroutine_handle<promise_type> coroutine;  // the coroutine; null after it has ended
  // Whether Start() was called, so that each frame steps the routine. Otherwise it is stepped by the routine
  // that waits for it, or by calls of Step().
  bool hosted = false;
  bool running = false;
  bool finishing = false;
  bool stopped = false;

  ~State() { End(); }
  bool IsDue();
  void Advance(bool onlyOneStep = false);
  void Stop();

private:
  bool IsOver(const promise_type::Wait& wait);
  void End();
};

static bool atEndOfFrame = false;

// Returns whether the current wait is over. If the wait was for an inner routine that has thrown, stores the
// exception, which is thrown again inside this routine.
bool Routine::State::IsDue()
{
  promise_type& promise = coroutine.promise();
  try {
    return IsOver(promise.wait);
  } catch (...) {
    promise.error = std::current_exception();
    return true;
  }
}

// Runs the routine until its next unfinished wait or its end. Throws exceptions that the routine hasn't
// caught.
void Routine::State::Advance(bool onlyOneStep)
{
  if (running || !coroutine)
    return;
  running = true;
  promise_type& promise = coroutine.promise();
  while (!stopped && !coroutine.done() && IsDue()) {
    promise.wait = {};
    if (!stopped)
      coroutine.resume();
    if (onlyOneStep && !finishing)
      break;
  }
  running = false;
  if (!stopped && !coroutine.done())
    return;
  const auto error = promise.error;
  End();
  if (error)
    std::rethrow_exception(error);
}

bool Routine::State::IsOver(const promise_type::Wait& wait)
{
  if (const auto inner = wait.inner) {
    inner->finishing |= finishing;
    if (finishing || !inner->hosted)
      inner->Advance();
    return !inner->coroutine;
  }
  return finishing || ((!wait.isTrue || wait.isTrue(wait.condition)) && (!wait.endOfFrame || atEndOfFrame) &&
                       Clock::FrameNumber() >= wait.frame && Clock::GameTime() >= wait.gameTime &&
                       Clock::RealTime() >= wait.realTime);
}

void Routine::State::Stop()
{
  stopped = true;
  if (!running)
    End();
}

void Routine::State::End()
{
  if (const auto ended = std::exchange(coroutine, nullptr))
    ended.destroy();
}

bool Routine::IsDone() const
{
  return !m_state || !m_state->coroutine;
}

void Routine::Stop()
{
  if (const auto state = m_state)  // uses a copy, since stopping the routine can destroy this handle
    state->Stop();
}

void Routine::Finish()
{
  if (const auto state = m_state) {
    state->finishing = true;
    state->Advance();
  }
}

bool Routine::IsDue() const
{
  const auto state = m_state;
  return !state || !state->coroutine || state->IsDue();
}

void Routine::Step() const
{
  if (const auto state = m_state)
    state->Advance(true);
}

Routine Routine::promise_type::get_return_object()
{
  auto state = std::make_shared<State>();
  state->coroutine = std::coroutine_handle<promise_type>::from_promise(*this);
  return Routine(std::move(state));
}

auto Routine::promise_type::yield_value(Frames frames) -> Resume
{
  wait.frame = Clock::FrameNumber() + frames.count;
  return {{}, *this};
}

auto Routine::promise_type::yield_value(Seconds time) -> Resume
{
  wait.gameTime = Clock::GameTime() + time.seconds;
  return yield_value(Frames{1});
}

auto Routine::promise_type::yield_value(RealSeconds time) -> Resume
{
  wait.realTime = Clock::RealTime() + time.seconds;
  return yield_value(Frames{1});
}

auto Routine::promise_type::yield_value(EndOfFrame) -> Resume
{
  wait.endOfFrame = true;
  return {{}, *this};
}

auto Routine::promise_type::yield_value(Routine&& routine) -> Resume
{
  wait.inner = std::move(routine.m_state);
  return {{}, *this};
}

auto Routine::promise_type::yield_value(const Routine& routine) -> Resume
{
  wait.inner = routine.m_state;
  return {{}, *this};
}

namespace {

// A routine that was started with Start(), with its owner.
struct Hosted {
  Ref<const Tracked> owner;
  bool owned;
  std::shared_ptr<Routine::State> routine;

  bool IsOrphan() const { return owned && !owner; }
};
struct Host {
  std::vector<Hosted> routines;
};
PerRun<Host> host;

// Logs exceptions of a routine that was started with Start(), as there is no caller to catch them.
void Step(Routine::State& routine)
{
  Log::Guard("A routine was stopped by an error", [&] { routine.Advance(); });
}

// Steps the routines that existed at the beginning of this call. Uses indexes, since a routine can start
// another one, which is added to the list.
void StepAll()
{
  for (std::size_t i = 0, count = host->routines.size(); i < count; ++i) {
    const Hosted hosted = host->routines[i];
    if (!hosted.IsOrphan())
      Step(*hosted.routine);
  }
}

}  // namespace

const Routine& Routine::Start(const Tracked* owner) const
{
  if (IsDone())
    return *this;
  m_state->hosted = true;
  host->routines.push_back({owner, owner != nullptr, m_state});
  m_state->Advance();
  return *this;
}

void frame::StepRoutines()
{
  StepAll();
}

void frame::EndFrameRoutines()
{
  atEndOfFrame = true;
  StepAll();
  atEndOfFrame = false;
}

void frame::StopOrphanedRoutines()
{
  for (std::size_t i = 0; i < host->routines.size(); ++i) {
    if (const Hosted hosted = host->routines[i]; hosted.IsOrphan())
      hosted.routine->Stop();
  }
  std::erase_if(host->routines, [](const Hosted& hosted) { return !hosted.routine->coroutine; });
}

}  // namespace engine
