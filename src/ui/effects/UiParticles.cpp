#include "ui/effects/UiParticles.h"

namespace vessa {

void UiParticles::OnCreated()
{
  Particles* const particles = GetParticleSystem();
  if (!particles)
    return;
  particles->SetDrawsItself(false);
  if (!GetMaterial())
    SetMaterial(particles->GetMaterial());
}

void UiParticles::OnLateFrame()
{
  const Particles* const particles = GetParticleSystem();
  const bool isShown = particles && particles->CountParticles() > 0;
  const bool wasShown = std::exchange(m_isShown, isShown);
  if (wasShown || isShown)
    MarkChanged();
}

void UiParticles::MakeMesh(Mesh& mesh)
{
  const Particles* const particles = GetParticleSystem();
  if (!particles)
    return;
  particles->MakeMesh(mesh, particles->StaysBehind() ? GetObject().GetToWorld().Inverse() : Matrix(),
                      GetAlpha(),
                      {.areStretched = m_RenderMode == UiParticleRenderMode::StreachedBillboard,
                       .length = m_StretchedLenghScale,
                       .lengthBySpeed = m_StretchedSpeedScale,
                       .hang = FixAnchor});
}

std::shared_ptr<Texture> UiParticles::GetTexture() const
{
  const Particles* const particles = GetParticleSystem();
  return particles ? particles->GetTexture() : nullptr;
}

}  // namespace vessa
