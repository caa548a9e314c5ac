#pragma once

#include <vector>

#include "engine/scene/Sequence.h"
#include "framework/Engine.h"

// Curves bent by one or two control points, and flights along them. A point is a Vec2 or a Vec3; t goes from
// 0 to 1.
namespace vessa::BezierLine {

template <class Point>
Point CalcBezierPoint(Point p0, Point p1, float t)
{
  return p0 * (1 - t) + p1 * t;
}
template <class Point>
Point CalcBezierPoint(Point p0, Point p1, Point p2, float t)
{
  return CalcBezierPoint(CalcBezierPoint(p0, p1, t), CalcBezierPoint(p1, p2, t), t);
}
template <class Point>
Point CalcBezierPoint(Point p0, Point p1, Point p2, Point p3, float t)
{
  return CalcBezierPoint(CalcBezierPoint(p0, p1, p2, t), CalcBezierPoint(p1, p2, p3, t), t);
}

template <class Point>
Point CalcBezierPoint_Derivative(Point p0, Point p1, float)
{
  return p1 - p0;
}
template <class Point>
Point CalcBezierPoint_Derivative(Point p0, Point p1, Point p2, float t)
{
  return CalcBezierPoint(p1 - p0, p2 - p1, t) * 2;
}
template <class Point>
Point CalcBezierPoint_Derivative(Point p0, Point p1, Point p2, Point p3, float t)
{
  return CalcBezierPoint(p1 - p0, p2 - p1, p3 - p2, t) * 3;
}

// The curve's points after the start. Its control point lies halfway, moved by the offsets.
std::vector<Vec3> SamplePath(Vec3 init, Vec3 target, int sampleCount, float xOffset, float yOffset);

// Places an object at the start and moves it through the world along the sampled curve; the speed is that of
// the straight way. The object owns the flight.
Sequence DoBezierMoveByTime(SceneObject& object, int sampleCount, float duration, Vec3 init, Vec3 target,
                            float xOffset, float yOffset);
Sequence DoBezierMoveBySpeed(SceneObject& object, int sampleCount, float speed, Vec3 init, Vec3 target,
                             float xOffset, float yOffset);
// The same at z = 0.
Sequence DoBezierMoveByTimeUI(SceneObject& object, int sampleCount, float duration, Vec2 init, Vec2 target,
                              float xOffset, float yOffset);
Sequence DoBezierMoveBySpeedUI(SceneObject& object, int sampleCount, float speed, Vec2 init, Vec2 target,
                               float xOffset, float yOffset);

}  // namespace vessa::BezierLine
