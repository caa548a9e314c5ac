/*
 * Plays a skeleton as part of a canvas: OnCreated() builds it from the reflected fields, and
 * OnFrame() advances it and passes its changes on through MarkChanged().
 */
#include "engine/animation/SkeletonGraphic.h"

#include "engine/base/Clock.h"

namespace engine {

void SkeletonGraphic::OnCreated()
{
  // A skeleton that SetData() has already made is kept.
  if (!m_skeleton && m_data)
    SetData(m_data);
}

void SkeletonGraphic::SetData(std::shared_ptr<const SkeletonData> data)
{
  m_skeleton = data ? std::make_unique<Skeleton>(std::move(data)) : nullptr;
  // Comes before the early return, so that removing the skeleton is reported too.
  MarkChanged();
  if (!m_skeleton)
    return;
  if (!m_skin.empty())
    m_skeleton->SetSkin(m_skin);
  if (!m_animation.empty())
    m_skeleton->Play(0, m_animation, m_loops);
}

void SkeletonGraphic::OnFrame()
{
  if (m_skeleton)
    m_skeleton->Advance(m_realTime ? Clock::RealFrameTime() : Clock::FrameTime());
  if (m_skeleton && m_skeleton->HasChangedSince(m_seenChanges))
    MarkChanged();
}

void SkeletonGraphic::MakeMesh(Mesh& mesh)
{
  if (m_skeleton)
    m_skeleton->MakeMesh(mesh, GetColor());
}

std::shared_ptr<Texture> SkeletonGraphic::GetTexture() const
{
  return m_skeleton ? m_skeleton->GetTexture() : nullptr;
}

}  // namespace engine
