#pragma once

#include <vector>

#include "engine/scene/Sequence.h"
#include "framework/Engine.h"

// Bezier curves with up to two control points, and animations along them. Point is Vec2 or Vec3; t goes from
// 0 (start) to 1 (end).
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

// Returns sampleCount points of the curve, without its start. The control point lies halfway between start
// and target, moved by the offsets.
std::vector<Vec3> SamplePath(Vec3 init, Vec3 target, int sampleCount, float xOffset, float yOffset);

// Places an object at "init" and moves it along the curve to "target", in world coordinates. With a speed,
// the duration is that of the straight line. The animation ends when the object is destroyed.
Sequence DoBezierMoveByTime(SceneObject& object, int sampleCount, float duration, Vec3 init, Vec3 target,
                            float xOffset, float yOffset);
Sequence DoBezierMoveBySpeed(SceneObject& object, int sampleCount, float speed, Vec3 init, Vec3 target,
                             float xOffset, float yOffset);
// Move an object along a flat curve, with z = 0.
Sequence DoBezierMoveByTimeUI(SceneObject& object, int sampleCount, float duration, Vec2 init, Vec2 target,
                              float xOffset, float yOffset);
Sequence DoBezierMoveBySpeedUI(SceneObject& object, int sampleCount, float speed, Vec2 init, Vec2 target,
                               float xOffset, float yOffset);

}  // namespace vessa::BezierLine
