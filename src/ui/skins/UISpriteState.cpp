#include "ui/skins/UISpriteState.h"

#include "engine/scene/SceneObject.h"

namespace vessa {

void UISpriteState::Init()
{
  if (std::exchange(m_isInit, true))
    return;
  if (!m_targetSprite)
    m_targetSprite = GetObject().Get<Image>();
  if (m_targetSprite)
    m_sprite_Normal = m_targetSprite->GetSprite();
  m_scale_Normal = GetObject().GetScale();
}

void UISpriteState::SetSelect(bool isSelected)
{
  Init();
  if (std::exchange(m_isSelected, isSelected) == isSelected)
    return;
  if (m_targetSprite)
    m_targetSprite->SetSprite(isSelected ? m_sprite_Selected : m_sprite_Normal);
  GetObject().SetScale(isSelected ? m_scale_selected : m_scale_Normal);
}

}  // namespace vessa
