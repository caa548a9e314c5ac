#include "ui/buttons/PetPlace.h"

#include "engine/scene/Group.h"
#include "framework/ScreenOpeners.h"

namespace vessa {

void PetPlace::OnCreated()
{
  if (m_button)
    m_button->SetActive(false);
}

void PetPlace::OnEnabled()
{
  m_wait = Tween();
  m_wait.AppendInterval(m_delay).AppendCall([this] { Invite(); });
}

void PetPlace::Invite()
{
  m_guest = &GetObject().AddChild("pet");
  m_pet = ScreenOpeners::CreateCurrentPet(*m_guest, PetResType::UILow);
  if (!m_pet)
    return;
  m_pet->PlayAnim(m_animation, true);
  Group& group = m_guest->Add<Group>();
  group.SetAlpha(0);
  Tween().Append(FadeTo(group, 1, 0.4f));
  if (m_button)
    m_button->SetActive(true);
}

void PetPlace::OnDisabled()
{
  m_wait.Kill();
  if (m_guest)
    m_guest->Destroy();
  m_guest = nullptr;
  m_pet = nullptr;
  if (m_button)
    m_button->SetActive(false);
}

void PetPlace::Play(const std::string& animation, bool loops)
{
  m_animation = animation;
  if (m_guest && m_pet)
    m_pet->PlayAnim(animation, loops);
}

}  // namespace vessa
