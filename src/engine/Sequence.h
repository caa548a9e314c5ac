#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/Curve.h"
#include "engine/Ease.h"
#include "engine/Ref.h"

namespace engine {

class Graphic;
class Group;
class Image;
class LayoutItem;
class SceneObject;
class ScrollArea;

// A timed change of something. It reads where it starts from when its turn comes.
struct Motion {
  float seconds = 0;
  std::function<void()> begin;       // may be empty
  std::function<void(float)> apply;  // the eased share of the way
  Ease ease = Ease::OutQuad;
  std::shared_ptr<const Curve> curve;  // instead of the ease

  Motion With(Ease other) &&;
  Motion With(Curve other) &&;
};

Motion MoveTo(SceneObject& object, Vec2 position, float seconds);       // from its anchors, as Place has it
Motion MoveLocalTo(SceneObject& object, Vec3 position, float seconds);  // from its parent's pivot
Motion MoveWorldTo(SceneObject& object, Vec3 position, float seconds);
enum class PathKind : std::int32_t {
  Linear,
  CatmullRom,
  Bezier
};  // a Bézier path lists two handles and a point, again and again
Motion MoveWorldAlong(SceneObject& object, std::vector<Vec3> points, PathKind kind, float seconds);
Motion ScaleTo(SceneObject& object, Vec3 scale, float seconds);
Motion ScaleTo(SceneObject& object, float scale, float seconds);
Motion SizeTo(SceneObject& object, Vec2 size, float seconds);
Motion RotateTo(SceneObject& object, Vec3 degrees, float seconds);
Motion ColorTo(Graphic& graphic, Color color, float seconds);
Motion FadeTo(Graphic& graphic, float alpha, float seconds);
Motion FadeTo(Group& group, float alpha, float seconds);
Motion FillTo(Image& image, float fill, float seconds);
Motion ScrollTo(ScrollArea& area, Vec2 normalizedPosition, float seconds);
Motion PreferredSizeTo(LayoutItem& item, Vec2 size, float seconds);
Motion NumberTo(float from, float to, float seconds, std::function<void(float)> set);

// Motions and calls on one line of time. It starts by itself in the frame in which it was made, belongs to
// whoever made it (Component::Tween), and dies with it. All copies mean the same one; a default-made one is
// ended.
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

  Sequence& SetEase(Ease ease);                      // for each of its motions
  Sequence& SetLoops(int count, bool yoyo = false);  // -1: for ever
  Sequence& SetRealTime(bool realTime = true);       // goes on at time scale 0
  Sequence& SetTimeScale(float scale);
  Sequence& OnStart(std::function<void()> call);
  Sequence& OnUpdate(std::function<void()> call);
  Sequence& OnComplete(std::function<void()> call);

  void Pause();
  void Play();
  void Restart();
  void GoTo(float time);
  void Complete();  // to its end at once, with every call that is still due
  void Kill();      // ends it where it is, without any call

  bool IsActive() const;  // neither completed nor killed
  bool IsPlaying() const;
  float GetDuration() const;
  float GetTime() const;

private:
  friend struct SequenceRunner;
  struct State;
  std::shared_ptr<State> m_state;
};

}  // namespace engine
