#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

// Paths on which things fly from one object to another. GetPoint() returns the position for t from 0 (start)
// to 1 (end). The path follows the two objects when they move. All points are world positions.
namespace vessa {

// Base class of all paths.
class BaseCurveUI : public Component {
public:
  void Init(SceneObject* start, SceneObject* end);
  virtual Vec3 GetPoint(float t) const = 0;
  // Returns the direction of the movement. The vector is longer where the movement is faster.
  virtual Vec3 GetDir(float t) const = 0;

protected:
  Vec3 GetStart() const { return m_rect_start ? m_rect_start->GetWorldPosition() : Vec3(); }
  Vec3 GetEnd() const { return m_rect_end ? m_rect_end->GetWorldPosition() : Vec3(); }

private:
  Maybe<SceneObject> m_rect_start, m_rect_end;

  REFLECT_FIELDS(BaseCurveUI, m_rect_start, m_rect_end)
};

// Path along a straight line.
class CurveUI_Line : public BaseCurveUI {
public:
  Vec3 GetPoint(float t) const override;
  Vec3 GetDir(float t) const override;

  REFLECT_FIELDS_FROM(CurveUI_Line, BaseCurveUI)
};

// Normal has one control point, Three has two
enum class CurveUI_BezierType : std::int32_t { Normal, Three };
REFLECT_ENUM(CurveUI_BezierType, Normal, Three)

// Bézier curve. posRatio is the place of a control point along the straight line from start to end, upRatio
// its distance to the left of that line. Both are shares of the line's length.
class CurveUI_Bezier : public BaseCurveUI {
public:
  Vec3 GetPoint(float t) const override;
  Vec3 GetDir(float t) const override;

private:
  Vec2 GetControl(float along, float aside) const;

  CurveUI_BezierType m_curType{};
  float m_ctrl_0_posRatio = 0.5f, m_ctrl_0_upRatio = 0.5f;
  float m_ctrl_1_posRatio = 0.5f, m_ctrl_1_upRatio = 0.5f;

  REFLECT_FIELDS_FROM(CurveUI_Bezier, BaseCurveUI, m_curType, m_ctrl_0_posRatio, m_ctrl_0_upRatio,
                      m_ctrl_1_posRatio, m_ctrl_1_upRatio)
};

// Bézier curve that bulges upwards.
class CurveUI_Bezier_Up : public BaseCurveUI {
public:
  Vec3 GetPoint(float t) const override;
  Vec3 GetDir(float t) const override;

private:
  Vec3 GetControl() const { return (GetStart() + GetEnd()) * 0.5f + Vec3(0, m_ctrl_0_pos); }

  float m_ctrl_0_pos = 1;

  REFLECT_FIELDS_FROM(CurveUI_Bezier_Up, BaseCurveUI, m_ctrl_0_pos)
};

// Smooth curve through a list of other objects.
class CurveUI_Spline : public BaseCurveUI {
public:
  Vec3 GetPoint(float t) const override;
  Vec3 GetDir(float t) const override;

private:
  std::vector<Vec3> GetControls() const;

  std::vector<Ref<SceneObject>> m_pathPoints;

  REFLECT_FIELDS_FROM(CurveUI_Spline, BaseCurveUI, m_pathPoints)
};

}  // namespace vessa
