#pragma once

#include "engine/animation/MeshRenderer.h"
#include "engine/animation/Skeleton.h"

namespace engine {

// Shows a skeleton in the world. One canvas unit of the skeleton becomes one unit of the object, so the
// object must be scaled to fit.
class SkeletonRenderer : public MeshRenderer, public ShowsSkeleton {
public:
  void OnCreated() override;
  void OnFrame() override;
  void SetData(std::shared_ptr<const SkeletonData> data);
  Skeleton* GetSkeleton() const override { return m_skeleton.get(); }
  void SetColor(Color color);

private:
  void MakeMesh();

  std::shared_ptr<const SkeletonData> m_data;
  std::string m_animation;  // animation that plays at the start; empty: no animation
  bool m_loops = true;
  Color m_color;
  std::unique_ptr<Skeleton> m_skeleton;
  unsigned m_seenChanges = 0;

  REFLECT_FIELDS_FROM(SkeletonRenderer, MeshRenderer, m_data, m_animation, m_loops, m_color)
};

}  // namespace engine
