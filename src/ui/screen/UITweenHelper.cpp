/*
 * Builds the timed sequences that show and hide panels, and the short effects for single objects:
 * flights along an arc and a scale pulse. The panel functions share one path: a null target goes
 * straight to the callback; otherwise a Transition is made, start values are written to the
 * target, and motions are inserted at times counted in seconds from the sequence's start. Resting
 * scale, position and alpha come from the target's RestingPose and are read before a start value
 * overwrites them. Flights and the pulse don't use RestingPose; they take the object's scale at
 * the time of the call as their reference.
 */
#include "ui/screen/UITweenHelper.h"

#include <cmath>
#include <memory>

#include "ui/screen/GameUtilUI.h"
#include "ui/screen/RestingPose.h"
#include "ui/screen/UIFadeComp.h"

namespace vessa {

using Callback = UITweenHelper::Callback;
using Way = RestingPose::Way;

// Callbacks default to an empty std::function, which throws when it is called, so the null-target
// paths go through this check.
static void Call(const Callback& callback)
{
  if (callback)
    callback();
}

namespace {
// One transition of a target: a sequence to which scaling, fades and slides are added.
class Transition {
public:
  // m_sequence is made by m_pose, so m_pose must stay declared before it: members are initialised
  // in the order of their declaration. The Transition itself lives only while motions are being
  // added; the sequence plays on after it is gone.
  Transition(SceneObject& target, Way way, Callback onComplete)
      : m_target(target),
        m_way(way),
        m_pose(target.GetOrAdd<RestingPose>()),
        m_sequence(m_pose.Begin(way, std::move(onComplete)))
  {
  }

  const RestingPose& GetPose() const { return m_pose; }
  Sequence& GetSequence() { return m_sequence; }

  // Sets the easing. Also makes the transition run in real time, so that pop-ups open and close even while
  // the game's time scale is 0.
  Transition& SetEase(Ease ease)
  {
    m_sequence.SetEase(ease).SetRealTime();
    return *this;
  }
  Transition& Scale(float at, Vec3 scale, float seconds)
  {
    m_sequence.Insert(at, ScaleTo(m_target, scale, seconds));
    return *this;
  }
  // Fades the target in from 0 to its alpha at rest, or out to 0. Does nothing if the target is null.
  template <class Target>
  Transition& Fade(float at, Target* target, float seconds)
  {
    // Lets callers pass an optional mask, or the result of Get<Group>(), without checking it
    // first.
    if (!target)
      return *this;
    // Read before the alpha is set to 0 below, so that this 0 can't be taken for the alpha at
    // rest.
    const float alpha = m_pose.GetAlpha(*target);
    if (m_way == Way::In)
      target->SetAlpha(0);
    m_sequence.Insert(at, FadeTo(*target, m_way == Way::In ? alpha : 0, seconds));
    return *this;
  }
  // Moves the target horizontally between two x positions in its parent's space.
  Transition& Slide(float from, float to)
  {
    // Only x changes; y and z are carried over from the present position. The target is put at
    // "from" at once, so it isn't seen at its old place before the first step of the motion.
    Vec3 position = m_target.GetLocalPosition();
    position.x = from;
    m_target.SetLocalPosition(position);
    position.x = to;
    m_sequence.Insert(0, MoveLocalTo(m_target, position, 0.3f));
    return *this;
  }

private:
  SceneObject& m_target;
  Way m_way;
  RestingPose& m_pose;
  Sequence m_sequence;
};
}  // namespace

void UITweenHelper::PopupOpen(SceneObject* target, Graphic* mask, float maskAlpha, Callback onComplete)
{
  if (!target)
    return Call(onComplete);
  // Has to come before Fade(), which asks the pose for the mask's alpha and then sets it to 0.
  if (mask)
    mask->SetAlpha(maskAlpha);
  Transition transition(*target, Way::In, std::move(onComplete));
  target->SetScale({0.7f, 0.7f, 0.7f});
  // The fades last 0.21 s and follow the easing of the sequence. The scaling lasts 0.25 s and
  // brings its own easing, so it is inserted directly instead of through Scale().
  transition.SetEase(Ease::OutCubic).Fade(0, target->Get<Group>(), 0.21f).Fade(0, mask, 0.21f);
  transition.GetSequence().Insert(0, ScaleTo(*target, Vec3(1, 1, 1), 0.25f).With(Ease::OutBack));
}

void UITweenHelper::PopupOpen(SceneObject* target, Callback onComplete)
{
  // Without a mask, the alpha of 0.6 has no effect.
  PopupOpen(target, nullptr, 0.6f, std::move(onComplete));
}

void UITweenHelper::PopupClose(SceneObject* target, Graphic* mask, Callback onComplete)
{
  if (!target)
    return Call(onComplete);
  Transition transition(*target, Way::Out, std::move(onComplete));
  // The fades start late but end together with the scaling: 0.08 + 0.17 = 0.25 s. The window
  // therefore begins to shrink while it is still fully visible.
  transition.SetEase(Ease::InCubic).Fade(0.08f, target->Get<Group>(), 0.17f).Fade(0.08f, mask, 0.17f);
  transition.GetSequence().Insert(0, ScaleTo(*target, Vec3(0.85f, 0.85f, 0.85f), 0.25f).With(Ease::InBack));
}

void UITweenHelper::PopupOpen2(SceneObject* target, Graphic* mask, Callback onComplete)
{
  if (!target)
    return Call(onComplete);
  target->SetActive(true);
  Transition transition(*target, Way::In, std::move(onComplete));
  // Copied before the start scale is set. With a resting scale of 1, the width and height go from
  // 0.5 to 1.1 in 0.3 s and settle at 1 after 0.5 s.
  const Vec3 rest = transition.GetPose().GetScale();
  target->SetScale({0.5f, 0.5f, 1});
  transition.SetEase(Ease::InOutSine)
      .Scale(0, rest + Vec3(0.1f, 0.1f), 0.3f)
      .Scale(0.3f, rest, 0.2f)
      .Fade(0, mask, 0.3f);
}

void UITweenHelper::PopupOpen2(SceneObject* target, Callback onComplete)
{
  PopupOpen2(target, nullptr, std::move(onComplete));
}

void UITweenHelper::PopupClose2(SceneObject* target, Graphic* mask, Callback onComplete)
{
  if (!target)
    return Call(onComplete);
  // Swells by 0.1 from the present scale, not the resting one, so a window that isn't at rest
  // doesn't jump. The second scaling starts when the first ends, at 0.2 s, and the mask's fade
  // ends with it: 0.08 + 0.42 = 0.2 + 0.3 = 0.5 s.
  Transition(*target, Way::Out, std::move(onComplete))
      .SetEase(Ease::InOutSine)
      .Scale(0, target->GetScale() + Vec3(0.1f, 0.1f), 0.2f)
      .Scale(0.2f, {0, 0, 1}, 0.3f)
      .Fade(0.08f, mask, 0.42f);
}

void UITweenHelper::PopupClose2(SceneObject* target, Callback onComplete)
{
  PopupClose2(target, nullptr, std::move(onComplete));
}

void UITweenHelper::PopupClose3(SceneObject* target, Graphic* mask, Group* group, Callback onComplete)
{
  if (!target)
    return Call(onComplete);
  // The group comes from the caller and needn't belong to the target. All three motions end at 0.3
  // s, the mask's after 0.08 + 0.22.
  Transition(*target, Way::Out, std::move(onComplete))
      .SetEase(Ease::InOutSine)
      .Fade(0, group, 0.3f)
      .Scale(0, {0.2f, 0.2f, 0.2f}, 0.3f)
      .Fade(0.08f, mask, 0.22f);
}

static void Fade(SceneObject* target, Way way, float seconds, Callback onComplete)
{
  if (!target)
    return Call(onComplete);
  // Adds a Group if there is none, so the fade has something to work on. The pop-up transitions
  // skip the fade of the target in that case.
  Group& group = target->GetOrAdd<Group>();
  // SetEase() isn't called, so unlike the pop-ups this transition doesn't ask for real time.
  Transition(*target, way, std::move(onComplete)).Fade(0, &group, seconds);
}

void UITweenHelper::CanvasAlphaOpen(SceneObject* target, Callback onComplete)
{
  Fade(target, Way::In, 0.3f, std::move(onComplete));
}

void UITweenHelper::CanvasAlphaClose(SceneObject* target, Callback onComplete)
{
  Fade(target, Way::Out, 0.3f, std::move(onComplete));
}

void UITweenHelper::DoFadeIn(SceneObject* target, Callback onComplete, float duration)
{
  Fade(target, Way::In, duration, std::move(onComplete));
}

void UITweenHelper::DoFadeOut(SceneObject* target, Callback onComplete, float duration)
{
  Fade(target, Way::Out, duration, std::move(onComplete));
}

// "from" and "to" are given in canvas widths. With a canvas 1000 units wide, 1 to 0 moves the
// target from x = 1000 to x = 0, and 0 to -1 moves it out to x = -1000. The width is read on each
// call, so a changed canvas size is taken into account.
static void Slide(SceneObject* target, Graphic* mask, Way way, float from, float to, Callback onComplete)
{
  if (!target)
    return Call(onComplete);
  const float width = GameUtil::GetUICanvasSize().x;
  Transition(*target, way, std::move(onComplete)).Slide(from * width, to * width).Fade(0, mask, 0.3f);
}

void UITweenHelper::ScreenRightToCenter(SceneObject* target, Graphic* mask, Callback onComplete)
{
  Slide(target, mask, Way::In, 1, 0, std::move(onComplete));
}

void UITweenHelper::ScreenCenterToRight(SceneObject* target, Graphic* mask, Callback onComplete)
{
  Slide(target, mask, Way::Out, 0, 1, std::move(onComplete));
}

void UITweenHelper::ScreenLeftToCenter(SceneObject* target, Callback onComplete)
{
  Slide(target, nullptr, Way::In, -1, 0, std::move(onComplete));
}

void UITweenHelper::ScreenCenterToLeft(SceneObject* target, Callback onComplete)
{
  Slide(target, nullptr, Way::Out, 0, -1, std::move(onComplete));
}

static Sequence MoveSheet(SceneObject* content, Graphic* mask, Way way, float seconds, Callback onComplete)
{
  if (!content) {
    // The callback has already run when the caller receives the empty sequence.
    Call(onComplete);
    return {};
  }
  Transition transition(*content, way, std::move(onComplete));
  const Vec2 up(transition.GetPose().GetPosition());
  // With a resting y of 0 and a height of 600, the lower position is y = -600. The height is read
  // only here, so the content needs its final size before the call.
  const Vec2 down = up - Vec2{0, content->GetRect().height};
  // Only the way in sets a start position. On the way out the sheet leaves from wherever it is
  // now.
  if (way == Way::In)
    content->SetPosition(down);
  transition.Fade(0, mask, seconds);
  return transition.GetSequence().Insert(
      0, MoveTo(*content, way == Way::In ? up : down, seconds).With(Ease::InOutQuad));
}

Sequence UITweenHelper::PopViewMoveUp(SceneObject* content, Graphic* mask, Callback onComplete, float during)
{
  return MoveSheet(content, mask, Way::In, during, std::move(onComplete));
}

Sequence UITweenHelper::PopViewMoveDown(SceneObject* content, Graphic* mask, Callback onComplete,
                                        float during)
{
  return MoveSheet(content, mask, Way::Out, during, std::move(onComplete));
}

namespace {

using GetPlace = Vec2 (*)(const SceneObject&);
using SetPlace = void (*)(SceneObject&, Vec2);

// This pair and the next let MoveAlongArc() work with anchored or local positions. One flight must
// use both functions of the same pair, as start and target have to be in the same coordinates.
Vec2 GetAnchored(const SceneObject& object)
{
  return object.GetPosition();
}

void SetAnchored(SceneObject& object, Vec2 position)
{
  object.SetPosition(position);
}

Vec2 GetLocal(const SceneObject& object)
{
  return Vec2(object.GetLocalPosition());
}

void SetLocal(SceneObject& object, Vec2 position)
{
  // The path is flat, so the object's depth is kept.
  object.SetLocalPosition({position, object.GetLocalPosition().z});
}

// Moves the object along a parabola whose vertex is the start, or in a straight line if the target is
// directly above or below.
Motion MoveAlongArc(SceneObject& object, Vec2 target, float seconds, GetPlace get, SetPlace set)
{
  // The object may be destroyed during the flight, so the lambdas hold a Ref and test it before
  // each use.
  const Ref<SceneObject> flying(&object);
  // Shared because both lambdas capture by copy. It is filled when the motion begins, not here, so
  // the path starts where the object is after the delay.
  const auto start = std::make_shared<Vec2>();
  return {.seconds = seconds,
          .begin = [=] { *start = flying ? get(*flying) : Vec2(); },
          .apply =
              [=](float share) {
                if (!flying)
                  return;
                const Vec2 way = target - *start;
                // For a way of (200, 100), half the share gives (100, 25), and a share of 1 gives
                // exactly the target. With less than one unit of horizontal distance there is no
                // arc to see, so the height grows evenly.
                const float rise = std::abs(way.x) < 1 ? share : share * share;
                set(*flying, *start + way * Vec2{share, rise});
              }};
}

// Enlarges the object from half its size, moves it along the path, and shrinks it a little on arrival.
Sequence Fly(SceneObject& object, float delay, float seconds, Motion path, Callback onFinish)
{
  // With no delay and a flight of 0.8 s, the object grows until 0.2 s, flies until 1.0 s and
  // shrinks until 1.1 s. It is left at 0.8 of its scale; nothing here restores it.
  const Vec3 scale = object.GetScale();
  object.SetScale(scale * 0.5f);
  return Sequence(&object)
      .Insert(0, ScaleTo(object, scale, 0.2f))
      .Insert(delay + 0.2f, std::move(path))
      .Insert(delay + 0.2f + seconds, ScaleTo(object, scale * 0.8f, 0.1f))
      .OnComplete(std::move(onFinish));
}

}  // namespace

void UITweenHelper::DoAnchorPathToTargetPos(SceneObject* object, Vec2 target, Ease ease, float delayMove,
                                            float moveTime, Callback onFinish)
{
  if (!object)
    return Call(onFinish);
  // moveTime goes both to the path and to Fly(), which uses it to place the shrinking on arrival.
  // The two must agree.
  Fly(*object, delayMove, moveTime,
      MoveAlongArc(*object, target, moveTime, GetAnchored, SetAnchored).With(ease), std::move(onFinish));
}

void UITweenHelper::DoAnchorPathToTargetPos(SceneObject* object, Vec2 target, Ease ease, Callback onFinish)
{
  DoAnchorPathToTargetPos(object, target, ease, 0, 0.8f, std::move(onFinish));
}

void UITweenHelper::DoAnchorPathToTargetPos2(SceneObject* object, Vec2 target, Vec2 size, Ease ease,
                                             float time, Callback onFinish)
{
  if (!object)
    return Call(onFinish);
  // The 0.2 s is the time Fly() spends on growing. With a time of 0.5, the size changes from 0.2
  // to 0.7 s, exactly during the flight, and the fade runs from 0.7 to 0.8 s along with the
  // shrinking.
  Fly(*object, 0, time, MoveAlongArc(*object, target, time, GetAnchored, SetAnchored).With(ease),
      std::move(onFinish))
      .Insert(0.2f, SizeTo(*object, size, time))
      .Insert(0.2f + time, FadeTo(object->GetOrAdd<Group>(), 0, 0.1f));
}

void UITweenHelper::DoLocalPathToTargetPos1(SceneObject* object, Vec2 target, Ease ease, Callback onFinish)
{
  if (!object)
    return Call(onFinish);
  Fly(*object, 0, 0.8f, MoveAlongArc(*object, target, 0.8f, GetLocal, SetLocal).With(ease),
      std::move(onFinish));
}

void UITweenHelper::DoLocalPathToTargetPos2(SceneObject* object, Vec2 target, Ease ease, Callback onFinish)
{
  if (!object)
    return Call(onFinish);
  // The fade starts on arrival, at 0.2 + 0.8 = 1 s, so this number must follow any change of the
  // flight time.
  Fly(*object, 0, 0.8f, MoveAlongArc(*object, target, 0.8f, GetLocal, SetLocal).With(ease),
      std::move(onFinish))
      .Insert(1, FadeTo(object->GetOrAdd<Group>(), 0, 0.1f));
}

void UITweenHelper::DoScaleEffect(SceneObject* object, float scale, Callback onFinish)
{
  if (!object)
    return Call(onFinish);
  // The pulse returns to the scale found here, so the object should be at its normal scale when
  // this is called. A factor of 1.2 on a scale of 1 gives 1.2 after 0.2 s and 1 again after 0.4 s.
  const Vec3 rest = object->GetScale();
  Sequence(object)
      .Append(ScaleTo(*object, rest * scale, 0.2f))
      .Append(ScaleTo(*object, rest, 0.2f))
      .OnComplete(std::move(onFinish));
}

}  // namespace vessa
