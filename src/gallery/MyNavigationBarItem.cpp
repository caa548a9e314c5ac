#include "gallery/MyNavigationBarItem.h"

#include <algorithm>

#include "ui/GameSoundHelp.h"
#include "ui/LocalizationAgent.h"

namespace vessa {

void MyNavigationBarItem::SetFontSizes(float normal, float selected)
{
  m_normalText->SetSize(normal);
  m_selectText->SetSize(selected);
}

void MyNavigationBarItem::SetItem(const PictureClass& picClass)
{
  m_pictureClass = picClass;
  const std::string label = LocalizationAgent::GetText(picClass.name);
  m_normalText->SetText(label);
  m_selectText->SetText(label);
}

float MyNavigationBarItem::GetLayoutWidth(bool select) const
{
  if (!select)
    return m_normalText->GetPreferredSize().x;
  return std::max(m_selectText->GetPreferredSize().x + m_wing, m_minH);
}

void MyNavigationBarItem::SetState(bool select, bool animate)
{
  m_selectText->GetObject().SetActive(select);
  m_normalText->GetObject().SetActive(!select);
  const float width = GetLayoutWidth(select);
  m_element->SetPreferredSize({width, -1});
  if (select)
    m_selectImg->GetObject().SetWidth(width);
  SetSelectImage(select, animate);
}

void MyNavigationBarItem::SetSelectImage(bool select, bool animate)
{
  m_selectImageTween.Complete();
  if (IsSelected() == select)
    return;
  m_selectImg->SetEnabled(select);
  m_selectImg->SetAlpha(animate ? 0 : 1);
  if (select && animate)
    m_selectImageTween = Tween().Append(FadeTo(*m_selectImg, 1, 0.2f));
}

void MyNavigationBarItem::OnClick()
{
  GameSoundHelp::PlaySound2D("tab_0813");
  if (m_onClick)
    m_onClick(m_pictureClass);
}

}  // namespace vessa
