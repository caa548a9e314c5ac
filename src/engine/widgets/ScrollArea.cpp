/*
 * Moves content within a viewport by drag, glide, wheel or animation, with Change() as the switch
 * between them. A drag runs through OnBeginDrag(), OnDrag() and OnEndDrag(), the last of which
 * passes the finger's measured speed to a glide. OnLateFrame() advances glide and wheel by one
 * frame and raises onMoved if the position has changed. The limits come from GetRanges(), which
 * calculates them anew for each query, so content and viewport may change size at any time.
 */
#include "engine/widgets/ScrollArea.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/scene/Canvas.h"
#include "engine/widgets/Glider.h"

namespace engine {

// Canvas units per second. A tap on content that moves faster only stops the content and clicks nothing.
static constexpr float clickableSpeed = 60;
static constexpr float wheelSpeed = 15;
// Last seconds of a drag over which the finger's speed is measured.
static constexpr double measuredTime = 0.1;

namespace {

// Stretched() slows down content that is dragged beyond its edge, so that it never gets further than the
// viewport's size. Unstretched() is the inverse function.
constexpr float stretch = 0.55f;

// With a size of 1000, content dragged 100 beyond the edge is shown 100 * 0.55 * 1000 / 1055,
// about 52, beyond it.
float Stretched(float beyond, float size)
{
  return beyond * stretch * size / (size + std::abs(beyond) * stretch);
}

float Unstretched(float seen, float size)
{
  // The lower bound of 1 percent keeps the divisor positive for content that lies a whole viewport
  // or more beyond its edge.
  const float free = std::max(size - std::abs(seen), size * 0.01f);
  return seen * size / (stretch * free);
}

Vec2 ForEachAxis(Vec2 first, Vec2 second, float (*function)(float, float))
{
  return {function(first.x, second.x), function(first.y, second.y)};
}

// Returns the rectangle of an object in the coordinates of "space".
Rect RectIn(const SceneObject& space, const SceneObject& object)
{
  if (&space == &object)
    return object.GetRect();
  const auto corners = object.GetWorldCorners();
  const Matrix toSpace = space.GetToWorld().Inverse();
  return Rect::Between(Vec2(toSpace * corners[0]), Vec2(toSpace * corners[2]));
}

}  // namespace

// Finds how far the content would have to move until its edges meet those of the viewport. With a
// viewport from 0 to 100 and content from 0 to 300 at position 0, low is -200 and high is 0.
// Content from 0 to 40 with pivot 0.5 leaves 60 spare, so both limits are 30 and it rests in the
// middle. A disabled axis has its present position as both limits.
std::array<ScrollArea::Range, 2> ScrollArea::GetRanges() const
{
  const Vec2 position = GetContentPosition();
  std::array<Range, 2> ranges{{{position.x, position.x}, {position.y, position.y}}};
  const Place& place = m_content->GetPlace();
  const Rect rect = m_content->GetRect();
  const Vec2 local(m_content->GetLocalPosition()), scale(place.scale);
  const Vec2 min = local + rect.Min() * scale, max = local + rect.Max() * scale;
  const Rect view = RectIn(*m_content->GetParent(), GetViewport());
  const auto set = [](Range& range, float position, float min, float max, float viewMin, float viewMax,
                      float pivot) {
    // Free space around small content; the pivot decides how much of it lies on each side.
    const float spare = std::max(0.0f, (viewMax - viewMin) - (max - min));
    range.low = position + viewMax - max - spare * (1 - pivot);
    range.high = std::max(range.low, position + viewMin - min + spare * pivot);
  };
  if (m_horizontal)
    set(ranges[0], position.x, min.x, max.x, view.Min().x, view.Max().x, place.pivot.x);
  if (m_vertical)
    set(ranges[1], position.y, min.y, max.y, view.Min().y, view.Max().y, place.pivot.y);
  return ranges;
}

bool ScrollArea::CanMove() const
{
  const auto ranges = GetRanges();
  return ranges[0].high - ranges[0].low > 0.5f || ranges[1].high - ranges[1].low > 0.5f;
}

Vec2 ScrollArea::GetOvershoot(Vec2 movement) const
{
  const auto ranges = GetRanges();
  const Vec2 position = GetContentPosition() + movement;
  return {ranges[0].Overshoot(position.x), ranges[1].Overshoot(position.y)};
}

Vec2 ScrollArea::ToLocal(Vec2 screenPoint) const
{
  const Canvas* const canvas = GetObject().GetAbove<Canvas>();
  return canvas ? canvas->ScreenToLocal(screenPoint, GetViewport()) : screenPoint;
}

void ScrollArea::SetContentPosition(Vec2 position)
{
  const Vec2 now = GetContentPosition();
  m_content->SetPosition({m_horizontal ? position.x : now.x, m_vertical ? position.y : now.y});
}

// High counts as 0 and low as 1: between -200 and 0, position -50 gives 0.25. Without room to
// move, the result is the left and the upper end.
Vec2 ScrollArea::GetNormalizedPosition() const
{
  const auto ranges = GetRanges();
  const auto share = [](const Range& range, float position, float atRest) {
    const float length = range.high - range.low;
    return length > 0 ? (range.high - position) / length : atRest;
  };
  const Vec2 position = GetContentPosition();
  return {share(ranges[0], position.x, 0), share(ranges[1], position.y, 1)};
}

Vec2 ScrollArea::GetPositionAt(Vec2 normalized) const
{
  const auto ranges = GetRanges();
  return {Lerp(ranges[0].high, ranges[0].low, normalized.x),
          Lerp(ranges[1].high, ranges[1].low, normalized.y)};
}

void ScrollArea::Change(Mover next, Vec2 velocity)
{
  // m_mover changes before OnMoverEnded() is called, so that an override sees the next mover.
  const Mover last = std::exchange(m_mover, next);
  m_velocity = velocity;
  m_wheelRest = {};
  std::exchange(m_animation, {}).Kill();
  if (last == Mover::None)
    return;
  m_lastFrame = Clock::FrameNumber();
  OnMoverEnded(last);
}

bool ScrollArea::HasMover() const
{
  return m_mover != Mover::None || m_lastFrame == Clock::FrameNumber();
}

void ScrollArea::AnimateTo(Vec2 position, float seconds, Ease ease, std::function<void()> done)
{
  // Change() has to come first, as it kills and empties m_animation. On completion it runs before
  // "done", so that "done" can start another animation without having it ended.
  Change(Mover::Animation);
  m_animation = Tween();
  m_animation.Append(MoveTo(*m_content, position, seconds).With(ease)).OnComplete([this, done] {
    Change(Mover::None);
    if (done)
      done();
  });
}

void ScrollArea::FinishAnimation()
{
  // Uses a copy, because the completion callback empties m_animation through Change().
  Sequence(m_animation).Complete();
}

void ScrollArea::StopMovement()
{
  if (m_mover != Mover::Finger)
    Change(Mover::None);
}

// Stops the content, except for an animation, which continues while the area is inactive.
void ScrollArea::OnDisabled()
{
  if (m_mover != Mover::Animation)
    Change(Mover::None);
}

void ScrollArea::OnPossibleDrag(PointerEvent& event)
{
  // The speed must be read before Change() resets it.
  if (m_velocity.Length() > clickableSpeed)
    event.clicks = false;
  if (m_mover == Mover::Glide || m_mover == Mover::Wheel)
    Change(Mover::None);
}

// Ignores a second finger while the first one is down. The first finger can have been lifted without a call
// of OnEndDrag(), if the element that passed the drag on was destroyed.
void ScrollArea::OnBeginDrag(PointerEvent& event)
{
  if (IsDragged() && event.touchId != m_touchId && Input::FindTouch(m_touchId))
    return;
  Change(Mover::Finger);
  m_touchId = event.touchId;
  m_dragStart = ToLocal(event.position);
  m_follows = false;
  m_noteCount = 0;
  // This first note, dated one frame back, holds the place before the latest movement.
  // MeasureVelocity() needs at least one note.
  NotePointer(Clock::RealTime() - Clock::RealFrameTime(), ToLocal(event.position - event.delta));
}

void ScrollArea::OnDrag(PointerEvent& event)
{
  if (!IsDragged() || event.touchId != m_touchId)
    return;
  const Vec2 pointer = ToLocal(event.position), size = GetViewport().GetRect().Size();
  NotePointer(Clock::RealTime(), pointer);
  const Vec2 present = GetContentPosition();
  // The start position is set at the first movement, as content beyond an edge can move back until
  // then. Later calls add whatever other code has moved the content by since the last one.
  if (std::exchange(m_follows, true)) {
    m_contentAtStart += present - m_contentUnderFinger;
  } else {
    const Vec2 beyond = GetOvershoot();
    // Undoes the stretching, so that content caught beyond an edge doesn't jump when the finger
    // moves.
    m_contentAtStart = present - beyond + ForEachAxis(beyond, size, Unstretched);
  }
  const Vec2 position = m_contentAtStart + pointer - m_dragStart;
  const Vec2 beyond = GetOvershoot(position - present);
  SetContentPosition(position - beyond + (m_elastic ? ForEachAxis(beyond, size, Stretched) : Vec2()));
  m_contentUnderFinger = GetContentPosition();
}

void ScrollArea::OnEndDrag(PointerEvent& event)
{
  // Even a speed of 0 starts a glide, which brings content back from beyond an edge.
  if (IsDragged() && event.touchId == m_touchId)
    Change(Mover::Glide, m_follows && m_inertia && !event.cancelled ? MeasureVelocity() : Vec2());
}

void ScrollArea::NotePointer(double time, Vec2 position)
{
  if (m_noteCount == int(m_notes.size())) {
    std::shift_left(m_notes.begin(), m_notes.end(), 1);
    --m_noteCount;
  }
  m_notes[m_noteCount++] = {time, position};
}

// Returns the finger's speed over the last moments of the drag. A finger is lifted one frame after its last
// movement; any time beyond that counts as rest.
Vec2 ScrollArea::MeasureVelocity() const
{
  const Note& last = m_notes[m_noteCount - 1];
  const double end = std::max(last.time, Clock::RealTime() - Clock::RealFrameTime());
  const double start = std::max(m_notes[0].time, end - measuredTime);
  // The finger has rested for the whole measured time, or there is just one note.
  if (start >= last.time)
    return {};
  int next = 1;
  // Ends at the last note at the latest, as that is later than start. For notes at 0, 0.06, 0.14
  // and 0.2 s with positions 0, 6, 20 and 30, start is 0.1, halfway between the second and third
  // note. The position there is 13, so the speed is (30 - 13) / 0.1 = 170.
  while (m_notes[next].time <= start)
    ++next;
  const Note &from = m_notes[next - 1], &to = m_notes[next];
  const Vec2 position = Lerp(from.position, to.position, (start - from.time) / (to.time - from.time));
  const Vec2 velocity = (last.position - position) / float(end - start);
  return {m_horizontal ? velocity.x : 0, m_vertical ? velocity.y : 0};
}

void ScrollArea::OnWheel(Vec2 notches)
{
  if (IsDragged() || !IsActive())
    return;
  // Change() would clear m_wheelRest, so it is skipped while the wheel is the mover, and quick
  // notches add up.
  if (m_mover != Mover::Wheel)
    Change(Mover::Wheel);
  const bool isSideways = m_horizontal && !m_vertical;
  m_wheelRest +=
      Vec2(isSideways ? notches.y - notches.x : -notches.x, isSideways ? 0 : -notches.y) * m_wheelStep;
}

bool ScrollArea::Glide(float seconds)
{
  const auto ranges = GetRanges();
  Vec2 position = GetContentPosition();
  const auto glide = [&](const Range& range, float& position, float& speed, float& wheelRest) {
    if (wheelRest != 0) {
      const float step =
          std::abs(wheelRest) < 1 ? wheelRest : wheelRest * (1 - std::exp(-wheelSpeed * seconds));
      // The wheel doesn't move content beyond an edge: if the step is cut off there, the remaining
      // distance is dropped. A rest below 1 unit is covered in one step, so that the movement
      // ends.
      const float goal = std::clamp(position + step, range.low, range.high);
      wheelRest = goal == position + step ? wheelRest - step : 0;
      position = goal;
    }
    Glider glider{range.low,
                  range.high,
                  std::log(std::clamp(m_deceleration, 1e-4f, 0.999f)),
                  m_elastic ? 2 / std::max(m_elasticity, 0.01f) : 0,
                  position,
                  speed};
    glider.Step(seconds);
    position = glider.position;
    speed = glider.speed;
    return speed != 0 || wheelRest != 0 || range.Overshoot(position) != 0;
  };
  // Both results are stored first, because || would skip the second axis if the first one goes on.
  const bool goesOnAcross = glide(ranges[0], position.x, m_velocity.x, m_wheelRest.x);
  const bool goesOnAlong = glide(ranges[1], position.y, m_velocity.y, m_wheelRest.y);
  SetContentPosition(position);
  return goesOnAcross || goesOnAlong;
}

// Content beyond an edge also moves back while a finger rests on it at the start of a drag.
void ScrollArea::OnLateFrame()
{
  if (IsDragged() && m_follows) {
    m_velocity = MeasureVelocity();
  } else if (!IsAnimated()) {
    // Also runs without a mover, so that content outside its limits, for example after a change of
    // size, starts a glide. Glide is then set directly, as Change() would reset the speed just
    // calculated.
    const bool goesOn = Glide(Clock::RealFrameTime());
    if (m_mover == Mover::None && goesOn)
      m_mover = Mover::Glide;
    else if (!IsDragged() && !goesOn)
      StopMovement();
  }
  const Vec2 position = GetContentPosition();
  if (std::exchange(m_lastPosition, position) != position)
    onMoved.Raise(GetNormalizedPosition());
}

}  // namespace engine
