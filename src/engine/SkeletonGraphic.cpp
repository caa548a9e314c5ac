#include "engine/SkeletonGraphic.h"

namespace engine {

void SkeletonGraphic::OnCreated()
{
  SetData(SkeletonData::Load(m_data));
}

void SkeletonGraphic::OnFrame() {}

void SkeletonGraphic::SetData(std::shared_ptr<SkeletonData> data)
{
  m_skeleton = data ? std::make_unique<Skeleton>(std::move(data)) : nullptr;
}

void SkeletonGraphic::MakeMesh(Mesh&) {}

std::shared_ptr<Texture> SkeletonGraphic::GetTexture() const
{
  return m_skeleton ? m_skeleton->GetTexture() : nullptr;
}

}  // namespace engine
