#include "engine/SkeletonRenderer.h"

namespace engine {

void SkeletonRenderer::OnCreated()
{
  SetData(SkeletonData::Load(m_data));
}

void SkeletonRenderer::OnFrame() {}

void SkeletonRenderer::SetData(std::shared_ptr<SkeletonData> data)
{
  m_skeleton = data ? std::make_unique<Skeleton>(std::move(data)) : nullptr;
}

}  // namespace engine
