/*
 * Keeps a mesh in step with a skeleton: new data, a new color or a change found in OnFrame() leads
 * to MakeMesh(), which refills the same Mesh object.
 */
#include "engine/animation/SkeletonRenderer.h"

#include "engine/base/Clock.h"

namespace engine {

void SkeletonRenderer::OnCreated()
{
  if (!m_skeleton && m_data)
    SetData(m_data);
}

void SkeletonRenderer::SetData(std::shared_ptr<const SkeletonData> data)
{
  m_skeleton = data ? std::make_unique<Skeleton>(std::move(data)) : nullptr;
  SetMesh(m_skeleton ? std::make_shared<Mesh>() : nullptr);
  if (!m_skeleton)
    return;
  Values().SetTexture("_MainTex", m_skeleton->GetTexture());
  if (!m_animation.empty())
    m_skeleton->Play(0, m_animation, m_loops);
  MakeMesh();
}

void SkeletonRenderer::SetColor(Color color)
{
  m_color = color;
  MakeMesh();
}

void SkeletonRenderer::OnFrame()
{
  if (m_skeleton)
    m_skeleton->Advance(Clock::FrameTime());
  if (m_skeleton && m_skeleton->HasChangedSince(m_seenChanges))
    MakeMesh();
}

void SkeletonRenderer::MakeMesh()
{
  // SetColor() can be called before there is a skeleton, and so before there is a mesh; the first
  // mesh then uses the stored color.
  if (!m_skeleton)
    return;
  GetMesh()->Clear();
  m_skeleton->MakeMesh(*GetMesh(), m_color);
  GetMesh()->MarkChanged();
}

}  // namespace engine
