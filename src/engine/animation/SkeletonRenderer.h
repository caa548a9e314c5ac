#pragma once

#include "engine/animation/MeshRenderer.h"
#include "engine/animation/Skeleton.h"

namespace engine {

// A skeleton in the world. Its canvas units are units of its object: scale that to fit.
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
  std::string m_animation;  // played from the start
  bool m_loops = true;
  Color m_color;
  std::unique_ptr<Skeleton> m_skeleton;
  unsigned m_seenChanges = 0;

  REFLECT_FIELDS_FROM(SkeletonRenderer, MeshRenderer, m_data, m_animation, m_loops, m_color)
};

}  // namespace engine
