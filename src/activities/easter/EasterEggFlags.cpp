#include "activities/easter/EasterEggFlags.h"

#include "framework/events/EasterEgg.h"

namespace vessa {

void EasterEggFlag::SetOpen(bool isOpen)
{
  m_back->SetActive(!isOpen);
  m_open->SetActive(isOpen);
  m_label->SetStyleColor(isOpen ? "text" : "quietText");
}

std::array<EasterEggFlag*, 4> EasterEggFlags::GetFlags() const
{
  return {m_color.Get(), m_sticker.Get(), m_emoji.Get(), m_pattern.Get()};
}

void EasterEggFlags::OnCreated()
{
  Subscribe(m_color->GetButton().onClick, &EasterEggFlags::OnTouch<SelectType::Color>);
  Subscribe(m_sticker->GetButton().onClick, &EasterEggFlags::OnTouch<SelectType::Sticker>);
  Subscribe(m_emoji->GetButton().onClick, &EasterEggFlags::OnTouch<SelectType::Emoji>);
  Subscribe(m_pattern->GetButton().onClick, &EasterEggFlags::OnTouch<SelectType::Pattern>);
}

void EasterEggFlags::SetWidth(float width)
{
  m_totalSize = width;
  m_color->GetObject().GetParent()->SetWidth(width);
}

void EasterEggFlags::Open(SelectType type, bool ignoreCheck)
{
  if (!ignoreCheck && type == m_currentType)
    return;
  m_currentType = type;
  SceneObject* const pages[] = {m_ess_color.Get(), m_ess_sticker.Get(), m_ess_emoji.Get(),
                                m_ess_pattern.Get()};
  const float narrow = m_totalSize / 4.1f;  // one wide and three narrow tabs fill the width
  for (int i = 0; i < int(std::size(pages)); ++i) {
    const bool isOpen = SelectType(i) == type;
    GetFlags()[i]->SetOpen(isOpen);
    GetFlags()[i]->GetObject().SetWidth(isOpen ? narrow * 1.1f : narrow);
    pages[i]->SetActive(isOpen);
  }
  GameResponse::EasterEgg::onEasterEggGameClickNavigate.Raise(type, ignoreCheck);
}

}  // namespace vessa
