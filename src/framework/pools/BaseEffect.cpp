#include "framework/pools/BaseEffect.h"

#include "engine/base/Clock.h"
#include "engine/scene/Camera.h"
#include "framework/tools/BaseExtension.h"

namespace vessa {

// Calls the function with each part of the effect. Parts that were destroyed are skipped.
template <class List, class Function>
static void ForAll(const List& parts, Function function)
{
  for (const auto& part : parts) {
    if (part)
      function(*part);
  }
}

void BaseEffect::OnCreated()
{
  for (Particles* const particles : GetObject().GetAllBelow<Particles>())
    m_particleSystems.push_back(particles);
  for (ClipPlayer* const animation : GetObject().GetAllBelow<ClipPlayer>())
    m_animations.push_back(animation);
}

void BaseEffect::Play()
{
  GetObject().SetActive(true);
  m_lifeTimer = 0;
  m_isPlaying = true;
  m_isPaused = false;
  ForAll(m_particleSystems, [](Particles& particles) { particles.Play(); });
  ForAll(m_animations, [](ClipPlayer& animation) { animation.Play(); });
  OnPlay();
}

void BaseEffect::Stop()
{
  if (std::exchange(m_isStopping, true))
    return;
  m_isPlaying = m_isPaused = false;
  ForAll(m_particleSystems, [](Particles& particles) {
    particles.Stop();
    particles.Clear();
  });
  ForAll(m_animations, [](ClipPlayer& animation) { animation.Stop(); });
  GetObject().SetActive(false);
  m_lifeTimer = 0;
  m_isStopping = false;
  OnStop();
}

void BaseEffect::Pause()
{
  m_isPlaying = false;
  m_isPaused = true;
  ForAll(m_particleSystems, [](Particles& particles) { particles.Pause(); });
  ForAll(m_animations, [](ClipPlayer& animation) { animation.Pause(); });
}

void BaseEffect::SetColor(Color color)
{
  ForAll(m_particleSystems, [color](Particles& particles) {
    particles.SetStartColor({color.r, color.g, color.b, particles.GetStartColor().a});
  });
}

void BaseEffect::SetRandomColor(Color first, Color second)
{
  ForAll(m_particleSystems, [&](Particles& particles) { particles.SetStartColors(first, second); });
}

void BaseEffect::OnFrame()
{
  if (checkDisable && !m_isPaused && HasEnded())
    Stop();
}

bool BaseEffect::HasEnded()
{
  if (m_LifeTimeMax > 0)
    return (m_lifeTimer += Clock::FrameTime()) >= m_LifeTimeMax;
  bool isAlive = false;
  ForAll(m_particleSystems, [&](const Particles& particles) { isAlive |= particles.IsAlive(); });
  ForAll(m_animations, [&](const ClipPlayer& animation) { isAlive |= animation.IsPlaying(); });
  return !isAlive;
}

void BaseEffect::OnLateFrame()
{
  const Camera* const camera = m_IsBillboard ? Camera::Main() : nullptr;
  if (camera)
    BaseExtension::SetTurn(GetObject(), BaseExtension::GetTurn(&camera->GetObject()));
}

void BaseEffect::OnDisabled()
{
  Stop();
}

}  // namespace vessa
