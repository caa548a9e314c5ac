#pragma once

#include "engine/MeshRenderer.h"
#include "engine/Skeleton.h"

namespace engine {

// A skeleton in the world.
class SkeletonRenderer : public MeshRenderer {
public:
  void OnCreated() override;
  void OnFrame() override;
  void SetData(std::shared_ptr<SkeletonData> data);
  Skeleton* GetSkeleton() const { return m_skeleton.get(); }
  void SetColor(Color color) { m_color = color; }

private:
  std::string m_data;
  std::string m_animation;
  bool m_loops = true;
  Color m_color;
  std::unique_ptr<Skeleton> m_skeleton;

  REFLECT_FIELDS_FROM(SkeletonRenderer, MeshRenderer, m_data, m_animation, m_loops, m_color)
};

}  // namespace engine
