#pragma once

#include "engine/scene/Graphic.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// Dark layer with a clear circle. The circle's centre is a share of the element's size, and its radius a
// share of the element's width.
class CircleGuideImage : public Graphic {
public:
  void SetCenter(Vec2 center);  // x and y range from -1.5 to 1.5
  void SetRadius(float radius);
  Vec2 GetCenter() const { return {m_centerX, m_centerY}; }
  float GetRadius() const { return m_radius; }

  void MakeMesh(Mesh& mesh) override;

private:
  float m_radius = 0.5f;
  float m_smooth = 0.005f;
  float m_centerX = 0.5f, m_centerY = 0.5f;

  REFLECT_FIELDS_FROM(CircleGuideImage, Graphic, m_radius, m_smooth, m_centerX, m_centerY)
};

// Lets touches pass only inside the circle of the CircleGuideImage on the same object. As long as isReady is
// false, all touches are blocked.
class CircleGuideShadow : public BaseUIComponent, public TouchFilter {
public:
  bool isReady = false;

  void SetCircle(Vec2 center, float radius);  // centre and radius in the element's local space
  // Animates the radius, which is a share of the element's width.
  void PlayAnimation(float startR, float endR, float time, std::function<void()> onFinish = {});
  bool TakesTouch(Vec2 screenPoint) override;

private:
  CircleGuideImage& GetImage() const { return *GetObject().Get<CircleGuideImage>(); }

  Sequence m_animation;

  REFLECT_FIELDS_FROM(CircleGuideShadow, BaseUIComponent)
};

}  // namespace vessa
