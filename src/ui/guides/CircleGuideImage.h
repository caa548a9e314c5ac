#pragma once

#include "engine/scene/Graphic.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// A dark layer with a clear circle. Its middle and radius are shares of the element's size, the radius of its
// width.
class CircleGuideImage : public Graphic {
public:
  void SetCenter(Vec2 center);  // each from -1.5 to 1.5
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

// Lets only touches inside the circle through; as long as it isn't ready, none.
class CircleGuideShadow : public BaseUIComponent, public TouchFilter {
public:
  bool isReady = false;

  void SetCircle(Vec2 center, float radius);  // in the element's own space
  // The radius as a share of the width, from one to the other.
  void PlayAnimation(float startR, float endR, float time, std::function<void()> onFinish = {});
  bool TakesTouch(Vec2 screenPoint) override;

private:
  CircleGuideImage& GetImage() const { return *GetObject().Get<CircleGuideImage>(); }

  Sequence m_animation;

  REFLECT_FIELDS_FROM(CircleGuideShadow, BaseUIComponent)
};

}  // namespace vessa
