#include "ui/PetPlace.h"

#include "framework/ScreenOpeners.h"

namespace vessa {

void PetPlace::OnEnabled()
{
  m_wait = Tween();
  m_wait.AppendInterval(m_delay).AppendCall([this] {
    m_guest = &GetObject().AddChild("pet");
    m_pet = ScreenOpeners::CreateCurrentPet(*m_guest, PetResType::UILow);
    if (m_pet)
      m_pet->PlayAnim(m_animation, true);
  });
}

void PetPlace::OnDisabled()
{
  m_wait.Kill();
  if (m_guest)
    m_guest->Destroy();
  m_guest = nullptr;
  m_pet = nullptr;
}

void PetPlace::Play(const std::string& animation, bool loops)
{
  m_animation = animation;
  if (m_guest && m_pet)
    m_pet->PlayAnim(animation, loops);
}

}  // namespace vessa
