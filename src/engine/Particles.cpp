#include "engine/Particles.h"

namespace engine {

struct Particles::State {};

Particles::Particles() = default;
Particles::~Particles() = default;

void Particles::OnEnabled() {}
void Particles::OnFrame() {}
void Particles::OnDisabled() {}

void Particles::Play()
{
  m_paused = false;
}

void Particles::Pause()
{
  m_paused = true;
}

void Particles::SetStartColors(Color first, Color second)
{
  m_startColor = first;
  m_otherStartColor = second;
}

void Particles::Stop() {}
void Particles::Clear() {}

bool Particles::IsAlive() const
{
  return m_playing;
}

int Particles::CountParticles() const
{
  return 0;
}

}  // namespace engine
