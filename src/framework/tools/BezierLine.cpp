/*
 * Samples a quadratic curve into points and lets an object travel along them in straight pieces.
 * The variants with a speed first work out a duration, and the flat ones pass their points on, so
 * all of them end in DoBezierMoveByTime().
 */
#include "framework/tools/BezierLine.h"

#include "engine/base/Path.h"
#include "engine/scene/SceneObject.h"

namespace vessa {

std::vector<Vec3> BezierLine::SamplePath(Vec3 init, Vec3 target, int sampleCount, float xOffset,
                                         float yOffset)
{
  const Vec3 control((init.x + target.x) / 2 + xOffset, (init.y + target.y) / 2 + yOffset);
  std::vector<Vec3> path;
  // Starts at 1 because the object already stands at the start. With 4 samples, t is 0.25, 0.5,
  // 0.75 and 1, so the last point is the target.
  for (int k = 1; k <= sampleCount; ++k)
    path.push_back(CalcBezierPoint(init, control, target, float(k) / sampleCount));
  return path;
}

Sequence BezierLine::DoBezierMoveByTime(SceneObject& object, int sampleCount, float duration, Vec3 init,
                                        Vec3 target, float xOffset, float yOffset)
{
  object.SetWorldPosition(init);
  Sequence flight(&object);
  flight.Append(MoveWorldAlong(object, SamplePath(init, target, sampleCount, xOffset, yOffset),
                               PathKind::Linear, duration));
  return flight;
}

Sequence BezierLine::DoBezierMoveBySpeed(SceneObject& object, int sampleCount, float speed, Vec3 init,
                                         Vec3 target, float xOffset, float yOffset)
{
  // A speed of 0 or less gives duration 0 instead of a division by zero. A distance of 300 at
  // speed 150 takes 2 seconds; a bent path is longer, so the object then moves faster than the
  // given speed.
  const float duration = speed > 0 ? (target - init).Length() / speed : 0;
  return DoBezierMoveByTime(object, sampleCount, duration, init, target, xOffset, yOffset);
}

Sequence BezierLine::DoBezierMoveByTimeUI(SceneObject& object, int sampleCount, float duration, Vec2 init,
                                          Vec2 target, float xOffset, float yOffset)
{
  return DoBezierMoveByTime(object, sampleCount, duration, init, target, xOffset, yOffset);
}

Sequence BezierLine::DoBezierMoveBySpeedUI(SceneObject& object, int sampleCount, float speed, Vec2 init,
                                           Vec2 target, float xOffset, float yOffset)
{
  return DoBezierMoveBySpeed(object, sampleCount, speed, init, target, xOffset, yOffset);
}

}  // namespace vessa
