#include "engine/scene/SequenceState.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace engine {

// Rounding error in seconds that is ignored. The sum of frame times differs a little from round numbers,
// which must not delay a call by a frame.
static constexpr double tolerance = 1e-5;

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

// Plays the sequence for this time. Callbacks can do anything to the sequence, such as end it, so the parts
// are freed only after the outermost Advance().
void Sequence::State::Advance(double seconds)
{
  ++running;
  ended |= !Log::Guard("A tween was stopped by an error", [&] { Run(seconds); });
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

// Returns false if the call has paused, restarted or ended the sequence, or destroyed its owner. The present
// step must then stop.
bool Sequence::State::Call(const std::function<void()>& call)
{
  if (!call)
    return true;
  const int before = commands;
  call();
  return commands == before && !IsOrphan();
}

// Plays the timeline forwards up to this time. Before each call, moves all motions to the time of the call,
// however long the frame was.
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

// Plays the timeline backwards to this time. Leaves out calls at the turning points, since the way forward
// makes them.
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

void Sequence::State::End()
{
  ++commands;
  ended = true;
  if (running == 0)
    Release();
}

// Frees the motions and calls. Moves them out of the members first, since they may hold the last handles of
// this sequence, which is then destroyed.
void Sequence::State::Release()
{
  const auto oldParts = std::move(parts);
  const auto oldStart = std::move(onStart), oldUpdate = std::move(onUpdate),
             oldComplete = std::move(onComplete);
}

}  // namespace engine
