#pragma once

#include "engine/animation/Trail.h"
#include "engine/base/Curve.h"
#include "framework/pools/IPoolObject.h"

namespace vessa {

// How far a flight curves to the side: a fraction of its length, limited to a range in world units.
struct VerticalMoveParamInfo {
  float distMultiplier = 0.3f, clampMin = 0.5f, clampMax = 2;
};
REFLECT(VerticalMoveParamInfo, distMultiplier, clampMin, clampMax)

// A drop of colour that flies to a group of rooms and leaves a trail.
class PaintBucketEffectItem : public Component, public IPoolObject {
public:
  struct MoveInfo {
    Vec2 startPos, endPos;
    Vec2 medianDir;  // main direction of all drops; each drop curves away from it
  };
  void Play(const MoveInfo& info, Color color, std::function<void()> onFinish);
  void ForceStop();  // disappears without calling onFinish
  bool IsMoving() const { return m_isMoving; }

  void OnFrame() override;
  int PreInitCountInPool() const override { return 10; }
  int IncreaseCountInPool() const override { return 1; }
  int MaxCountInPool() const override { return 0; }
  SceneObject& AttachedSceneObject() override { return GetObject(); }

private:
  void MoveTo(float share);

  float moveSpeed = 14;  // world units per second
  Curve moveCurve;       // sideways offset during the flight, as a fraction (0 to 1) of the largest one
  VerticalMoveParamInfo verticalMoveParams;
  Ref<Trail> m_TrailRenderer;

  MoveInfo m_moveInfo;
  Vec2 m_moveVerticalVector;
  float m_moveDuration = 0;
  float m_moveLerpT = 0;
  bool m_isMoving = false;
  std::function<void()> m_onFinish;

  REFLECT_FIELDS(PaintBucketEffectItem, moveSpeed, moveCurve, verticalMoveParams, m_TrailRenderer)
};

}  // namespace vessa
