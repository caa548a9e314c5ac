#include "engine/Sequence.h"

#include <algorithm>
#include <limits>
#include <vector>

#include "engine/Application.h"
#include "engine/Clock.h"
#include "engine/Counted.h"
#include "engine/Frame.h"
#include "engine/Log.h"

namespace engine {

// Sums of frames miss round figures by a little; nobody should wait another frame for that.
static constexpr double tolerance = 1e-5;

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
  void JumpTo(double to);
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

void Sequence::State::Insert(float at, float seconds, Motion motion, std::function<void()> call)
{
  auto part = std::make_unique<Part>();
  part->at = lastAt = at;
  part->motion = std::move(motion);
  part->call = std::move(call);
  const auto place = std::ranges::upper_bound(parts, at, {}, [](auto& p) { return p->at; });
  parts.insert(place, std::move(part));
  duration = std::max(duration, at + seconds);
}

// Calls can do anything to the sequence, so what they use is freed only after the outermost step.
void Sequence::State::Advance(double seconds)
{
  ++running;
  ended |= !Log::Guard("A tween has ended early", [&] { Run(seconds); });
  if (--running == 0 && ended)
    Release();
}

void Sequence::State::Run(double seconds)
{
  if (!std::exchange(started, true) && !Call(onStart))
    return;
  for (;;) {
    const double rest = IsBackward() ? time : duration - time;
    const bool roundEnds = seconds + tolerance >= rest;
    const double step = roundEnds ? rest : seconds;
    if (!(IsBackward() ? Backward(time - step) : Forward(time + step)))
      return;
    if (!roundEnds)
      break;
    if (loops >= 0 && round + 1 >= loops)
      return Finish();
    ++round;
    if (!yoyo)
      Rewind();
    if (duration <= 0 && loops < 0)
      break;
    seconds = std::max(0.0, seconds - rest);
  }
  Call(onUpdate);
}

void Sequence::State::Finish()
{
  if (!Call(onUpdate))
    return;
  ended = true;
  Call(onComplete);
}

// False: the call has paused, ended or moved the sequence, and the present step is void.
bool Sequence::State::Call(const std::function<void()>& call)
{
  if (!call)
    return true;
  const int before = commands;
  call();
  return commands == before && !IsOrphan();
}

// Each call finds the motions as they are at its own time, however long the frame was.
bool Sequence::State::Forward(double to)
{
  for (std::size_t i = 0; i < parts.size() && parts[i]->at <= to + tolerance; ++i) {
    Part& part = *parts[i];
    if (!part.call || std::exchange(part.passed, true))
      continue;
    time = std::clamp<double>(part.at, time, to);
    ShowForward(time, i);
    if (!Call(part.call))
      return false;
  }
  time = to;
  ShowForward(to, parts.size());
  return true;
}

// On the way back, calls at the turning points are left out: the way forth makes them.
bool Sequence::State::Backward(double to)
{
  for (std::size_t i = parts.size(); i-- > 0 && i < parts.size();) {
    Part& part = *parts[i];
    if (!part.call || part.at < to || !std::exchange(part.passed, false))
      continue;
    if (part.at <= 0 || part.at >= duration)
      continue;
    time = part.at;
    ShowBackward(time);
    if (!Call(part.call))
      return false;
  }
  time = to;
  ShowBackward(to);
  return true;
}

void Sequence::State::Show(Part& part, double at)
{
  const Motion& motion = part.motion;
  const float share = motion.seconds > 0 ? float(std::clamp((at - part.at) / motion.seconds, 0.0, 1.0))
                                         : float(at >= part.at);
  if (part.shown < 0 && motion.begin)
    motion.begin();
  if (std::exchange(part.shown, share) != share)
    motion.apply(motion.curve ? motion.curve->At(share * motion.curve->GetLength())
                              : Apply(motion.ease.value_or(ease), share));
}

void Sequence::State::ShowForward(double at, std::size_t end)
{
  for (std::size_t i = 0; i < end && i < parts.size() && parts[i]->at <= at + tolerance; ++i) {
    if (parts[i]->motion.apply)
      Show(*parts[i], std::max<double>(at, parts[i]->at));
  }
}

void Sequence::State::ShowBackward(double at)
{
  for (std::size_t i = parts.size(); i-- > 0 && i < parts.size();) {
    if (parts[i]->shown >= 0)
      Show(*parts[i], at);
  }
}

void Sequence::State::Rewind()
{
  ShowBackward(-1);
  for (const auto& part : parts)
    part->passed = false;
  time = 0;
}

void Sequence::State::JumpTo(double to)
{
  if (to < time)
    ShowBackward(to);
  else
    ShowForward(to, parts.size());
  for (const auto& part : parts)
    part->passed = part->at < to;
  time = to;
}

void Sequence::State::End()
{
  ++commands;
  ended = true;
  if (running == 0)
    Release();
}

// What the calls hold may be the last to hold this sequence's own handles.
void Sequence::State::Release()
{
  const auto oldParts = std::move(parts);
  const auto oldStart = std::move(onStart), oldUpdate = std::move(onUpdate),
             oldComplete = std::move(onComplete);
}

struct SequenceRunner {
  std::vector<std::shared_ptr<Sequence::State>> sequences;

  void Add(std::shared_ptr<Sequence::State> state) { sequences.push_back(std::move(state)); }

  // By index, and only the present ones: calls start others.
  template <class Function>
  void ForAll(Function function)
  {
    for (std::size_t i = 0, count = sequences.size(); i < count; ++i) {
      const auto state = sequences[i];
      if (!state->ended && state->IsOrphan())
        state->End();
      if (!state->ended && !state->paused)
        function(*state);
    }
  }

  static void Step(Sequence::State& state)
  {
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
  m_state->owned = owner != nullptr;
  runner->Add(m_state);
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
  const float seconds = motion.seconds;
  if (IsActive())
    m_state->Insert(at, seconds, std::move(motion), nullptr);
  return *this;
}

Sequence& Sequence::AppendInterval(float seconds)
{
  if (IsActive()) {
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
  if (!state || (state->ended && state->running == 0))
    return;
  ++state->commands;
  state->Rewind();
  state->round = 0;
  state->started = state->paused = state->ended = false;
}

void Sequence::GoTo(float time)
{
  const auto state = m_state;
  if (!IsActive())
    return;
  ++state->commands;
  state->JumpTo(std::clamp(time, 0.0f, state->duration));
}

void Sequence::Complete()
{
  const auto state = m_state;  // a call may destroy this handle
  if (!IsActive())
    return;
  ++state->commands;
  state->paused = false;
  if (state->loops < 0)
    state->loops = state->round + 1;
  state->Advance(std::numeric_limits<double>::max());
}

void Sequence::Kill()
{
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
