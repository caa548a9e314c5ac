#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

// Ways from one object to another, for what flies between them: GetPoint leads there as t goes from 0 to 1.
// They follow the objects when these move. All points are in the world.
namespace vessa {

class BaseCurveUI : public Component {
public:
  void Init(SceneObject* start, SceneObject* end);
  virtual Vec3 GetPoint(float t) const = 0;
  virtual Vec3 GetDir(float t) const = 0;  // its length is the speed

protected:
  Vec3 GetStart() const { return m_rect_start ? m_rect_start->GetWorldPosition() : Vec3(); }
  Vec3 GetEnd() const { return m_rect_end ? m_rect_end->GetWorldPosition() : Vec3(); }

private:
  Maybe<SceneObject> m_rect_start, m_rect_end;

  REFLECT_FIELDS(BaseCurveUI, m_rect_start, m_rect_end)
};

class CurveUI_Line : public BaseCurveUI {
public:
  Vec3 GetPoint(float t) const override;
  Vec3 GetDir(float t) const override;

  REFLECT_FIELDS_FROM(CurveUI_Line, BaseCurveUI)
};

enum class CurveUI_BezierType : std::int32_t { Normal, Three };  // with one control point or two
REFLECT_ENUM(CurveUI_BezierType, Normal, Three)

// Each control point lies at a share of the way, pushed to the left of it by a share of its length.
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

// Bulges upwards.
class CurveUI_Bezier_Up : public BaseCurveUI {
public:
  Vec3 GetPoint(float t) const override;
  Vec3 GetDir(float t) const override;

private:
  Vec3 GetControl() const { return (GetStart() + GetEnd()) * 0.5f + Vec3(0, m_ctrl_0_pos); }

  float m_ctrl_0_pos = 1;

  REFLECT_FIELDS_FROM(CurveUI_Bezier_Up, BaseCurveUI, m_ctrl_0_pos)
};

// Through other objects.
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
