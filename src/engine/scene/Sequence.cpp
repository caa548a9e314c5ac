/*
 * Holds the handle side of sequences and the runner that plays them. Each Sequence shares its
 * State with the runner, so a sequence plays on even if its maker drops the handle.
 * StepSequences() advances the sequences by the frame's time; StartSequences() starts those made
 * since and removes the ended ones. The methods of Sequence edit the State or send it commands,
 * and do nothing on a handle without one.
 */
#include "engine/scene/Sequence.h"

#include <algorithm>
#include <limits>

#include "engine/base/Clock.h"
#include "engine/base/Frame.h"
#include "engine/base/PerRun.h"
#include "engine/scene/SequenceState.h"

namespace engine {

// Plays all sequences, frame by frame.
struct SequenceRunner {
  std::vector<std::shared_ptr<Sequence::State>> sequences;

  // Calls the function for all running sequences. Iterates by index up to the present count, since callbacks
  // may start new sequences.
  template <class Function>
  void ForAll(Function function)
  {
    for (std::size_t i = 0, count = sequences.size(); i < count; ++i) {
      // A copy of the pointer, since a callback may add a sequence and so move the vector's
      // contents.
      const auto state = sequences[i];
      if (!state->ended && state->IsOrphan())
        state->End();
      if (!state->ended && !state->paused)
        function(*state);
    }
  }

  static void Step(Sequence::State& state)
  {
    // The first step takes no time, so a sequence shows its beginning before it moves on.
    if (!state.started)
      return state.Advance(0);
    state.Advance((state.realTime ? Clock::RealFrameTime() : Clock::FrameTime()) * state.timeScale);
  }

  static void StartNew(Sequence::State& state)
  {
    if (!state.started)
      state.Advance(0);
  }
};

static PerRun<SequenceRunner> runner;

void frame::StepSequences()
{
  runner->ForAll(SequenceRunner::Step);
}

void frame::StartSequences()
{
  runner->ForAll(SequenceRunner::StartNew);
  std::erase_if(runner->sequences, [](const auto& state) { return state->ended; });
}

Sequence::Sequence(const Tracked* owner) : m_state(std::make_shared<State>())
{
  m_state->owner = owner;
  // Remembers that there was an owner, since a destroyed owner and one that was never given both
  // read as null later.
  m_state->owned = owner != nullptr;
  runner->sequences.push_back(m_state);
}

Sequence& Sequence::Append(Motion motion)
{
  return Insert(GetDuration(), std::move(motion));
}

Sequence& Sequence::Join(Motion motion)
{
  return Insert(m_state ? m_state->lastAt : 0, std::move(motion));
}

Sequence& Sequence::Insert(float at, Motion motion)
{
  // Read before the call, since the motion might be moved from before the other arguments are
  // evaluated.
  const float seconds = motion.seconds;
  if (IsActive())
    m_state->Insert(at, seconds, std::move(motion), nullptr);
  return *this;
}

Sequence& Sequence::AppendInterval(float seconds)
{
  if (IsActive()) {
    // Makes a following Join() start with the interval. After a motion of 2 seconds and an
    // interval of 1, Join() starts at 2 and Append() at 3.
    m_state->lastAt = m_state->duration;
    m_state->duration += seconds;
  }
  return *this;
}

Sequence& Sequence::AppendCall(std::function<void()> call)
{
  return InsertCall(GetDuration(), std::move(call));
}

Sequence& Sequence::InsertCall(float at, std::function<void()> call)
{
  if (IsActive())
    m_state->Insert(at, 0, {}, std::move(call));
  return *this;
}

Sequence& Sequence::SetEase(Ease ease)
{
  if (m_state)
    m_state->ease = ease;
  return *this;
}

Sequence& Sequence::SetLoops(int count, bool yoyo)
{
  if (m_state) {
    // A count of 0 plays one round, just like 1, since Run() compares the count only when a round
    // ends.
    m_state->loops = count;
    m_state->yoyo = yoyo;
  }
  return *this;
}

Sequence& Sequence::SetRealTime(bool realTime)
{
  if (m_state)
    m_state->realTime = realTime;
  return *this;
}

Sequence& Sequence::SetTimeScale(float scale)
{
  if (m_state)
    m_state->timeScale = scale;
  return *this;
}

Sequence& Sequence::OnStart(std::function<void()> call)
{
  // An ended sequence may already have released its calls, so a new one would stay stored without
  // ever being freed by Release().
  if (IsActive())
    m_state->onStart = std::move(call);
  return *this;
}

Sequence& Sequence::OnUpdate(std::function<void()> call)
{
  if (IsActive())
    m_state->onUpdate = std::move(call);
  return *this;
}

Sequence& Sequence::OnComplete(std::function<void()> call)
{
  if (IsActive())
    m_state->onComplete = std::move(call);
  return *this;
}

void Sequence::Pause()
{
  if (m_state) {
    m_state->paused = true;
    // Tells a step that is under way to stop after the present callback.
    ++m_state->commands;
  }
}

void Sequence::Play()
{
  if (m_state)
    m_state->paused = false;
}

void Sequence::Restart()
{
  const auto state = m_state;
  // While a callback runs, the parts of an ended sequence still exist, so it can be played again.
  // After the outermost Advance() they are gone.
  if (!state || (state->ended && state->running == 0))
    return;
  ++state->commands;
  state->Rewind();
  state->round = 0;
  state->started = state->paused = state->ended = false;
}

void Sequence::Complete()
{
  const auto state = m_state;  // a callback may destroy this object
  if (!IsActive())
    return;
  ++state->commands;
  state->paused = false;
  // Makes the present round the last one; with endless rounds, the huge time passed to Advance()
  // would never be used up.
  if (state->loops < 0)
    state->loops = state->round + 1;
  state->Advance(std::numeric_limits<double>::max());
}

void Sequence::Kill()
{
  // The copy keeps the state alive if releasing the callbacks destroys this handle.
  if (const auto state = m_state)
    state->End();
}

bool Sequence::IsActive() const
{
  return m_state && !m_state->ended && !m_state->IsOrphan();
}

bool Sequence::IsPlaying() const
{
  return IsActive() && !m_state->paused;
}

float Sequence::GetDuration() const
{
  return m_state ? m_state->duration : 0;
}

float Sequence::GetTime() const
{
  return m_state ? float(m_state->time) : 0;
}

}  // namespace engine
