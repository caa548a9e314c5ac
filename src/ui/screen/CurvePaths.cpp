/*
 * Computes positions and directions on the paths between two objects. The end points, and with
 * them the control points, are read anew on each call, so nothing has to be updated when the
 * objects move. The Bézier paths pass their control points to the BezierLine functions, while the
 * spline builds a point list and interpolates within one section of it.
 */
#include "ui/screen/CurvePaths.h"

#include <algorithm>

#include "engine/base/Path.h"
#include "framework/tools/BezierLine.h"

namespace vessa {

using BezierLine::CalcBezierPoint;
using BezierLine::CalcBezierPoint_Derivative;

void BaseCurveUI::Init(SceneObject* start, SceneObject* end)
{
  m_rect_start = start;
  m_rect_end = end;
}

Vec3 CurveUI_Line::GetPoint(float t) const
{
  return Vec2(Lerp(GetStart(), GetEnd(), std::clamp(t, 0.0f, 1.0f)));
}

Vec3 CurveUI_Line::GetDir(float) const
{
  return GetEnd() - GetStart();
}

Vec2 CurveUI_Bezier::GetControl(float along, float aside) const
{
  const Vec2 start(GetStart()), way = Vec2(GetEnd()) - start;
  // The second vector is the way turned left by 90 degrees. From (0, 0) to (10, 0), ratios of 0.5
  // and 0.5 give (5, 5).
  return start + way * along + Vec2{-way.y, way.x} * aside;
}

Vec3 CurveUI_Bezier::GetPoint(float t) const
{
  const Vec2 start(GetStart()), end(GetEnd()), first = GetControl(m_ctrl_0_posRatio, m_ctrl_0_upRatio);
  if (m_curType == CurveUI_BezierType::Normal)
    return CalcBezierPoint(start, first, end, t);
  return CalcBezierPoint(start, first, GetControl(m_ctrl_1_posRatio, m_ctrl_1_upRatio), end, t);
}

Vec3 CurveUI_Bezier::GetDir(float t) const
{
  const Vec2 start(GetStart()), end(GetEnd()), first = GetControl(m_ctrl_0_posRatio, m_ctrl_0_upRatio);
  if (m_curType == CurveUI_BezierType::Normal)
    return CalcBezierPoint_Derivative(start, first, end, t);
  return CalcBezierPoint_Derivative(start, first, GetControl(m_ctrl_1_posRatio, m_ctrl_1_upRatio), end, t);
}

Vec3 CurveUI_Bezier_Up::GetPoint(float t) const
{
  return CalcBezierPoint(GetStart(), GetControl(), GetEnd(), t);
}

Vec3 CurveUI_Bezier_Up::GetDir(float t) const
{
  return Vec2(CalcBezierPoint_Derivative(GetStart(), GetControl(), GetEnd(), t));
}

// Returns all points of the curve, with one more control point before the start and one behind the end. On a
// closed curve these two continue the loop.
std::vector<Vec3> CurveUI_Spline::GetControls() const
{
  // The first entry is a placeholder that is filled in below, once its neighbours are known.
  std::vector<Vec3> points{{}, GetStart()};
  for (const Ref<SceneObject>& point : m_pathPoints) {
    if (point)
      points.push_back(point->GetWorldPosition());
  }
  points.push_back(GetEnd());
  const std::size_t last = points.size() - 1;
  const bool isClosed = (points[1] - points[last]).Length() < 1e-5f;
  // On an open curve the neighbour is mirrored at the end point: a start at 0 and a next point at
  // 10 give -10.
  points.front() = isClosed ? points[last - 1] : points[1] * 2 - points[2];
  points.push_back(isClosed ? points[2] : points[last] * 2 - points[last - 1]);
  return points;
}

Vec3 CurveUI_Spline::GetPoint(float t) const
{
  const std::vector<Vec3> points = GetControls();
  if (t < 0)
    return points.front();
  // Each section needs four points in a row. With one path point there are 5 points and 2
  // sections, so t = 0.75 lies in section 1 at u = 0.5.
  const int sections = int(points.size()) - 3;
  // The limit matters at t = 1, which would otherwise select a section behind the last one; it
  // becomes the last section with u = 1.
  const int i = std::min(int(float(sections) * t), sections - 1);
  const float u = float(sections) * t - float(i);
  return CatmullRom(points[i], points[i + 1], points[i + 2], points[i + 3], u);
}

Vec3 CurveUI_Spline::GetDir(float t) const
{
  constexpr float step = 0.01f;
  // Close to the start the difference is taken forwards, so that no point before the start is
  // needed.
  return t > step ? GetPoint(t) - GetPoint(t - step) : GetPoint(t + step) - GetPoint(t);
}

}  // namespace vessa
