#pragma once

#include "engine/animation/Skeleton.h"
#include "engine/scene/Graphic.h"

namespace engine {

// Shows a skeleton on a canvas. The skeleton's origin is at the pivot of the object.
class SkeletonGraphic : public Graphic, public ShowsSkeleton {
public:
  void OnCreated() override;
  void OnFrame() override;
  void SetData(std::shared_ptr<const SkeletonData> data);
  Skeleton* GetSkeleton() const override { return m_skeleton.get(); }

  void MakeMesh(Mesh& mesh) override;
  std::shared_ptr<Texture> GetTexture() const override;

private:
  std::shared_ptr<const SkeletonData> m_data;
  std::string m_animation;  // animation that plays at the start; empty: no animation
  std::string m_skin;
  bool m_loops = true;
  bool m_realTime = false;
  std::unique_ptr<Skeleton> m_skeleton;
  unsigned m_seenChanges = 0;

  REFLECT_FIELDS_FROM(SkeletonGraphic, Graphic, m_data, m_animation, m_skin, m_loops, m_realTime)
};

}  // namespace engine
